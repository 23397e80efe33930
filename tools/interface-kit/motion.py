"""Ruzu and the owl in motion: a pose is made of numbers, a loop is a function of the time from 0 to 1.

    movie('$ruzu', 40, cheer)                 forty frames, to be played at 24 a second
    python3 motion.py FILE                    all loops as a picture, side by side
"""
import sys

from characters import _plain, dressed, figures
from icons import *

ROUND = 2 * math.pi
HANGING = 'M29 82C20 83 15 89 14 96', 'M111 82C120 83 125 89 126 96'     # left and right arm
RAISED = 'M29 76C19 71 14 62 15 52', 'M111 76C121 71 126 62 125 52'
HOLDING = RAISED[0], 'M110 74C121 72 128 63 129 52'


# ---------------------------------------------------------------- tools
def between(a, b, k):
    """The path that lies k of the way from a to b; both are built alike."""
    values = iter(n(float(x) + (float(y) - float(x)) * k, 1) for x, y in zip(*(re.findall(r'-?[\d.]+', d) for d in (a, b))))
    return re.sub(r'-?[\d.]+', lambda _: next(values), a)


def curve(t, *points):
    """A smooth curve through points (time, value)."""
    for (start, a), (end, b) in zip(points, points[1:]):
        if t <= end:
            k = (t - start) / (end - start)
            return a + (b - a) * k * k * (3 - 2 * k)
    return points[-1][1]


def wave(t, times=1, late=0):
    return math.sin(ROUND * times * t - late)


def stance(x, y, lean, squash, foot):
    """Moved, leant and squashed about the foot; what gets lower gets wider."""
    fx, fy = foot
    turn = f' rotate({n(lean, 1)})' if abs(lean) > .05 else ''
    return f'translate({n(fx + x, 1)} {n(fy + y, 1)}){turn} scale({n(1 + .8 * squash)} {n(1. - squash)}) translate({-fx} {-fy})'


