"""The white signs of the HUD, the lobby and the perks, and the overlays of the scoped weapons."""
import numpy as np

from workshop.flat import arc, box, disc, grid, image, line, polar, polygon, rgb, ring, save, smooth, stacked, star, union

NAME = "pictures/"

BULLET = (disc(44, -33, 10) & disc(44, 33, 10) & box(30, 32, 0, 27, 0)) | box(23, 40, 0, -12) | box(27, 7, 0, -38)
CROSS = line(13, (-29, -29), (29, 29)).both_sides()
PLUS = box(76, 20, corner=4) | box(20, 76, corner=4)
SIGHT = ring(32, 7) | box(7, 26, 0, 33).around(4)
SKULL = ((disc(37, 0, 8) | box(44, 36, 0, -24, 7)) - disc(10.5, 15.5, 2).both_sides() - polygon((0, -10), (4, -19), (-4, -19))
         - box(4.5, 16, 7.5, -38).both_sides())
GRENADE = ((disc(30, -3, -15) - box(70, 3.5, 0, -5) - box(70, 3.5, 0, -24)) | box(22, 18, -3, 27) | line(7, (0, 39), (18, 36), (35, 10), (37, -10))
           | ring(9, 4, -25, 32))
HELMET = (((disc(39, 0, 4) & box(90, 60, 0, 28, 0)) | polygon((-37, 4), (37, 4), (33, -22), (14, -40), (-14, -40), (-33, -22), corner=2))
          - polygon((-27, 8), (27, 8), (23, -8), (7, -12), (0, -7), (-7, -12), (-23, -8)) - box(4, 13, 0, -28) - box(4, 11, 9, -27).both_sides())
RIFLE = (polygon((-47, 9), (-26, 11), (-22, 14), (30, 14), (30, 1), (8, 0), (12, -21), (2, -23), (-3, -3), (-11, -3), (-16, -18), (-24, -16), (-21, 0), (-29, 0),
                 (-42, -9), (-47, -9), corner=1) | box(20, 5, 38, 8, 1) | box(14, 7, -8, 19) | box(4, 9, 26, 17, 1))
SNIPER = (polygon((-48, 4), (-26, 4), (-22, 6), (18, 6), (18, -2), (-2, -4), (-2, -11), (-11, -11), (-11, -4), (-16, -4), (-20, -17), (-27, -15), (-25, -4), (-33, -5),
                  (-42, -13), (-48, -13), corner=1) | box(34, 4, 32, 3, 1) | box(8, 7, 45, 3, 1) | box(30, 6, -7, 15) | box(10, 10, 8, 15) | box(4, 8, -12, 9, 0)
          | box(4, 8, -1, 9, 0))
HEAD = disc(20, 0, 20) | (box(72, 70, 0, -40, 26) & box(90, 44, 0, -20, 3))
BOLT = polygon((12, 45), (-27, -7), (-3, -7), (-12, -45), (27, 9), (3, 9))
HEADSHOT = (ring(19, 5, 0, 17) | box(5, 15, 0, 21).around(4).moved(0, 17) | disc(5, 0, 17)).over(box(80, 70, 0, -52, 28) & box(90, 44, 0, -22, 3), 3)
CLAWS = union((disc(120, -113, 0) & disc(120, 113, 0)).scaled(size).moved(x, y) for x, y, size in ((-24, 0, 0.95), (0, 0, 1.25), (24, 0, 0.95))).turned(28)
KIT = (box(86, 62, 0, -8, 9) - PLUS.scaled(0.52).moved(0, -8)) | (box(34, 24, 0, 24, 6).outline(7) & box(60, 20, 0, 32, 0))


def chevron(y, width=12, span=28):
    return line(width, (-span, y - span * 0.8), (0, y), (span, y - span * 0.8))


def turning_arrow(radius, start, end):
    return arc(radius, 9, start, end) | polygon((0, radius + 12), (17, radius), (0, radius - 12)).turned(end)


