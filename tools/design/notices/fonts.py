#!/usr/bin/python3
"""Makes content/notices/fonts: for languages that no font of the game can write, just the letters of their notices.

Run it after a change in one of these languages; check-content says when a letter is missing.
The whole fonts are large, so only this needs them:

    apt install python3-fonttools fonts-noto-extra fonts-noto-cjk-extra
"""
import csv
import pathlib
import string
import tempfile

from fontTools import merge, subset

NOTICES = pathlib.Path(__file__).resolve().parents[3] / "content/notices"
WHOLE = pathlib.Path("/usr/share/fonts")
MAILS = "MAIL_", "RECEIPT_"  # mail programs have fonts of their own
LATIN = WHOLE / "truetype/noto/NotoSans-Black.ttf"  # digits and signs, for fonts without their own
FONTS = {  # by the names that languages.csv gives them; a collection holds several
    "zh_CN": ("opentype/noto/NotoSansCJK-Black.ttc", 2),
    "th": ("truetype/noto/NotoSansThai-Black.ttf", -1),
    "ar": ("truetype/noto/NotoSansArabic-Black.ttf", -1),
    "hi": ("truetype/noto/NotoSansDevanagari-Black.ttf", -1),
    "el": ("truetype/noto/NotoSans-Black.ttf", -1),
    "he": ("truetype/noto/NotoSansHebrew-Black.ttf", -1),
}
ALWAYS = string.printable + "…"
WITHIN = {"ำ": "ํ"}  # letters that fall into several shapes


def rows(name):
    with open(NOTICES / name, encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file))


def reduce(source, number, letters, target):
    """Returns the letters that it lacks."""
    options = subset.Options(hinting=False, desubroutinize=True, name_IDs=[0, 1, 2, 13, 14], font_number=number)
    font = subset.load_font(source, options)
    lacking = {letter for letter in letters if letter.isprintable() and ord(letter) not in font.getBestCmap()}
    some = subset.Subsetter(options)
    some.populate(text="".join(set(letters) - lacking))
    some.subset(font)
    subset.save_font(font, target, options)
    return lacking


def main():
    shown = [row for row in rows("notices.csv") if not row["ID"].startswith(MAILS)]
    for name, (file, number) in FONTS.items():
        languages = [row["ID"] for row in rows("languages.csv") if row["font"] == name]
        letters = ALWAYS + "".join(row[language] for row in shown for language in languages)
        letters += "".join(parts for letter, parts in WITHIN.items() if letter in letters)
        target = NOTICES / f"fonts/{pathlib.Path(file).stem}{'.otf' if file.endswith('.ttc') else '.ttf'}"
        lacking = reduce(WHOLE / file, number, letters, target)
        if lacking:
            with tempfile.NamedTemporaryFile(suffix=".ttf") as rest:
                reduce(LATIN, -1, "".join(lacking), rest.name)
                merge.Merger().merge([str(target), rest.name]).save(target)
        print(f"{target.name}: {target.stat().st_size // 1024} KB")


if __name__ == "__main__":
    main()
