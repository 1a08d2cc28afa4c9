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


def from_axes(x, y, z):
    """The turn whose own axes are x, y and z."""
    m = np.array([x, y, z], float).T
    values = [m[0, 0] - m[1, 1] - m[2, 2], m[1, 1] - m[0, 0] - m[2, 2], m[2, 2] - m[0, 0] - m[1, 1], m[0, 0] + m[1, 1] + m[2, 2]]
    largest = int(np.argmax(values))
    q = np.array([m[2, 1] - m[1, 2], m[0, 2] - m[2, 0], m[1, 0] - m[0, 1], 0.0])
    if largest == 3:
        q[3] = 1 + values[3]
    else:
        i, j, k = largest, (largest + 1) % 3, (largest + 2) % 3
        w = q[i]
        q[i], q[j], q[k], q[3] = 1 + values[i], m[i, j] + m[j, i], m[i, k] + m[k, i], w
    return q / np.linalg.norm(q)
