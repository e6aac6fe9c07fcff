"""What ./play and ./test build: in any folder, the first time in batches, and no programs that aren't asked for."""
import os
import pty
import shutil
import subprocess
import sys
import tempfile
import termios
import time
import unittest
from pathlib import Path

ROOT = Path(__file__).parents[2]

# A machine that takes files for something else than UTF-8.
FOREIGN = os.environ | {"LC_ALL": "C", "PYTHONCOERCECLOCALE": "0", "PYTHONUTF8": "0"}

PROJECT = """cmake_minimum_required(VERSION 3.25)
project(Sample NONE)
file(WRITE ${PROJECT_BINARY_DIR}/made "${PROJECT_SOURCE_DIR}")
add_custom_target(sample COMMAND ${CMAKE_COMMAND} -E copy ${PROJECT_SOURCE_DIR}/play ${PROJECT_BINARY_DIR}/copy VERBATIM)
"""


class Folder(unittest.TestCase):
    """A house with the tools, but with sources of its own."""

    def setUp(self):
        scratch = tempfile.TemporaryDirectory()
        self.addCleanup(scratch.cleanup)
        self.scratch = Path(scratch.name)

    def make_house(self, name):
        house = self.scratch / name
        shutil.copytree(ROOT / "tools", house / "tools")
        return house


class Building(Folder):
    def begin(self, house, setting=":"):
        # The fonts and icons are taken for installed.
        script = f". tools/setup.sh; install_node_packages() {{ :; }}; {setting}; build release sample"
        environment = os.environ | {"XDG_CACHE_HOME": str(self.scratch / "cache"), "CCACHE_DISABLE": "1"}
        return subprocess.Popen(["bash", "-c", script], cwd=house, env=environment, text=True, stdout=subprocess.PIPE,
                                stderr=subprocess.STDOUT)

    def end(self, house, build):
        output = build.communicate()[0]
        self.assertEqual(build.returncode, 0, output)
        self.assertTrue((house / "build/release/copy").exists())

    def build(self, house):
        self.end(house, self.begin(house))

    def make_project(self, name):
        house = self.make_house(name)
        shutil.copy(ROOT / "CMakePresets.json", house)
        (house / "CMakeLists.txt").write_text(PROJECT)
        (house / "play").write_text("")
        return house

    def test_builds_whatever_it_is_called(self):
        for name in ["plain", "Mother's games (1) & more", '"a"; b #1 100% $HOME ${X} $(id) `id`', "a\\b|c<d>*?[e]{f}!~^@=,:",
                     " -Bär 漢字 "]:
            with self.subTest(name=name):
                self.build(self.make_project(name))

    def test_builds_again_after_a_move(self):
        house = self.make_project("before")
        self.build(house)
        moved = house.rename(self.scratch / "after")
        (moved / "build/release/copy").unlink()
        self.build(moved)

    def test_waits_for_another_build(self):
        house = self.make_project("house")
        alone = "add_custom_command(TARGET sample COMMAND mkdir busy COMMAND sleep 1 COMMAND rmdir busy)"
        (house / "CMakeLists.txt").write_text(PROJECT + alone)
        for build in [self.begin(house), self.begin(house)]:
            self.end(house, build)

    def test_builds_where_files_cannot_be_locked(self):
        house = self.make_project("house")
        self.end(house, self.begin(house, "flock() { return 71; }"))

    def test_compiles_a_second_time_only_what_clashes_in_a_batch(self):
        for built, is_sound, compiled in [
            ("batches/game-0", True, ["batches/game-0.cpp", "game/B.cpp", "batches/game-0.cpp"]),
            ("batches/game-0", False, ["batches/game-0.cpp", "game/B.cpp"]),
            ("game/B", False, ["game/B.cpp"]),
        ]:
            with self.subTest(built=built, is_sound=is_sound):
                house = self.make_project(f"{built[0]}{is_sound}")
                batch = house / "build/release/batches/game-0.cpp"
                batch.parent.mkdir(parents=True)
                batch.write_text('#include "game/A.cpp"\n#include "game/B.cpp"\n')
                compiler = house / "compiler"
                compiler.write_text(f"""#!/bin/sh
                    echo $1 | grep -o '[a-z]*/[^/]*$' >>compiled
                    echo "game/B.cpp:1: error, or game/A.cpp:1"
                    case $1 in *B.cpp) {str(is_sound).lower()} ;; *) grep game/A.cpp batches/parted || false ;; esac""")
                compiler.chmod(0o755)
                source = "${PROJECT_BINARY_DIR}/batches/game-0.cpp" if "batches" in built else "game/B.cpp"
                (house / "CMakeLists.txt").write_text(PROJECT + f"""
                    add_custom_command(OUTPUT objects/{built}.cpp.o COMMAND ${{PROJECT_SOURCE_DIR}}/compiler {source})
                    add_custom_target(objects DEPENDS objects/{built}.cpp.o)
                    add_dependencies(sample objects)""")
                build = self.begin(house)
                output = build.communicate()[0]
                self.assertEqual(build.returncode == 0, is_sound, output)
                self.assertEqual((house / "build/release/compiled").read_text().split(), compiled, output)


