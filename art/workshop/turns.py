"""Rotations as quaternions (x, y, z, w) in the game's axes: yaw +90 turns forward to the right, positive pitch looks down."""
import numpy as np

NONE = np.array([0.0, 0.0, 0.0, 1.0])


def about(axis, degrees):
    axis = np.asarray(axis, float)
    half = np.radians(degrees) / 2
    return np.append(axis / np.linalg.norm(axis) * np.sin(half), np.cos(half))


def turn(pitch=0, yaw=0, roll=0):
    """Turns by roll, then pitch, then yaw."""
    return times(times(about((0, 1, 0), yaw), about((1, 0, 0), pitch)), about((0, 0, 1), roll))


def times(a, b):
    """The turn b followed by the turn a."""
    ax, ay, az, aw = a
    bx, by, bz, bw = b
    return np.array([
        aw * bx + ax * bw + ay * bz - az * by,
        aw * by - ax * bz + ay * bw + az * bx,
        aw * bz + ax * by - ay * bx + az * bw,
        aw * bw - ax * bx - ay * by - az * bz,
    ])


def inverse(q):
    return np.asarray(q, float) * (-1, -1, -1, 1)


def rotate(q, vectors):
    vectors = np.asarray(vectors, float)
    u, w = np.asarray(q[:3], float), q[3]
    t = 2 * np.cross(u, vectors)
    return vectors + w * t + np.cross(u, t)


def matrix(position=(0, 0, 0), rotation=NONE):
    out = np.eye(4)
    out[:3, :3] = rotate(rotation, np.eye(3)).T
    out[:3, 3] = position
    return out
