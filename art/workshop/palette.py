"""The colours of the world. Written as on a screen (sRGB), used as light (linear), which is what the model files hold."""

COLORS = {
    # Dress and gear of the soldiers
    "slate": "7d8790", "slate_dark": "4b545d", "sand": "ab9a7c", "sand_dark": "8a744f", "olive": "767c58", "olive_dark": "4c5140",
    "plate": "c9cdcf", "plate_dark": "8d959b", "charcoal": "3c4046", "strap": "5d4f3e", "sole": "26282b", "glove": "4a4f55",
    "suit": "3a414b", "forest": "2f4636", "leather": "4a3026", "toxic": "8fbf2a", "flesh": "86a85c", "flesh_dark": "55743f", "sore": "7d2f4a",
    # Weapons and machines
    "steel": "9aa3aa", "gunmetal": "4b525b", "black": "24272b", "rubber": "1f2124", "brass": "c79a4b",
    "signal": "f2b31c", "ivory": "d9d3c5", "wood": "a5713f", "red": "c8402f",
    "walnut": "7a4526", "gold": "f0b63a", "maroon": "9c3528", "night": "352a4d", "violet": "7a45c8", "bone": "e6dcc0", "teal": "1f8f8a", "medic": "35c46a",
    # Buildings and ground
    "sage": "8fa58f", "cream": "eadcc0", "brick": "a8675a", "timber": "c2aa84", "mint": "6fae98", "paint": "e9e4d8", "leaf": "7f9a58", "grass": "9da37e", "bark": "6f5a45",
    "concrete": "c3baab", "concrete_dark": "9c958a", "floor": "bcae98", "floor_edge": "b0a38d", "joint": "a0947f", "paving": "9a9182", "deck": "a3a297", "deck_edge": "7f8079", "asphalt": "6f6a63", "rust": "a8623a",
    "firebrick": "8b766e", "sootbrick": "897a7a", "slag": "99938e", "iron": "5b606b", "verdigris": "4f8f86", "oxide": "7c4a44", "tread": "8a8f96", "moulding_sand": "b09468", "cladding": "6d7f86",
    "snow": "e6ecf3", "ice": "a9c4d4", "rock": "7c8190", "crag": "667088", "pine": "35594f", "hut_red": "a83a38", "hut_green": "4f7a70", "hut_white": "d5dade", "apron": "9299a1", "bunker": "a3a7a8", "boards": "8f765c",
    "whitewash": "f0e8d8", "ochre": "e6cf8e", "rose": "dc9c8c", "pistachio": "b3c9a0", "lilac": "c3aec4", "terracotta": "ac6048", "sandstone": "c9b48e", "cobbles": "a39c8e", "flags": "bfa48a",
    "shutter": "3f8577", "wine": "8e3a44", "sea": "2a9aa6", "meadow": "8a9c5a", "stubble": "b5a566", "ploughed": "85705a", "tenement": "a89c8c", "tenement_red": "9c7466", "road": "807d79",
    # The teams, for nothing else
    "first": "2b78e4", "second": "f0801e",
    # Parts whose colour comes from their material alone
    "white": "ffffff",
}


def darker(color, share):
    """A colour of the palette with a share of its light."""
    return tuple(c * share for c in linear(color))


def linear(color):
    """A name of the palette, "rrggbb" or three numbers (already linear)."""
    if not isinstance(color, str):
        return tuple(color)
    text = COLORS.get(color, color)
    if len(text) != 6:
        raise ValueError(f"The palette has no colour {color!r}.")
    values = [int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)]
    return tuple(v / 12.92 if v <= 0.04045 else ((v + 0.055) / 1.055) ** 2.4 for v in values)