class Progress(unittest.TestCase):
    def test_is_seen_on_a_terminal_and_in_no_log(self):
        step, fault = "1/2 Passed", "2/2 Failed: " + "long " * 20
        try:
            terminal, theirs = pty.openpty()
        except OSError as error:
            self.skipTest(f"this machine has no terminals: {error}")
        termios.tcsetwinsize(terminal, (25, 80))
        for output, seen in [(theirs, [step, fault]), (subprocess.PIPE, [fault])]:
            with self.subTest(output=output):
                done = subprocess.run(["bash", "-c", ". tools/setup.sh; show_progress Passed; echo end"], cwd=ROOT,
                                      env=os.environ | {"TERM": "dumb"},
                                      input=f"{step}\n{fault}\n".encode(), stdout=output, stderr=output, check=True)
                said = (done.stdout or b"").decode()
                while "end" not in said:  # a terminal's text may come in pieces
                    said += os.read(terminal, 10_000).decode()
                self.assertEqual([line for line in [step, fault] if line in said], seen, said)
                self.assertNotIn("\x1b", said, "an editor's window shows such codes")


class Batches(Folder):
    def setUp(self):
        super().setUp()
        self.house = self.make_house("house")
        self.folder = self.house / "build/batches"
        self.sources = [self.house / f"game/hud/{name}.cpp" for name in "ABCD"]
        self.sources[0].parent.mkdir(parents=True)
        for source in self.sources:
            source.write_text(f'#include "game/hud/{source.stem}.h" // 漢字\n', encoding="utf-8")
            os.utime(source, (time.time() - 100,) * 2)

    def compiled(self, *options):
        """What is compiled alone, and how many batches."""
        done = subprocess.run([self.house / "tools/batches", *options, self.folder, *self.sources], env=FOREIGN,
                              capture_output=True, text=True, check=True)
        paths = [Path(path) for path in done.stdout.split(";")]
        return {path.stem for path in paths if path in self.sources}, sum(path not in self.sources for path in paths)

    def test_last_until_a_source_is_changed(self):
        self.assertEqual(self.compiled(), (set(), 1))
        self.assertEqual(self.compiled("--keep"), (set(), 1))

        self.sources.append(self.house / "game/hud/New.cpp")
        self.sources[-1].write_text("")
        self.assertEqual(self.compiled("--keep"), ({"New"}, 1))

        os.utime(self.sources[1], (time.time() + 100,) * 2)
        self.assertEqual(self.compiled("--keep"), ({"A", "B", "C", "D", "New"}, 0))
        self.assertEqual(self.compiled("--keep"), ({"A", "B", "C", "D", "New"}, 0))

    def test_are_parted_when_a_source_is_gone_or_they_clash(self):
        self.compiled()
        gone = self.sources.pop()
        self.assertEqual(self.compiled("--keep"), ({"A", "B", "C"}, 0))

        self.sources.append(gone)
        self.compiled()
        log = "FAILED: CMakeFiles/game.dir/batches/game-hud-0.cpp.o\n"
        subprocess.run([self.house / "tools/batches", "--part", self.folder.parent], input=log, text=True, check=True,
                       capture_output=True)
        self.assertEqual(self.compiled("--keep"), ({"A", "B", "C", "D"}, 0))
        self.assertEqual(self.compiled(), ({"A", "B", "C", "D"}, 0))


