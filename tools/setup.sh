# Shared by ./play and ./test, which source it: installs missing packages, sets up the compiler cache, builds.
set -euo pipefail

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd -P)

fail() {
  echo "$(basename "$0"): $*" >&2
  exit 1
}

# CMake takes some characters in the name of a folder for its own, so such a folder is built through a link.
if [[ $root = *[!a-zA-Z0-9/._+-]* ]]; then
  link=${XDG_CACHE_HOME:-$HOME/.cache}/olvex/$(md5sum <<<"$root" | cut -c -16)
  mkdir -p "$(dirname "$link")"
  [ "$link" -ef "$root" ] || ln -sfn "$root" "$link"
  root=$link
fi

# Installs what tools/packages.txt lists and this machine lacks.
install_packages() { install_debian_packages $(sed 's/#.*//' "$root/tools/packages.txt"); }

# install_debian_packages NAME...
install_debian_packages() {
  local wanted missing log as_root=()
  wanted=$(printf '%s\n' "$@" | sort)
  missing=$(comm -23 <(echo "$wanted") \
    <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u) | xargs)
  [ -n "$missing" ] || return 0

  command -v apt-get >/dev/null || fail "needs Debian 12 or 13, or these packages: $missing"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "packages are missing, and there is no sudo. As root, run: apt-get install $missing"
    as_root=(sudo)
  fi
  echo "Installing packages: $missing" >&2
  log=$(mktemp)
  apt() { "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -qy -o DPkg::Lock::Timeout=300 "$@" >>"$log" 2>&1; }
  apt update || true
  apt install --no-install-recommends $missing || {
    tail -n 30 "$log" >&2
    fail "could not install the packages. As root, run: apt-get update && apt-get install $missing"
  }
  rm "$log"
}

# Whether the fonts and icons of package.json are there, exactly as its lock file pins them.
has_node_packages() { cmp -s "$root/package-lock.json" "$root/node_modules/.installed.json"; }

# Installs them where they are missing. None of their code runs.
install_node_packages() {
  local log
  ! has_node_packages || return 0

  command -v npm >/dev/null || install_debian_packages npm
  echo "Installing fonts and icons" >&2
  log=$(cd "$root" && npm ci --ignore-scripts --no-audit --no-fund 2>&1) || {
    tail -n 30 <<<"$log" >&2
    fail "could not install the fonts and icons of package.json. In $root, run: npm ci --ignore-scripts"
  }
  cp "$root/package-lock.json" "$root/node_modules/.installed.json"
}

# Whether build/PRESET was made for this folder, and not before it was moved or copied.
is_configured() { grep -qsFx "CMAKE_HOME_DIRECTORY:INTERNAL=$root" "$root/build/$1/CMakeCache.txt"; }

# configure PRESET [OPTION]...
configure() {
  is_configured "$1" || set -- "$@" --fresh
  cmake -S "$root" --preset "$@" >/dev/null
}

# Whether packages can be installed without a question.
can_install() { [ "$(id -u)" = 0 ] || sudo -n true 2>/dev/null; }

# run_ninja FOLDER [TARGET...]: FOLDER/log keeps all that it says.
run_ninja() {
  ninja -C "$@" 2>&1 | tee "$1/log" | show_progress '^\[[0-9]+/[0-9]+\] |^ninja: (Entering|no work)|^-- ' >&2
}

# show_progress PATTERN: of the lines that match, a terminal shows the last one, below all others. A log has none of them.
show_progress() {
  local line columns erase=$'\r\e[K' before
  if [ ! -t 1 ] || [ ! -t 2 ]; then
    sed -uE "\,$1,d"
    return
  fi
  columns=$(stty size <&2 | cut -d ' ' -f 2)
  # An editor's window would show the escape code, but blanks erase as well.
  [ "$TERM" != dumb ] || printf -v erase '\r%*s\r' $((columns - 1)) ''
  before=$erase
  while IFS= read -r line; do
    if [[ $line =~ $1 ]]; then
      printf %s "$erase${line:0:columns - 1}"
      before=$erase
    else
      printf '%s\n' "$before$line"
      [ "$TERM" != dumb ] || before= # an editor finds the place of a fault only at the beginning of a line
    fi
  done
  printf %s "$before"
}

# build PRESET [TARGET...]: leaves the result in build/PRESET. Who starts two games at once waits for the other build.
build() {
  mkdir -p "$root/build"
  true >>"$root/build/lock" || fail "can't write into $root/build: has another user built there, such as root?"
  (flock 9 2>/dev/null || true # some shared folders have no locks
    build_alone "$@") 9>"$root/build/lock"
}

build_alone() {
  local preset=$1 folder=$root/build/$1 installing
  shift
  export CCACHE_BASEDIR=${CCACHE_BASEDIR-$root} CCACHE_NOHASHDIR=${CCACHE_NOHASHDIR-1}
  export CCACHE_DEPEND=${CCACHE_DEPEND-1} CCACHE_PCH_EXTSUM=${CCACHE_PCH_EXTSUM-1}
  export CCACHE_SLOPPINESS=${CCACHE_SLOPPINESS-pch_defines,time_macros,include_file_mtime,include_file_ctime}
  if ! is_configured "$preset"; then
    configure "$preset" -D FIRST_START=ON
  elif [ ! "$folder/build.ninja" -nt "$root/CMakePresets.json" ]; then
    configure "$preset"
  fi
  # A bare machine needs hundreds of packages more for npm: meanwhile it compiles what uses neither fonts nor icons.
  if ! has_node_packages && ! command -v npm >/dev/null && can_install; then
    install_debian_packages npm &
    installing=$!
    run_ninja "$folder" game || [ $? = 1 ] || return 2
    wait "$installing" || true
  fi
  install_node_packages
  for _ in 1 2 3; do
    run_ninja "$folder" "$@" && return
    [ $? = 1 ] && [ -d "$folder/batches" ] || return 1 # it was interrupted, or the sources are to blame
    # Those that clash only within a batch are compiled one by one from now on.
    "$root/tools/batches" --part "$folder" <"$folder/log" >&2 || return 1
  done
  return 1
}
