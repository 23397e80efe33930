"""The roads of the map: how they wind from the bridge at the foot of a section to the one at its head, and where the levels lie on them."""
import functools

from land import *

# Between the bridges. Each is walked in four ways: as it is, mirrored, from its end, and both.
BENDS = dict(
    A='440,512 566,506 656,456 640,396 510,368 340,378 190,368 106,306 150,242 290,226 440,236 588,216 650,164 586,124 470,122 396,88',
    B='300,522 180,510 98,440 94,320 128,200 226,142 314,196 324,310 356,412 452,456 566,430 626,336 644,226 604,136 500,104 414,92',
    C='312,520 180,504 96,440 140,368 280,356 400,404 530,440 650,408 676,332 596,270 450,280 310,262 180,226 122,158 206,108 320,116 386,84',
    D='440,516 560,512 654,446 668,330 630,220 530,178 440,228 410,330 330,410 210,420 116,350 98,240 140,146 240,104 340,96',
    E='300,520 190,510 110,440 100,330 160,246 260,262 310,350 400,420 520,424 630,370 662,270 600,190 480,200 360,210 240,170 220,116 310,96',
    F='430,512 540,490 640,420 610,330 480,300 380,350 280,412 160,390 96,300 130,200 250,170 370,196 490,214 610,180 620,118 500,92 414,84',
    G='330,516 230,470 250,390 370,370 490,400 600,440 676,370 640,280 500,262 360,276 220,300 110,250 96,160 200,112 310,104',
)
ORDER = 'ADCBFEG'
FOOT, HEAD = [(380, 618), (380, 560)], [(380, 48), (380, -18)]


def bend(letter, way):
    points = FOOT + [tuple(map(int, pair.split(','))) for pair in BENDS[letter].split()] + HEAD
    if way in (1, 3):
        points = [(W - x, y) for x, y in points]
    if way in (2, 3):
        points = [(W - x, H - y) for x, y in reversed(points)]
    return points


def beside(centre):
    """What a level shows on the map: its button, the player's picture on its left, a friend's on its right."""
    x, y = centre
    return (x - 31, y - 30, x + 31, y + 38), (x - 74, y - 26, x - 32, y + 16), (x + 36, y - 20, x + 82, y + 26)


def meet(a, b):
    return a[0] < b[2] and b[0] < a[2] and a[1] < b[3] and b[1] < a[3]


def has_room(centres):
    """Whether every picture lies on the map and clear of the other buttons."""
    for i, centre in enumerate(centres):
        _, mine, friend = beside(centre)
        others = [beside(other)[0] for j, other in enumerate(centres) if j != i]
        if mine[0] < 0 or friend[2] > W or any(meet(picture, other) for picture in (mine, friend) for other in others):
            return False
    return True


def levels(line):
    length = along(line, [0])[1]
    return [(round(x), round(y)) for x, y in along(line, [140 + i * (length - 330) / 9 for i in range(10)])[0]]


@functools.cache
def ways(number):
    """In which way each section walks its bend, up to this one: as unlike the two sections before as it can be, and not as last time."""
    if number == 0:
        return [0]
    before = ways(number - 1)
    places = lambda n, way: levels(sample(catmull(bend(ORDER[n % len(ORDER)], way)), 6))
    below = [places(n, before[n]) for n in range(max(number - 2, 0), number)]
    unlike = lambda way: min(sum(math.dist(a, b) for a, b in zip(places(number, way), other)) for other in below)
    return before + [max(set(range(4)) - set(before[-7:-6]), key=unlike)]


def road(number):
    """The road of a section: its points, the same as a dense line, and the centres of its ten buttons."""
    dice = random.Random(number)
    plain = bend(ORDER[number % len(ORDER)], ways(number)[-1])
    while True:
        points = plain[:3] + [(x + dice.uniform(-13, 13), y + dice.uniform(-9, 9)) for x, y in plain[3:-3]] + plain[-3:]
        line = sample(catmull(points))
        centres = levels(line)
        if has_room(centres):
            return points, line, centres