class Programs(Folder):
    def test_those_that_have_such_tests(self):
        house = self.make_house("house")
        for path, text in {
            "tests/engine/DoorTest.cpp": "// 漢字\nTEST(Door, Opens) {}\nTEST_F(DoorTest, Closes) {}\n",
            "tests/game/LockTest.cpp": """
                #include "game/Keys.h"
                TEST_P(Key, Fits) { Game::Bolt bolt; }
                INSTANTIATE_TEST_SUITE_P(Each, Key, Values(Gold), NameOf);
                INSTANTIATE_TEST_SUITE_P(No, Key, Values("Wire"));""".replace("    ", ""),
            "game/Keys.h": 'enum Key { Gold };\ninline const char* names[] = {"Gold"};\n',
            "tests/content/MapsTest.cpp": """
                #include "game/Maps.h"
                TEST_P(Map, IsFlat) {}
                INSTANTIATE_TEST_SUITE_P(Each, Map, All(), [](auto& map) { return MapNames[map.param]; });
                """.replace("    ", ""),
            "game/Maps.h": 'inline const char* MapNames[] = {"Port"};\n',
            "tests/servers/PortTest.cpp": "TEST(Port, IsTaken) {}\n",
            "tests/playing/ShopTest.cpp": "TEST_P(ShopTour, Offers) {}\nTOUR(ShopTour);\n",
            "tests/player/Tour.cpp": "case Language::Persian:",
            "tests/tools/DoorstepTest.py": "",
            "tests/CMakeLists.txt": "add_sample(Duel.Door olvex-duel door)\n",
        }.items():
            (house / path).parent.mkdir(parents=True, exist_ok=True)
            (house / path).write_text(text, encoding="utf-8")
        for pattern, names, programs in [
            ("Door", "", "engine-tests olvex-duel tools-tests"),
            ("^Door.Opens$", "", "engine-tests"),
            ("DoorTest", "|^Door.Opens|^DoorTest.Closes", "engine-tests"),
            ("LockTest", "|^Each/Key.Fits/|^No/Key.Fits/", "game-tests"),
            ("DoorstepTest", "|^Doorstep", "tools-tests"),
            ("No/Key.Fits/Wire", "", "game-tests"),
            ("Door.Shuts|Gold", "", "game-tests"),  # what the case is called stands in the header
            ("Each/Key.Fits/GoldAndOld_2", "", "game-tests"),
            ("^Tour/.*Persian", "", "playing-tests"),
            ("Port", "", "content-tests servers-tests"),  # a map of that name, and a server's port
            ("GoldDoor", None, None),
            ("Keys|Bolt", None, None),  # a header and a type that a test uses
            ("Key.Fits.*Windwo", None, None),
        ]:
            with self.subTest(pattern=pattern):
                found = subprocess.run([house / "tools/test-programs", pattern], env=FOREIGN, capture_output=True,
                                       text=True)
                self.assertEqual(found.stdout, f"{pattern}{names}\n{programs}\n" if programs else "", found.stderr)
                self.assertEqual(found.returncode, 0 if programs else 1)


if __name__ == "__main__":
    sys.dont_write_bytecode = True
    unittest.main()
