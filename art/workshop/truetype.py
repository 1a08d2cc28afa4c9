"""Writes TrueType files."""
import struct

import numpy as np


class Glyph:
    """contours: lists of (x, y, on the curve), filled parts clockwise."""

    def __init__(self, contours, advance):
        self.contours = [[(int(np.floor(x + 0.5)), int(np.floor(y + 0.5)), on) for x, y, on in contour] for contour in contours]
        self.contours = [tidy(contour) for contour in self.contours if contour]
        self.advance = int(round(advance))

    def box(self):
        points = [p for contour in self.contours for p in contour]
        if not points:
            return 0, 0, 0, 0
        x, y = [p[0] for p in points], [p[1] for p in points]
        return min(x), min(y), max(x), max(y)


def tidy(contour):
    """Removes needless points: duplicates, and those on a straight line between their neighbours."""
    points = [p for i, p in enumerate(contour) if p[:2] != contour[i - 1][:2]]
    out = []
    for i, (x, y, on) in enumerate(points):
        (ax, ay, before), (bx, by, after) = points[i - 1], points[(i + 1) % len(points)]
        if not (on and before and after and (x - ax) * (by - y) == (y - ay) * (bx - x)):
            out.append((x, y, on))
    return out


def write(path, family, style, weight, glyphs, characters, kerning, ascent, descent, cap_height, x_height, em=1000):
    """glyphs: the first stands for what is missing. characters: code -> number of glyph. kerning: (left, right) -> units."""
    outlines, places = bytearray(), [0]
    for glyph in glyphs:
        outlines += outline(glyph)
        outlines += b"\0" * (-len(outlines) % 4)
        places.append(len(outlines))
    boxes = [glyph.box() for glyph in glyphs]
    drawn = [box for glyph, box in zip(glyphs, boxes) if glyph.contours]
    low_x, low_y, high_x, high_y = (f(box[i] for box in drawn) for i, f in enumerate((min, min, max, max)))
    widest = max(glyph.advance for glyph in glyphs)
    bold = weight >= 600
    born = 3_850_000_000    # always the same, so that the file is too
    tables = {
        "head": struct.pack(">IIIIHHQQhhhhHHhhh", 0x10000, 0x10000, 0, 0x5F0F3CF5, 0b1011, em, born, born, low_x, low_y, high_x, high_y, int(bold), 8, 2, 1, 0),
        "hhea": struct.pack(">IhhhHhhhhhhhhhhhH", 0x10000, ascent, -descent, 0, widest, min(box[0] for box in drawn),
                            min(glyph.advance - box[2] for glyph, box in zip(glyphs, boxes)), high_x, 1, 0, 0, 0, 0, 0, 0, 0, len(glyphs)),
        "maxp": struct.pack(">IHHHHHHHHHHHHHH", 0x10000, len(glyphs), max(sum(map(len, g.contours)) for g in glyphs), max(len(g.contours) for g in glyphs),
                            0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0),
        "OS/2": struct.pack(">HhHHHhhhhhhhhhhh10sIIII4sHHHhhhHHIIhhHHH", 4, int(np.mean([g.advance for g in glyphs if g.advance])), weight, 3, 0,
                            em * 65 // 100, em * 60 // 100, 0, em * 8 // 100, em * 65 // 100, em * 60 // 100, 0, em * 35 // 100, 50, x_height // 2, 0, b"\0" * 10,
                            0b10000000000000000000001000000111, 0, 0, 0, b"XFRY", 0x20 if bold else 0x40, min(characters), min(max(characters), 0xFFFF),
                            ascent, -descent, 0, ascent, descent, 0b10010111, 0, x_height, cap_height, 0, 32, 2),
        "hmtx": b"".join(struct.pack(">Hh", glyph.advance, box[0]) for glyph, box in zip(glyphs, boxes)),
        "cmap": character_map(characters),
        "loca": struct.pack(f">{len(places)}I", *places),
        "glyf": bytes(outlines),
        "kern": pairs(kerning),
        "name": names({1: family, 2: style, 3: f"{family} {style}", 4: f"{family} {style}", 5: "Version 1.0", 6: f"{family}-{style}".replace(" ", "")}),
        "post": struct.pack(">IIhhIIIII", 0x30000, 0, -100, 50, 0, 0, 0, 0, 0),
    }
    count = len(tables)
    power = count.bit_length() - 1
    head = struct.pack(">IHHHH", 0x10000, count, 16 << power, power, (count << 4) - (16 << power))
    at, entries, body = 12 + 16 * count, b"", b""
    for tag, data in sorted(tables.items()):
        entries += struct.pack(">4sIII", tag.encode(), checksum(data), at + len(body), len(data))
        body += data + b"\0" * (-len(data) % 4)
    file = bytearray(head + entries + body)
    start = next(struct.unpack_from(">I", entries, i * 16 + 8)[0] for i in range(count) if entries[i * 16:i * 16 + 4] == b"head")
    struct.pack_into(">I", file, start + 8, (0xB1B0AFBA - checksum(bytes(file))) & 0xFFFFFFFF)
    with open(path, "wb") as out:
        out.write(file)