def movie(name, count, loop, x=0, y=0, size=1, dx=0, dy=0, hold=1):
    """A clip of `count` frames, each shown `hold` times: a frame that is left out looks like the one before it."""
    looks = [None if i % hold and i < count - 1 else loop(i // hold * hold / count) for i in range(count)]
    return put(x, y, name, *(put(0, 0, i, put(dx, dy, 'pose', look, size=size), hidden=i > 1) for i, look in enumerate(looks, 1) if look))


# ---------------------------------------------------------------- Ruzu
def feeler(d, x, y, turn):
    """Its star is one drawing, turned."""
    body, group = figures.star(0, 0, 9.5, 5.2), figures.g
    stalk = line(d, figures.RO, 11.6) + line(d, 'url(#rz-body)', 6)
    tip = soft(body, figures.RO, 9.4) + path(body, 'url(#star-fill)', stroke='#FFC83C', stroke_width=3.8, stroke_linejoin='round')
    return group('feeler', stalk, group('tip', tip, line('M-4 -2.5L-1 -5.6', '#fff', 2.2), t=f'translate({n(x, 1)} {n(y, 1)}) rotate({n(turn, 0)})'))


def upright(bend):
    """The feeler, bent to the right by an angle."""
    a = math.radians(bend)
    tip = 70 + 20 * math.sin(a), 34 - 20 * math.cos(a)
    return feeler(f'M70 34Q{pair(70 + 11 * math.sin(a * .3), 34 - 11 * math.cos(a * .3))} {pair(*tip)}',
                  tip[0] + 3.4 * math.sin(a), tip[1] - 3.4 * math.cos(a), .8 * bend)


def ruzu_pose(x=0, y=0, lean=0, squash=0, arms=(0, 0), way=RAISED, top='', eyes='open', mouth='smile', look=(0, 0), shadow=30):
    """Ruzu in a box of 140 x 140; arms: how far each has come from hanging to `way`."""
    group, left, right = figures.g, *(between(a, b, round(k * 12) / 12) for a, b, k in zip(HANGING, way, arms))
    contour = solid(figures.BODY, figures.RO, figures.RO, 2.8)
    face = figures.cheeks() + figures.eyes(eyes, *look) + figures.mouth(mouth)
    body = group('contour', contour) + (top or upright(8)) + group('left', figures.limb('arm', left)) + group('right', figures.limb('arm', right))
    figure = group('figure', body, figures.rz_body(), group('face', face), t=stance(x, y, lean, squash, (70, 124)))
    return _plain(oval(70 + x, 135, shadow * (1 + y / 90), 5 * (1 + y / 90), SHADOW, opacity=.26) + figure)


def cheer(t):
    """Two hops, the second with a wink. 40 frames, 24 a second."""
    second, t = t >= .5, t % .5 * 2
    high = curve(t, (0, 0), (.2, 0), (.45, 1), (.72, 0), (1, 0))
    squash = curve(t, (0, 0), (.16, .13), (.27, -.09), (.45, -.02), (.66, -.06), (.76, .12), (.88, -.035), (1, 0))
    arm = curve(t, (0, .1), (.16, 0), (.4, 1), (.62, .95), (.82, .1), (1, .1))
    bend = curve(t, (0, 8), (.2, 2), (.34, 26), (.55, -6), (.74, -22), (.88, 16), (1, 8)) * (-1 if second else 1)
    flies = .22 < t < .74
    return ruzu_pose(0, -24 * high, (5 if second else -5) * high, squash, (arm, arm), top=upright(round(bend / 2) * 2),
                     eyes=('wink' if second else 'happy') if flies else 'open', mouth='laugh' if flies else 'open')


def champion(t):
    """Dances with a large star in his hand. 36 frames, 30 a second."""
    side, high = wave(t), (1 - math.cos(2 * ROUND * t)) / 2
    x, y, lean, squash = 4 * side, -15 * high, 7 * side, .1 * max(0, 1 - 3.4 * high) - .05 * high
    happy = high > .25
    art = ruzu_pose(x, y, lean, squash, (.55 + .45 * side, 1), HOLDING, upright(round(-11 * wave(t, 1, .9)) * 2),
                    'happy' if happy else 'open', 'laugh', (0 if happy else 2, 0))
    hand = compass(70 + x, 124 + y, lean)(math.degrees(math.atan2(-90 * (1 - squash), 63)), math.hypot(63, 90 * (1 - squash)))
    art += put(round(hand[0] - 28, 1), round(hand[1] - 34 - 9 * max(0, wave(t, 2, .7)), 1), 'prize', star(56), turn=(round(14 * side), 28, 28))
    return art + glints(t, (30, 4, 8), (176, 66, 8), (4, 36, 7), (170, 100, 6))


def glints(t, *places):
    """They light up one after the other."""
    sizes = [(x, y, round(r * wave(t + i / len(places)), 1)) for i, (x, y, r) in enumerate(places)]
    return ''.join(sparkle(*place) for place in sizes if place[2] > 1)


def droop(t):
    """Sighs, blinks, weeps. 48 frames, 24 a second; every other one will do."""
    breath, late = wave(t), wave(t, 1, 1)
    x, y = 112 + 3 * late, 30 + 2 * math.cos(ROUND * t - 1)
    top = feeler(f'M72 32C74 20 88 15 100 18C107 20 {pair(x, 24)} {pair(x, y)}', x + 2, y + 5, 30 + 8 * late)
    arms = 'M30 86C22 90 20 97 21 104', 'M110 86C118 90 120 97 119 104'
    art = ruzu_pose(0, 6, 0, .065 - .014 * breath, (1, 1), arms, top, 'blink' if .46 < t < .52 else 'sad', 'sad', (0, 4), 31)
    fall = (2 * t + .1) % 1
    tear = moved('M0 -8C4 -2 5 1 5 3.5A5 5 0 0 1 -5 3.5C-5 1 -4 -2 0 -8z', 35 - 2 * fall, 86 + 76 * max(0, fall - .33) ** 1.6, 0, .4 + .6 * min(1, 3 * fall))
    return art + (path(tear, '#D9F6FF', stroke='#2B8FB8', stroke_width=1.8) if fall < .92 else '')


# ---------------------------------------------------------------- the owl
def gloat(t, big=False):
    """He laughs and flaps, his hat jumps. 32 frames, 24 a second; 176 x 204."""
    laugh, jump = wave(t, 4), -5 * max(0, wave(t, 2, .5))
    flap = f'rotate({round(9 * wave(t, 2))} 38 112)'
    figure = figures.contour() + figures.wing_up('l', flap) + figures.wing_up('r', flap) + figures.obody() + figures.face_disc() + figures.oeyes('smug')
    figure += figures.tie(f'translate(0 {n(3 + .8 * laugh, 1)})') + figures.beak('laugh' if laugh > -.6 else 'open') + figures.brows(-7, -4)
    figure += figures.hat(f'translate(0 {n(jump - 3, 1)}) rotate({n(1.6 * jump - 10, 1)} 80 60)')
    figure = figures.g('figure', figure, t=stance(0, 0, 4 * wave(t), .022 * laugh, (80, 165)))
    art = figures.g('owl', figures.shadow(), figures.feet(), figure, t='translate(4 24)')
    return dressed(_plain(art), big) + glints(t, (16, 76, 8), (156, 70, 9), (146, 40, 6), (26, 44, 6))


if __name__ == '__main__':
    loops, art = (cheer, champion, droop, gloat), ''
    for row, loop in enumerate(loops):
        art += ''.join(put(4 + 190 * i, 44 + 210 * row - 40 * (loop is gloat), 'pose', loop(i / 8)) for i in range(8))
    save(sys.argv[1], 190 * 8, 210 * len(loops), rect(0, 0, 190 * 8, 210 * len(loops), 0, '#FDEBC6') + art, zoom=1, keep=['png'])