HUD = {
    "fire": BULLET.turned(45).scaled(1.08),
    "aim": SIGHT | disc(6),
    "cancel": CROSS,
    "jump": chevron(38) | chevron(10) | box(64, 9, 0, -37, 4),
    "reload": turning_arrow(35, 205, 340) | turning_arrow(35, 25, 160) | BULLET.scaled(0.46),
    "menu": union(box(74, 12, 0, y, 4) for y in (-25, 0, 25)),
    "grenade": GRENADE,
    "disc": disc(49),
    "arrow": polygon((0, 38), (36, -32), (0, -14), (-36, -32), corner=4),
    "hitMark": polygon((0, 22), (3, 58), (-3, 58), corner=1).around(4, 45),
    "killMark": polygon((0, 16), (6, 50), (0, 64), (-6, 50), corner=1).around(4, 45),
    "like": (box(17, 46, -35, -16, 3) | polygon((-18, -35), (-18, 4), (-4, 22), (0, 39), (7, 38), (10, 27), (5, 8), (24, 8), (24, -35), corner=4)
             | union(line(12.5, (10, y), (x, y)) for x, y in ((38, 6), (37, -7), (34, -20), (29, -33)))),
    "mvp": (polygon((-32, -20), (-40, 20), (-17, 3), (0, 31), (17, 3), (40, 20), (32, -20)) | box(68, 10, 0, -32) | disc(6.5, 0, 35) | disc(6, 40, 23).both_sides()),
    "kills": ring(36, 6) | box(6, 18, 0, 38).around(4) | SKULL.scaled(0.52),
    "deaths": SKULL,
    "damage": polygon(*[polar(radius, 22.5 * k + 8) for k, radius in enumerate((46, 21, 36, 20, 46, 22, 34, 19, 45, 21, 37, 20, 46, 21, 33, 20))]) - star(8, 15, 8, 1),
    "time": ring(34, 8, 0, -8) | line(7, (0, 12), (0, -8), (13, -17)) | box(26, 8, 0, 42) | box(8, 14, 0, 34) | line(8, (27, 20), (33, 26)),
    "health": box(80, 28, corner=5) | box(28, 80, corner=5),
    "ammo": union(BULLET.scaled(0.9).moved(x, 0) for x in (-30, 0, 30)),
    "capture": line(8, (-30, -42), (-30, 42)) | polygon((-21, 38), (38, 38), (24, 18), (38, -2), (-21, -2)),
}

LOBBY = {
    "settings": (disc(33) | polygon((-8, 28), (-6, 43), (6, 43), (8, 28), corner=2).around(8)) - disc(15),
    "shop": line(8, (-43, 36), (-31, 36), (-18, -20), (32, -20)) | polygon((-25, 24), (42, 24), (34, -7), (-19, -7), corner=2) | disc(7.5, -12, -35) | disc(7.5, 26, -35),
    "armory": RIFLE.turned(-35).scaled(1.1),
    "play": polygon((-23, 34), (35, 0), (-23, -34), corner=5),
    "plus": PLUS,
    "minus": box(76, 20, corner=4),
    "lock": (box(68, 50, 0, -19, 7) - disc(7.5, 0, -14) - box(7, 18, 0, -24)) | (box(42, 70, 0, 5, 21).outline(10) & box(80, 50, 0, 27, 0)),
    "advert": (box(88, 62, 0, -10, 9) - polygon((-10, 5), (16, -10), (-10, -25), corner=2)) | line(6, (0, 21), (17, 39)).both_sides(),
    "back": line(14, (15, 33), (-18, 0), (15, -33)),
    "check": line(14, (-33, -2), (-11, -25), (34, 25)),
    "edit": (box(22, 56, 0, 2, 1) | box(22, 14, 0, 41, 4) | polygon((-9.5, -32), (9.5, -32), (0, -50))).turned(45),
    "star": star(5, 45, 21, 3).moved(0, -4),
    "upgrade": polygon((0, 42), (36, 4), (15, 4), (15, -18), (-15, -18), (-15, 4), (-36, 4), corner=2) | box(34, 7, 0, -28) | box(34, 6, 0, -39),
    "power": BOLT,
    "rating": ((box(52, 90, 0, 34, 26) & box(60, 60, 0, 11, 3)) | (box(80, 56, 0, 30, 22).outline(6) & box(100, 44, 0, 12, 0)) | box(84, 6, 0, 32) | box(11, 26, 0, -20)
               | box(46, 11, 0, -36, 3)) - star(5, 13, 6, 1).moved(0, 17),
    "profile": HEAD,
    "gift": ((box(70, 44, 0, -22, 3) | box(84, 18, 0, 13, 3)) - box(9, 70, 0, -12, 0)) | polygon((0, 25), (15, 41), (24, 38), (24, 29), corner=0).outline(6).both_sides(),
    "box": box(16, 24, 0, 2, 4).over(box(86, 38, 0, -18, 4) | (box(86, 70, 0, 1, 16) & box(90, 32, 0, 21, 0))) - disc(3.5, 0, 1),
    "sound": polygon((-42, 13), (-25, 13), (-3, 33), (-3, -33), (-25, -13), (-42, -13), corner=2) | arc(20, 8, 48, 132) | arc(39, 8, 45, 135),
    "music": (disc(14, -25, -28) | disc(14, 24, -19) | box(8, 58, -15, 1) | box(8, 58, 34, 10) | polygon((-17, 32), (36, 42), (36, 27), (-17, 17), corner=2)),
    "language": ring(41, 6.5) | (disc(55, -37, 0) & disc(55, 37, 0)).outline(5.5) | ((box(90, 5.5, 0, 14) | box(90, 5.5, 0, -14)) & disc(42)),
    "controls": ((box(70, 42, 0, 8, 18) | line(27, (27, 12), (33, -18)).both_sides()) - PLUS.scaled(0.3).moved(-22, 8) - disc(5, 17, 3) - disc(5, 28, 13)),
    "link": ((box(30, 46, 0, 25, 15).outline(8) | box(30, 46, 0, -25, 15).outline(8)) - box(16, 30, corner=0) | line(8, (0, -17), (0, 17))).turned(45),
    "sort": line(9, (-28, 34), (-28, -24)) | polygon((-43, -20), (-13, -20), (-28, -39)) | union(box(w, 10, w / 2 - 2, y, 4) for w, y in ((46, 28), (34, 4), (22, -20))),
    "slotMain": RIFLE,
    "slotSkin": HELMET,
    "slotGrenade": GRENADE,
    "slotSupport": KIT,
    "filterAll": box(34, 34, 21, 21, 5).around(4),
    "filterAutomatic": RIFLE,
    "filterSniper": SNIPER,
    "filterSkin": HELMET,
    "filterGrenade": GRENADE,
}

