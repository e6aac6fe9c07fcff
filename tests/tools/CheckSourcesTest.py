"""What tools/check-sources refuses and what it lets pass."""
import importlib.machinery
import importlib.util
import pathlib
import sys
import unittest

sys.dont_write_bytecode = True
script = pathlib.Path(__file__).parents[2] / "tools" / "check-sources"
loader = importlib.machinery.SourceFileLoader("check_sources", str(script))
checker = importlib.util.module_from_spec(importlib.util.spec_from_loader(loader.name, loader))
loader.exec_module(checker)

# (file, what it includes, a word of the finding or none)
INCLUDES = [
    ("engine/time/Time.cpp", "engine/objects/World.h", None),
    ("engine/time/Time.cpp", "framework/core/battle/Health.h", "below"),
    ("engine/time/Time.cpp", "Time.h", "root"),
    ("framework/core/battle/Health.h", "framework/io/Record.h", None),
    ("framework/core/battle/Health.h", "framework/ui/Page.h", "ahead"),
    ("framework/core/battle/Health.cpp", "framework/ui/Page.h", None),
    ("framework/new/Thing.cpp", "engine/time/Time.h", "place"),
    ("ads/Banner.h", "game/state/player/Profile.h", "below"),
    ("game/battle/ai/Brain.h", "game/battle/actors/Actor.h", None),
    ("game/battle/ai/Brain.h", "game/battle/flow/Battle.h", "ahead"),
    ("game/battle/ai/Brain.h", "framework/ui/Page.h", None),
    ("content/Menu.cpp", "game/menus/MainMenu.h", None),
    ("content/Menu.cpp", "tests/content/Fake.h", "tests"),
    ("tests/game/hud/HudTest.cpp", "tests/engine/outside/LocalServer.h", None),
    ("tests/game/hud/HudTest.cpp", "servers/WebServer.h", "below"),
    ("tests/Shared.cpp", "app/Window.h", None),
]

# (code, a word of the finding or none)
CODE = [
    ("co_await NextFrame();", None),
    ("const bool ok = co_await Ask(a, b + 1);", None),
    ("std::optional<int> answer = co_await request->Wait<int>();", None),
    ("ok = co_await Ask();", None),
    ("for (int i = 0; i < list[0]; ++i) co_await Nothing();", None),
    ("if (a ? b : c) co_await A(); else co_await B();", None),
    ("switch (a) { case Kind::One: co_await A(); }", None),
    ("Start([](int a) -> Routine { co_await A(); }(1'000)); char c = '\\'';", None),
    ("co_await Until([this] { return ready_ ? a[0] : b; });", None),
    ('co_await Say("what? [nothing]"); // co_await x[0];', None),
    ('/* if (co_await Ask()) */ Log(R"(if (co_await Ask()))");', None),
    ("if (co_await Ask()) Go();", "larger"),
    ("while (!done) { if (a && co_await Ask()) Go(); }", "larger"),
    ("Use(co_await Ask());", "larger"),
    ("int n{co_await Ask()};", "larger"),
    ("return co_await Ask();", "larger"),
    ("const bool no = !co_await Ask();", "larger"),
    ("const bool ok = co_await Ask() && co_await Ask();", "larger"),
    ("const int n = co_await Count() + Count();", "larger"),
    ("result_ = co_await Ask();", "larger"),
    ("this->result = co_await Ask();", "larger"),
    ("co_await Ask(list[0]);", "name"),
    ("co_await Ask({1, 2});", "name"),
    ("co_await Ask(a ? b : c);", "name"),
    ("co_await Other([this] { return a; });", "name"),
    ("Routine Door::Open(Ref<Door> door, std::function<void(int&)> done) {", None),
    ("virtual Routine Open(const std::string& name) = 0;", "outlive"),
    ("Routine Open(Door* door);", "outlive"),
    ("void Start(Routine&& routine); Routine& operator=(const Routine&);", None),
]

# (code beside a file that has a class Game::Prize, a word of the finding or none)
CLASSES = [
    ("namespace Game {\nstruct Prize {};", "another"),
    ("namespace Game {\nclass Prize final : public Text {", "another"),
    ("namespace Game {\nclass Prize;", None),
    ("namespace Shop {\nclass Prize {", None),
    ("namespace Game {\nclass Prizes {\n    class Prize {", None),
    ("namespace Game {\nclass Prize::Task {", None),
    ("namespace Game {\nnamespace {\nclass Prize {\n};\n} // namespace", None),
]


class CheckSourcesTest(unittest.TestCase):
    def expect(self, path, text, line, word, known=()):
        found = list(checker.check(path, text, dict(known)))
        if word is None:
            self.assertEqual(found, [])
        else:
            self.assertTrue(found and all(at == line and word in message for at, message in found), found)

    def test_includes(self):
        for path, included, word in INCLUDES:
            with self.subTest(path=path, included=included):
                self.expect(path, f'#include <map>\n\n#include "{included}"\n', 1 if word == "place" else 3, word)

    def test_code(self):
        for code, word in CODE:
            with self.subTest(code=code):
                self.expect("engine/Some.cpp", f"{{\n    A(); // it's\n    {code}\n}}\n", 3, word)

    def test_classes(self):
        known = {}
        self.assertEqual(list(checker.check("engine/A.h", "namespace Game {\nclass Prize : public Text {", known)), [])
        for code, word in CLASSES:
            with self.subTest(code=code):
                self.expect("engine/B.h", code, 2, word, known)


if __name__ == "__main__":
    unittest.main()
