"""The game's own typeface: condensed and slightly squared, in a weight for texts and one for titles."""
import unicodedata

from typeface import accents, cyrillic, greek, latin, signs
from typeface.pen import Drawing, Size
from typeface.spacing import Kerning, bearings, sides, spread
from workshop import truetype

NAME = "fonts/"
CAPITALS, X_HEIGHT = 740, 545
ASCENT, DESCENT = 970, 230      # capitals stand in the middle of a line

# (file, style, weight, capitals, small letters, room beside a straight stem of a capital and of a small letter)
WEIGHTS = [
    ("", "Regular", 500, Size(CAPITALS, 415, 98, 86, (178, 190)), Size(X_HEIGHT, 362, 92, 78, (155, 165)), 72, 66),
    ("Bold", "Bold", 800, Size(CAPITALS, 446, 156, 122, (206, 225)), Size(X_HEIGHT, 396, 146, 108, (187, 190)), 54, 48),
]


def letters(capital, small):
    """character -> (drawing, kind): all that has an outline."""
    out = {}
    for script in (latin, cyrillic, greek, accents):
        out |= {character: (draw(capital), "capital") for character, draw in script.CAPITALS.items()}
        out |= {character: (draw(small), "small") for character, draw in script.SMALL.items()}
    out |= {character: (draw(capital), "figure") for character, draw in signs.FIGURES.items()}
    out |= {character: (draw(capital), "sign") for character, draw in signs.SIGNS.items()}
    for character in accents.ACCENTED:
        base = unicodedata.normalize("NFD", character)[0]
        if base in out and character not in out:
            is_capital = character.isupper()
            group = next(g for script in (latin, cyrillic, greek) for g in (script.CAPITALS, script.SMALL) if base in g)
            out[character] = accents.accented(character, capital if is_capital else small, is_capital, group[base]), "capital" if is_capital else "small"
    return out


def missing(size):
    d = Drawing(size)
    d.box(0, 0, size.wide, size.height)
    pen = size.bar * 0.6
    d.contours.append([(x, y, True) for x, y in ((pen, pen), (size.wide - pen, pen), (size.wide - pen, size.height - pen), (pen, size.height - pen))])
    return d


def build_weight(path, style, weight, capital, small, room, small_room):
    drawn = letters(capital, small)
    placed, widths, whites = {}, {}, {}
    figure_width = capital.wide * 1.04 + 2 * room * 0.72
    for character, (drawing, kind) in drawn.items():
        base = unicodedata.normalize("NFD", character)[0]
        judged = drawn[base][0] if base in drawn else drawing
        if kind == "small":
            left, right, before, after = bearings(judged.contours, small_room, 0, X_HEIGHT)
        elif kind == "capital":
            left, right, before, after = bearings(judged.contours, room, 0, CAPITALS)
        else:
            left, right, before, after = bearings(judged.contours, small_room, 0, 100)
            before = after = small_room * 0.95
        if kind == "figure":
            before = after = (figure_width - (right - left)) / 2
        placed[character] = [[(x + before - left, y, on) for x, y, on in contour] for contour in drawing.contours]
        widths[character] = before + right - left + after
        edge_left, edge_right = sides(placed[character])
        whites[character] = spread(edge_left, 6), spread(widths[character] - edge_right, 6)

    order = sorted(placed)
    number = {character: index + 3 for index, character in enumerate(order)}
    space = round(capital.wide * 0.5)
    glyphs = [truetype.Glyph(missing(capital).moved(room).contours, capital.wide + 2 * room), truetype.Glyph([], space), truetype.Glyph([], space // 2)]
    glyphs += [truetype.Glyph(placed[character], widths[character]) for character in order]
    characters = {ord(character): index for character, index in number.items()} | {0x20: 1, 0xA0: 1, 0x2009: 2, 0x202F: 2}
    truetype.write(path, "Crossfray", style, weight, glyphs, characters, kerning(drawn, number, whites, room, small_room), ASCENT, DESCENT, CAPITALS, X_HEIGHT)


def kerning(drawn, number, whites, room, small_room):
    """Between letters of one script and the punctuation around them."""
    rule = {"capital": Kerning(2 * room), "small": Kerning(2 * small_room)}
    marks = [c for c in ".,:;\u2026!?'\"\u2018\u2019\u201c\u201d\u201e\u00ab\u00bb()-\u2013\u2014/" if c in drawn]
    known, out = {}, {}

    def base(character):
        return unicodedata.normalize("NFD", character)[0] if character not in accents.HOOKED else character

    def script(character):
        return "mark" if character in marks else "cyrillic" if 0x400 <= ord(character) < 0x530 else "greek" if 0x370 <= ord(character) < 0x400 else "latin"

    takes_part = [c for c, (_, kind) in drawn.items() if kind in ("capital", "small")] + marks
    for a in takes_part:
        for b in takes_part:
            if script(a) != script(b) and "mark" not in (script(a), script(b)) or a in marks and b in marks:
                continue
            if drawn[a][1] == "small" and drawn[b][1] == "capital":
                continue
            key = base(a), base(b)
            if key not in known:
                kinds = drawn[a][1], drawn[b][1]
                if "small" in kinds:
                    known[key] = rule["small"].pair(whites[key[0]][1], whites[key[1]][0], 0, X_HEIGHT)
                else:
                    known[key] = rule["capital"].pair(whites[key[0]][1], whites[key[1]][0], 0, CAPITALS)
            value = known[key]
            if abs(value) >= 9:
                out[number[a], number[b]] = int(round(value))
    return out


def build(path):
    for file, *more in WEIGHTS:
        build_weight(f"{path}Crossfray{file}.ttf", *more)