PERKS = {
    "zoom": ring(28, 8, -10, 10) | line(13, (16, -16), (38, -38)) | PLUS.scaled(0.38).moved(-10, 10),
    "headshot": HEADSHOT,
    "fireRate": union(BULLET.scaled(0.56).turned(90).moved(x, y) | line(5, (x - 32, y), (x - 48, y)) for x, y in ((7, 26), (22, 0), (7, -26))),
}


def layers(size, *shapes):
    """A white picture of (shape, opacity)."""
    return stacked(*[image(shape.cover(size, size) * opacity) for shape, opacity in shapes])


def around(size):
    """Every pixel's distance from the middle, and its angle in degrees, clockwise from above."""
    x, y = grid(size, size)
    return np.hypot(x, y), np.degrees(np.arctan2(x, y))


def shaded():
    """The pictures that have another size, or more than one shade."""
    yield "hud/stickBase", layers(256, (disc(48), 0.14), (ring(48, 1.8), 0.8), (polygon((0, 42), (4.5, 36), (-4.5, 36), corner=0.6).around(4), 0.8))
    yield "hud/stickKnob", layers(128, (disc(48), 0.6), (ring(46.5, 4), 1), (ring(26, 2.5), 0.7))
    yield "hud/ring", layers(256, (ring(44, 10), 1))
    radius, angle = around(256)
    band = smooth(radius, 34, 43.5) ** 2 * disc(44).cover(256, 256) * smooth(np.abs(angle), 30, 8)
    yield "hud/hitSector", image(np.maximum(band, polygon((0, 49), (4.5, 43.5), (-4.5, 43.5), corner=0.3).cover(256, 256)))
    x, y = grid(512, 512)
    yield "hud/lowHealth", image(smooth((np.abs(x) ** 3 + np.abs(y) ** 3) ** (1 / 3), 26, 62) ** 1.4)
    radius, angle = around(128)
    yield "lobby/spinner", image(np.maximum(ring(38, 11).cover(128, 128) * (angle % 360 / 360) ** 1.5, disc(5.5, 0, 38).cover(128, 128)))
    radius, angle = around(512)
    beams = smooth(np.cos(np.radians(angle * 12)), -0.25, 0.45) * (0.8 + 0.2 * np.cos(np.radians(angle * 6)))
    yield "lobby/rays", image(np.maximum(beams * smooth(radius, 50, 4), smooth(radius, 24, 0)))
    yield "lobby/glow", image(smooth(around(256)[0], 50, 0) ** 1.6)


def overlays():
    size = 1024
    radius, _ = around(size)
    lines = (box(0.16, 46, 0, 25, 0) | polygon((-0.55, 50), (0.55, 50), (0.55, 22), (0, 20), (-0.55, 22), corner=0)).around(4)
    lines |= union(box(1.8 if k % 2 else 3, 0.16, 0, 4 * k, 0) for k in range(1, 5)).around(4) | ring(46, 0.2) | box(0.2, 1.6, 0, 46.8, 0).around(36)
    dark = np.maximum(lines.cover(size, size) * 0.92, smooth(radius, 38, 50) ** 2.5) * disc(49.9).cover(size, size)
    yield "overlays/scope", stacked(image(dark, (0.01, 0.015, 0.02)), image(disc(0.34).cover(size, size), rgb("ff4030")))
    ticks = union(box(0.5, 2.4, 0, 39, 0).turned(angle) for angle in range(60, 121, 10))
    yield "overlays/charge", layers(512, (arc(46, 3.4, 72, 108).both_sides(), 0.3), ((arc(42, 1.1, 48, 132) | ticks | line(0.8, (26, 0), (33, 0))).both_sides(), 1))
    yield "overlays/chargePip", layers(64, (polygon((0, 42), (42, 0), (0, -42), (-42, 0), corner=4), 1))


def build(path):
    for folder, signs in (("hud", HUD), ("lobby", LOBBY), ("perks", PERKS)):
        for name, sign in signs.items():
            save(f"{path}{folder}/{name}.png", layers(128, (sign, 1)))
    for name, picture in (*shaded(), *overlays()):
        save(f"{path}{name}.png", picture)
