"""Reads letters.txt and builds the pixel face from it."""

import unicodedata
from pathlib import Path

from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen

PIXEL = 100  # font units
EM = 11  # pixels, as the engine's GRID
ASCENT, DESCENT = 10, 3
CAPITAL = 7  # rows above the base line in letters.txt
SPACE = 3
ACCENTED = "".join(map(chr, range(0xC0, 0x180))) + "ȘșȚțẽẼếệЁёЙй"


NAMES = {
    "copyright": "Copyright 2021 The Pixelify Sans Project Authors (https://github.com/eifetx/Pixelify-Sans)",
    "familyName": "Pixelify Sans Fix",
    "styleName": "Medium",
    "fullName": "Pixelify Sans Fix Medium",
    "psName": "PixelifySansFix-Medium",
    "licenseDescription": "This Font Software is licensed under the SIL Open Font License, Version 1.1.",
    "licenseInfoURL": "https://scripts.sil.org/OFL",
}


class Drawing:
    """Ink as (column, row) with row 0 on the base line."""

    def __init__(self, ink, width):
        self.ink, self.width = ink, width

    @property
    def top(self):
        return max(y for _, y in self.ink)


def read(path):
    """Gives letter -> Drawing and accent -> {width % 2: Drawing}."""
    letters, accents = {}, {}
    blocks = Path(path).read_text(encoding="utf-8").split("\n\n")
    for block in blocks:
        lines = [line for line in block.splitlines() if line and not line.startswith("//")]
        if not lines:
            continue
        names, rows = lines[0].split(), [line.split() for line in lines[1:]]
        for row, line in zip(rows, lines[1:]):
            if len(row) != len(names):
                raise SystemExit(f"{len(row)} drawings for {len(names)} letters: {line}")
        for i, name in enumerate(names):
            drawn = [row[i] for row in rows]
            if len(set(map(len, drawn))) != 1 or set("".join(drawn)) - set("#."):
                raise SystemExit(f"The rows of {name} differ in length or hold other signs.")
            ink = {(x, -y) for y, row in enumerate(drawn) for x, dot in enumerate(row) if dot == "#"}
            if name[0] == "◌":
                accents.setdefault(name[1], {})[len(drawn[0]) % 2] = Drawing(ink, len(drawn[0]))
                continue
            drawing = Drawing({(x, y + CAPITAL - 1) for x, y in ink}, len(drawn[0]))
            for letter in name:
                if letter in letters:
                    raise SystemExit(f"{letter} is drawn twice.")
                letters[letter] = drawing
    return letters, accents


def accented(letter, letters, accents):
    """Puts a letter together from its parts, or gives None when a part is missing."""
    base, *marks = unicodedata.normalize("NFD", letter)
    drawing = letters.get({"i": "ı", "і": "ı"}.get(base, base))
    if not marks or not drawing:
        return None
    for mark in marks:
        if mark not in accents:
            return None
        # The foot of an a sticks out and does not count.
        columns = [x for x, y in drawing.ink if y > 0]
        width = max(columns) + 1 - min(columns)
        accent = accents[mark][width % 2]
        right = min(columns) + (width - accent.width) // 2
        above = unicodedata.combining(mark) == 230
        up = drawing.top + (3 if drawing.top < 6 or len(marks) == 1 else 2) if above else -1
        ink = drawing.ink | {(x + right, y + up) for x, y in accent.ink}
        left = min(0, *(x for x, _ in ink))
        width = max(x for x, _ in ink) + 1
        drawing = Drawing({(x - left, y) for x, y in ink}, max(width, drawing.width) - left)
    return drawing if drawing.top < ASCENT else None


def outlines(ink):
    """The borders of the ink, as closed lines of corners that turn clockwise."""
    follow = {}
    for x, y in ink:
        for beside, start, end in (
            ((x, y + 1), (x, y + 1), (x + 1, y + 1)),
            ((x + 1, y), (x + 1, y + 1), (x + 1, y)),
            ((x, y - 1), (x + 1, y), (x, y)),
            ((x - 1, y), (x, y), (x, y + 1)),
        ):
            if beside not in ink:
                follow.setdefault(start, []).append(end)
    lines = []
    while follow:
        start = at = min(follow)
        line, before = [], None
        while not line or at != start:
            ends = follow[at]
            # Where two pixels touch by a corner, stay with the same pixel.
            right = before and (at[0] + at[1] - before[1], at[1] - at[0] + before[0])
            end = right if right in ends else ends[0]
            ends.remove(end)
            if not ends:
                del follow[at]
            if not before or (end[0] - at[0], end[1] - at[1]) != (at[0] - before[0], at[1] - before[1]):
                line.append(at)
            before, at = at, end
        lines.append(line)
    return lines


def glyph(ink):
    pen = TTGlyphPen(None)
    for line in outlines(ink):
        pen.moveTo(tuple(PIXEL * v for v in line[0]))
        for corner in line[1:]:
            pen.lineTo(tuple(PIXEL * v for v in corner))
        pen.closePath()
    return pen.glyph()


def build(source, path):
    letters, accents = read(source)
    for letter in ACCENTED:
        drawing = letter not in letters and accented(letter, letters, accents)
        if drawing:
            letters[letter] = drawing

    letters[" "] = letters["\u00a0"] = Drawing(set(), SPACE - 1)
    names = {letter: f"u{ord(letter):04X}" for letter in sorted(letters)}
    box = Drawing({(x, y) for x in range(5) for y in range(7) if x in (0, 4) or y in (0, 6)}, 5)
    drawn = {".notdef": box} | {names[letter]: letters[letter] for letter in names}

    font = FontBuilder(PIXEL * EM, isTTF=True)
    font.setupGlyphOrder(list(drawn))
    font.setupCharacterMap({ord(letter): name for letter, name in names.items()})
    font.setupGlyf({name: glyph(d.ink) for name, d in drawn.items()})
    font.setupHorizontalMetrics(
        {name: (PIXEL * (d.width + 1), PIXEL * min((x for x, _ in d.ink), default=0)) for name, d in drawn.items()}
    )
    font.setupHorizontalHeader(ascent=PIXEL * ASCENT, descent=-PIXEL * DESCENT)
    font.setupOS2(
        usWeightClass=500, sTypoAscender=PIXEL * ASCENT, sTypoDescender=-PIXEL * DESCENT, sTypoLineGap=0,
        usWinAscent=PIXEL * ASCENT, usWinDescent=PIXEL * DESCENT, sxHeight=PIXEL * 5, sCapHeight=PIXEL * CAPITAL,
    )
    font.setupNameTable(NAMES)
    font.setupPost()
    font.font["head"].created = font.font["head"].modified = 0
    font.font.recalcTimestamp = False
    font.save(path)
    return letters
