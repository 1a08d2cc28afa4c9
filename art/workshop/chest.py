"""What the three chests share: a hollow box with light inside, a lid on a hinge at the back, and their clips."""
import numpy as np

from workshop.gltf import Clip, Node, write
from workshop.model import Model
from workshop.motion import RATE, thinned, through
from workshop.turns import turn
from workshop.weapon import MATERIALS, glowing

WIDTH, HEIGHT, DEPTH = 1.0, 0.46, 0.62      # of the box without its lid
HINGE = np.array([0, HEIGHT, -DEPTH / 2])


def hollow(m):
    """Four walls in the pen's colour around coins on a glowing floor."""
    with m.both_sides():
        m.box((0.06, HEIGHT - 0.05, DEPTH - 0.02), (WIDTH / 2 - 0.03, HEIGHT / 2 + 0.005, 0), bevel=0.012)
    for z in (-1, 1):
        m.box((WIDTH - 0.02, HEIGHT - 0.05, 0.06), (0, HEIGHT / 2 + 0.005, z * (DEPTH / 2 - 0.03)), bevel=0.012)
    m.box((WIDTH - 0.06, 0.04, DEPTH - 0.06), (0, 0.05, 0))
    m.box((WIDTH - 0.1, 0.02, DEPTH - 0.1), (0, HEIGHT - 0.15, 0), color="white", material="glow")
    rng = np.random.default_rng(1)
    for k in range(22):
        at = rng.uniform((-0.36, HEIGHT - 0.13, -0.17), (0.36, HEIGHT - 0.08, 0.17))
        m.lathe([(0, 0.065), (0.02, 0.065)], 8, at, turn(pitch=rng.uniform(-90, -55), yaw=rng.uniform(-90, 90)), color="gold", material="metal")


def frame(m, y, height, out=0.02):
    """A band around the box."""
    with m.both_sides():
        m.box((0.05 + out, height, DEPTH + 2 * out), (WIDTH / 2 + out / 2 - 0.025, y, 0), bevel=0.012)
    for z in (-1, 1):
        m.box((WIDTH - 0.06, height - 0.004, 0.05 + out), (0, y, z * (DEPTH / 2 + out / 2 - 0.025)), bevel=0.012)


def clip(name, seconds, tracks):
    """tracks: (node, path, its value at a share of the clip)."""
    shares = np.linspace(0, 1, round(seconds * RATE) + 1)
    return Clip(name, [(node, path, *thinned(shares * seconds, np.array([value(t) for t in shares]), 0.001)) for node, path, value in tracks])


def clips(body, lid):
    def rattle(t, start, end, count):
        share = np.clip((t - start) / (end - start), 0, 1)
        return np.sin(np.pi * share) * np.sin(2 * np.pi * count * share)

    idle = clip("Idle", 2.0, [
        (body, "translation", lambda t: (0, 0.02 * abs(rattle(t, 0.6, 0.95, 2)), 0)),
        (body, "rotation", lambda t: turn(roll=1.8 * rattle(t, 0.6, 0.95, 2))),
        (lid, "rotation", lambda t: turn(pitch=-4 * abs(rattle(t, 0.62, 0.97, 2))))])
    opening = clip("Open", 1.2, [
        (body, "translation", lambda t: (0, 0.05 * abs(rattle(t, 0, 0.45, 4)) + float(through(t, (0.44, 0), (0.56, 0.16), (0.7, 0), (0.76, 0.015), (0.82, 0))), 0)),
        (body, "rotation", lambda t: turn(roll=5 * rattle(t, 0, 0.45, 4))),
        (lid, "rotation", lambda t: turn(pitch=float(through(t, (0.1, 0), (0.44, -5), (0.6, -120), (0.74, -98), (0.86, -108), (1, -105)))))])
    return [idle, opening]


def write_chest(path, draw_body, draw_lid, glow):
    """Both parts are drawn where they are on the closed chest."""
    box, top = Model(), Model()
    draw_body(box)
    draw_lid(top)
    top.box((WIDTH - 0.12, 0.04, DEPTH - 0.12), (0, HEIGHT, 0), bevel=0.015, color="charcoal", material="matte")
    top.lathe([(0, 0.12), (0.012, 0.1)], 6, (0, HEIGHT - 0.02, 0), turn(pitch=90), color="white", material="glow")
    top.points = [point - HINGE for point in top.points]
    print(f"chest: {box.triangles() + top.triangles()} triangles")
    root = Node("Chest")
    body = root.add(Node("Body", mesh=box.parts(occlusion=0.7, reach=0.1)))
    lid = body.add(Node("Lid", HINGE, mesh=top.parts(occlusion=0.7, reach=0.1), marker="Lid"))
    root.add(Node("LookTarget", (0, 0.36, 0), marker="LookTarget"))
    write(path, [root], {**MATERIALS, "glow": glowing(glow)}, clips(body, lid))
