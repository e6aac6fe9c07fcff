"""Where tools/add-text puts a new text, and what it says about it."""
import os
import shutil
import subprocess
import tempfile
import unittest
from pathlib import Path

TOOL = Path(__file__).parents[2] / "tools/add-text"
TABLES = {
    "General.tsv": "Key\tEnglish\tPersian\nYes\tYes\tبله\nNo\tNo\tخیر\n",
    "Hints.tsv": "Key\tEnglish\tPersian\nHint1\tDuck!\tپناه!\n",
    "languages/German.tsv": "Key\tText\nYes\tJa\nNo\tNein\nHint1\tDuck dich!\n",
    "languages/Greek.tsv": "Key\tText\nYes\tΝαι\nNo\tΌχι\nHint1\tΚάτω!\n",
}


class AddText(unittest.TestCase):
    def setUp(self):
        scratch = tempfile.TemporaryDirectory()
        self.addCleanup(scratch.cleanup)
        self.texts = Path(scratch.name) / "content/texts"
        (self.texts / "languages").mkdir(parents=True)
        for name, text in TABLES.items():
            (self.texts / name).write_text(text, encoding="utf-8")
        self.tool = Path(scratch.name) / "tools/add-text"
        self.tool.parent.mkdir()
        shutil.copy(TOOL, self.tool)

    def run_tool(self, *arguments):
        """What it says, and how the tables are afterwards."""
        foreign = os.environ | {"LC_ALL": "C", "PYTHONCOERCECLOCALE": "0"}
        done = subprocess.run([self.tool, *arguments], env=foreign, capture_output=True, encoding="utf-8")
        tables = {name: (self.texts / name).read_text(encoding="utf-8") for name in TABLES}
        return done.stdout.replace(f"{self.texts}/", ""), done.returncode, tables

    def test_puts_a_row_behind_the_neighbour_everywhere(self):
        output, code, tables = self.run_tool("No", "Maybe", "Well,\nperhaps", "Persian=شاید", "German=Ja = nein")
        self.assertEqual(output, "languages/Greek.tsv:4: Greek lacks its words\n")
        self.assertEqual(code, 0)
        self.assertEqual(tables, {
            "General.tsv": TABLES["General.tsv"] + "Maybe\tWell,\\nperhaps\tشاید\n",
            "Hints.tsv": TABLES["Hints.tsv"],
            "languages/German.tsv": "Key\tText\nYes\tJa\nNo\tNein\nMaybe\tJa = nein\nHint1\tDuck dich!\n",
            "languages/Greek.tsv": "Key\tText\nYes\tΝαι\nNo\tΌχι\nMaybe\t\nHint1\tΚάτω!\n",
        })

    def test_changes_nothing_when_it_refuses(self):
        for arguments in [("No", "Hint1", "Run!"), ("Never", "Maybe", "Maybe"), ("No", "Maybe"),
                          ("No", "Maybe", "Maybe", "Dutch=Mogelijk")]:
            with self.subTest(arguments=arguments):
                self.assertEqual(self.run_tool(*arguments), ("", 1, TABLES))


if __name__ == "__main__":
    unittest.main()
