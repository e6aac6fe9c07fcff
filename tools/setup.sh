# Shared by ./play and ./test, which source it: installs missing packages, sets up the compiler cache, builds.
set -euo pipefail

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

fail() {
  echo "$(basename "$0"): $*" >&2
  exit 1
}

# CMake takes some characters in the name of a folder for its own, so that such a one is built through a link.
if [[ $root = *[^[:alnum:]/._+-]* ]]; then
  link=${XDG_CACHE_HOME:-$HOME/.cache}/olvex/$(md5sum <<<"$root" | cut -c -16)
  mkdir -p "$(dirname "$link")"
  ln -sfn "$root" "$link"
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

  command -v apt-get >/dev/null || fail "needs Debian 12 or these packages: $missing"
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

# The fonts and icons of package.json, exactly as its lock file pins them, where they are missing. None of their code
# runs.
install_node_packages() {
  local installed=$root/node_modules/.installed.json log
  ! cmp -s "$root/package-lock.json" "$installed" || return 0

  command -v npm >/dev/null || install_debian_packages npm
  echo "Installing fonts and icons" >&2
  log=$(cd "$root" && npm ci --ignore-scripts --no-audit --no-fund 2>&1) || {
    tail -n 30 <<<"$log" >&2
    fail "could not install the fonts and icons of package.json. In $root, run: npm ci --ignore-scripts"
  }
  cp "$root/package-lock.json" "$installed"
}

# Whether build/PRESET was made for this folder, and not before it was moved or copied.
is_configured() { grep -qsFx "CMAKE_HOME_DIRECTORY:INTERNAL=$root" "$root/build/$1/CMakeCache.txt"; }

# configure PRESET [OPTION]...
configure() {
  is_configured "$1" || set -- "$@" --fresh
  cmake -S "$root" --preset "$@" >/dev/null
}

# run_ninja FOLDER [TARGET...]: shows its progress on a terminal, elsewhere only errors.
run_ninja() {
  if [ -t 2 ]; then
    ninja -C "$@" >&2
  else
    ninja --quiet -C "$@" 2>&1 | sed -E '/^ninja: no work to do|^-- /d' >&2
  fi
}

# build PRESET [TARGET...]: leaves the result in build/PRESET.
build() {
  local preset=$1 folder=$root/build/$1
  shift
  install_node_packages
  export CCACHE_BASEDIR=${CCACHE_BASEDIR-$root} CCACHE_NOHASHDIR=${CCACHE_NOHASHDIR-1}
  export CCACHE_DEPEND=${CCACHE_DEPEND-1} CCACHE_PCH_EXTSUM=${CCACHE_PCH_EXTSUM-1}
  export CCACHE_SLOPPINESS=${CCACHE_SLOPPINESS-pch_defines,time_macros,include_file_mtime,include_file_ctime}
  if ! is_configured "$preset"; then
    configure "$preset" -D FIRST_START=ON
  elif [ ! "$folder/build.ninja" -nt "$root/CMakePresets.json" ]; then
    configure "$preset"
  fi
  for _ in 1 2 3; do
    ! run_ninja "$folder" "$@" || return 0
    # Sources that clash only within a batch are compiled one by one from now on.
    [ -d "$folder/batches" ] || return 1
    ninja --quiet -C "$folder" "$@" 2>&1 | "$root/tools/batches" --part "$folder" >&2 || return 1
  done
  return 1
}