def checksum(data):
    return int(np.frombuffer(data + b"\0" * (-len(data) % 4), ">u4").sum(dtype=np.uint64)) & 0xFFFFFFFF


def outline(glyph):
    if not glyph.contours:
        return b""
    out = struct.pack(">hhhhh", len(glyph.contours), *glyph.box())
    points = [p for contour in glyph.contours for p in contour]
    end = -1
    for contour in glyph.contours:
        end += len(contour)
        out += struct.pack(">H", end)
    out += struct.pack(">H", 0)
    flags, xs, ys = bytearray(), b"", b""
    last = (0, 0)
    for index, (x, y, on) in enumerate(points):
        # The first flag says that parts of a letter may overlap.
        flag = int(on) | (64 if index == 0 else 0)
        for step, short, same in ((x - last[0], 2, 16), (y - last[1], 4, 32)):
            if step == 0:
                flag |= same
                data = b""
            elif abs(step) < 256:
                flag |= short | (same if step > 0 else 0)
                data = struct.pack(">B", abs(step))
            else:
                data = struct.pack(">h", step)
            if short == 2:
                xs += data
            else:
                ys += data
        flags.append(flag)
        last = (x, y)
    return out + bytes(flags) + xs + ys


def character_map(characters):
    """Runs of characters whose glyphs follow each other."""
    runs = []
    for code in sorted(characters):
        if runs and code == runs[-1][1] + 1 and characters[code] - code == runs[-1][2]:
            runs[-1][1] = code
        else:
            runs.append([code, code, characters[code] - code])
    runs.append([0xFFFF, 0xFFFF, 1])
    count = len(runs)
    power = count.bit_length() - 1
    table = struct.pack(">HHHH", count * 2, 2 << power, power, count * 2 - (2 << power))
    table += struct.pack(f">{count}H", *[run[1] for run in runs]) + b"\0\0" + struct.pack(f">{count}H", *[run[0] for run in runs])
    table += struct.pack(f">{count}H", *[run[2] & 0xFFFF for run in runs]) + b"\0\0" * count
    table = struct.pack(">HHH", 4, len(table) + 6, 0) + table
    return struct.pack(">HHHHIHHI", 0, 2, 0, 3, 20, 3, 1, 20) + table


def pairs(kerning):
    most = 10_000   # a part's length must fit into 16 bits
    rows = sorted(kerning.items())
    parts = [rows[i:i + most] for i in range(0, len(rows), most)]
    out = struct.pack(">HH", 0, len(parts))
    for part in parts:
        power = len(part).bit_length() - 1
        out += struct.pack(">HHHHHHH", 0, 14 + 6 * len(part), 1, len(part), 6 << power, power, 6 * len(part) - (6 << power))
        out += b"".join(struct.pack(">HHh", left, right, value) for (left, right), value in part)
    return out


def names(texts):
    records, body = b"", b""
    for number, text in sorted(texts.items()):
        data = text.encode("utf-16-be")
        records += struct.pack(">HHHHHH", 3, 1, 0x409, number, len(data), len(body))
        body += data
    return struct.pack(">HHH", 0, len(texts), 6 + len(records)) + records + body
