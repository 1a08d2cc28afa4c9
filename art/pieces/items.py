"""The pictures of items and offers, and the weapons' white side views, all taken of their models."""
import numpy as np

from pieces import signs
from workshop import treasure
from workshop.cast import shapes, side, soldier
from workshop.flat import blurred, grid, image, polar, polygon, ramp, save, smooth, stacked
from workshop.studio import outlined, photo, placed
from workshop.turns import turn

NAME = "pictures/"
SIZE = 256
GUNS = {"Separator": "rifle", "Hawk": "sniper", "Splitter": "splitter", "Thompson": "compact", "AK47": "heavy", "GrandpaCarabine": "carbine", "Nightmare": "reaper"}
GRENADES = {"Grenade_Common": "grenade", "Grenade_Rare": "canister"}
SKINS = {"defSkin1": ("Ranger", "rifle"), "defSkin2": ("Breacher", "heavy"), "defSkin3": ("Scout", "carbine"), "defSkin6": ("Hazmat", "splitter"),
         "defSkin8": ("Pilot", "compact"), "defSkin10": ("Paladin", "reaper")}
TICKETS = (("6f8048", "e6dcc0"), ("1f8f8a", "dfe5e8"), ("5c2fa6", "f0b63a"))


def item(thing, way, **more):
    return outlined(photo(thing, way, SIZE, SIZE, **more))


def weapon(name, width, height, tilt, margin=0.05):
    """Guns are decorated on the left, which their owner sees; so that side is taken, and mirrored to point to the right."""
    picture = photo(placed(shapes(name, "ViewHands"), turned=turn(pitch=-tilt)), side(-76, 0.16), width, height, margin)[:, ::-1]
    # Black steel is lightened, or it would vanish on the dark tiles.
    return outlined(picture ** (0.8, 0.8, 0.8, 1))


def portrait(figure, height=1.5):
    """From the belt up, fading out below."""
    picture = item(figure, side(28, 0.08), window=((0.02, height, 0.1), 1.12))
    x, y = grid(SIZE, SIZE)
    picture[..., 3] *= smooth(y, -50, -38) * smooth(np.abs(x), 50, 46)
    return picture


def shard_of(name, tilt):
    """The weapon on a splinter of the shards' violet crystal."""
    x, y = grid(SIZE, SIZE)
    plate = polygon(*[polar(radius, angle) for radius, angle in ((45, 4), (39, 62), (43, 128), (45, 186), (39, 244), (43, 306))], corner=2)
    facets = np.floor((np.degrees(np.arctan2(x, y)) - 4) % 360 / 60.5)
    rim = image(plate.cover(SIZE, SIZE), ramp(np.cos((facets - 5) * np.pi / 3), (-1, "7a34cc"), (1, "e6bcff")))
    face = image(plate.grown(-6).cover(SIZE, SIZE), ramp(np.hypot(x, y - 4), (0, "d9b0ff"), (40, "8a48dc")))
    return stacked(outlined(stacked(rim, face)), weapon(name, SIZE, SIZE, tilt, 0.04 if name in GUNS.values() else 0.22))


def side_view(thing):
    """The weapon in white, with faint lines where light and dark parts meet."""
    picture = photo(thing, side(-90, 0), 256, 96, margin=0.04, distance=50)[:, ::-1]
    light = picture[..., :3].mean(-1)
    edges = smooth(blurred(light * picture[..., 3], 1.5) - light, 0.04, 0.16)
    return image(picture[..., 3] * (1 - 0.55 * edges))


def weapons():
    for key, name in {**GUNS, **GRENADES}.items():
        is_gun = key in GUNS
        yield f"items/Def_Weapon_{key}", weapon(name, 2 * SIZE, SIZE, 9) if is_gun else weapon(name, SIZE, SIZE, -14, 0.08)
        yield f"items/Shard_{key}", shard_of(name, 32 if is_gun else -14)
        yield f"weapons/Def_Weapon_{key}", side_view(shapes(name, "ViewHands"))
    yield "weapons/Def_Consumable_Grenade", side_view(shapes("grenade", "ViewHands"))
    yield "items/Def_Weapon_Heal_1", item(shapes("heal", "Kit"), side(-24))
    yield "weapons/Def_Weapon_Heal_1", image(signs.KIT.cover(256, 96))
    claws = signs.CLAWS
    yield "items/Def_Weapon_ZombieUndead", outlined(image(claws.scaled(0.92).cover(SIZE, SIZE), ramp(grid(SIZE, SIZE)[1], (-40, "55a030"), (40, "e6f5b0"))))
    yield "weapons/Def_Weapon_ZombieUndead", image(claws.cover(256, 96))


def skins():
    for key, (skin, gun) in SKINS.items():
        yield f"items/{key}", portrait(soldier(skin, gun, "Weapon_Down", 0.17))
    yield "items/defSkin14", portrait(shapes("zombie", "Skin_Zombie", "Idle"), 1.42)


def valuables():
    front = side(-14, 0.2)
    yield "items/money_soft", item(treasure.coin(), side(-22, 0.15), margin=0.07)
    yield "items/money_hard", item(treasure.diamond(), side(0, 0.25), margin=0.07)
    yield "items/money_shard", item(treasure.shard(), front)
    for tier, colors in enumerate(TICKETS, 1):
        yield f"items/box_tier_{tier}", item(shapes(f"chest{tier}", "Chest"), side(-28, 0.42), margin=0.03)
        yield f"items/tiket_box_tier_{tier}", item(placed(treasure.ticket(*colors, tier), turned=turn(roll=-18)), front)
    piles = ((0.3, 0, 4),), ((0.6, 0, 4), (-0.1, -0.7, 8), (-0.8, 0.05, 3)), ((1.1, 0.1, 5), (0.5, -0.8, 12), (-0.6, -0.8, 9), (-1.15, 0.1, 4), (0.1, 0.15, 7), (0.8, 1, 2))
    for size, rows in enumerate(piles, 1):
        margin = 0.2 - 0.055 * size
        yield f"offers/coins{size}", item(treasure.stacks(*rows), side(0, 0.42), margin=margin)
    yield "offers/diamonds1", item(treasure.heap(treasure.diamond(), 2), side(0, 0.3), margin=0.145)
    grenade = shapes("grenade", "ViewHands")
    three = [placed(grenade, (x, -abs(x) * 0.1, -abs(x) * 0.6), turn(yaw=90, pitch=x * 260)) for x in (-0.058, 0.058, 0)]
    yield "offers/grenades", item(sum(three, []), front)
    yield "offers/gift", item(treasure.gift(), side(-30, 0.4))


def build(path):
    for group in (weapons, skins, valuables):
        for name, picture in group():
            save(f"{path}{name}.png", picture)
