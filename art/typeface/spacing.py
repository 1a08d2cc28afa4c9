"""Letter spacing and kerning: the room between any two letters should look equally large."""
import numpy as np

from typeface.pen import flat

STEP = 10
LOW, HIGH = -250, 1000
ROWS = np.arange(LOW, HIGH, STEP)


def sides(contours):
    """The letter's left and right edge on each row; NaN where there is nothing."""
    left, right = np.full(len(ROWS), np.nan), np.full(len(ROWS), np.nan)
    for contour in contours:
        points = flat(contour, 5)
        for (x0, y0), (x1, y1) in zip(points, np.roll(points, -1, axis=0)):
            if y0 == y1:
                continue
            if y0 > y1:
                x0, y0, x1, y1 = x1, y1, x0, y0
            first, last = np.searchsorted(ROWS + 0.5, (y0, y1))
            x = x0 + (ROWS[first:last] + 0.5 - y0) / (y1 - y0) * (x1 - x0)
            left[first:last] = np.fmin(left[first:last], x)
            right[first:last] = np.fmax(right[first:last], x)
    return left, right


def zone(low, high):
    return slice((low - LOW) // STEP, (high - LOW) // STEP)


def bearings(contours, straight, low, high):
    """Room on the left and right of a letter whose straight sides would get `straight`, judged between two heights."""
    left, right = sides(contours)
    out = []
    deep = (high - low) * 0.16
    for edge in (left, -right):
        outermost = np.nanmin(edge)
        open_part = np.nan_to_num(edge[zone(low, high)] - outermost, nan=deep)
        out.append(max(straight * 0.12, straight - np.minimum(open_part, deep).mean() * 0.9))
    return outermost_x(left), outermost_x(right, last=True), out[0], out[1]


def outermost_x(edge, last=False):
    return np.nanmax(edge) if last else np.nanmin(edge)


def spread(edge, grow):
    """Each row's edge is at least as near as its neighbours': corners must not touch above each other either."""
    known = np.where(np.isnan(edge), 1e6, edge)
    out = known.copy()
    for k in range(1, grow + 1):
        out[k:] = np.minimum(out[k:], known[:-k] + k * STEP * 0.5)
        out[:-k] = np.minimum(out[:-k], known[k:] + k * STEP * 0.5)
    return out


class Kerning:
    def __init__(self, straight, strength=0.8):
        """straight: how far two straight stems stand apart."""
        self.straight, self.strength = straight, strength
        self.deepest = straight * 1.9

    def pair(self, white_left, white_right, low, high):
        """The kerning of two letters. white_left: room from the left letter's edge to its end on each row; likewise on the right."""
        apart = white_left + white_right
        rows, nearest = apart[zone(low, high)], apart.min()

        def room(shift):
            return np.minimum(rows + shift, self.deepest).mean()

        if room(0) <= self.straight:
            # Too close: a little apart.
            return max(0.0, self.straight * 0.97 - room(0)) * 0.6 if nearest < self.straight * 0.9 else 0.0
        closest, least = min(0.0, self.straight * 0.5 - nearest), 0.0
        for _ in range(12):
            middle = (closest + least) / 2
            if room(middle) > self.straight:
                least = middle
            else:
                closest = middle
        return least * self.strength
