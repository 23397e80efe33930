"""The view behind the board: the same region, far away and out of focus. Calm, for the letters stand in front of it. It is drawn small."""
from landmarks import *
from regions import GROWTH

WIDE, HIGH, HORIZON = 480, 640, 196
SKIES = dict(  # from the top to the horizon
    meadow='#74CFE6 #BFEFE6 #FFF7D2', forest='#7CCFC0 #C4EBC8 #F4F7C8', lake='#63C6EA #B4E9F2 #F2FBEA', autumn='#F2B58A #FBDDA8 #FFF6D2',
    highland='#8DB4E0 #C6DDEE #F4F4EE', desert='#F5B78E #FCDDA6 #FFF5D6', snow='#9CCBEE #D2EBFA #FFF6F6', night='#141F52 #33478C #7E86C4',
    stars='#B98FE6 #EBB9EC #FFE6EE',
)  # fmt: skip


def blend(a, b, part):
    """From colour a towards b."""
    return '#' + ''.join(f'{round(int(a[i:i+2], 16) * (1 - part) + int(b[i:i+2], 16) * part):02X}' for i in (1, 3, 5))


def puffs(theme, region):
    """Colours of soft round shapes, from far to near."""
    haze = SKIES[region['land']].split()[1]
    far, near = blend(theme['f2'], haze, 0.62), blend(theme['f1'], haze, 0.16)
    return dict(
        far=far,
        farlight=blend(far, '#FFFFFF', 0.35),
        near=near,
        nearlight=blend(theme['f3'], haze, 0.1),
        white='#FFFFFF',
        glow=theme['sun'],
        deep=theme['sh'],
    )


def defs(theme, region):
    top, middle, low = SKIES[region['land']].split()
    ground = (
        blend(theme['g1'], low, 0.45),
        theme['g1'],
        theme['g0'],
        blend(theme['g2'], theme['g3'], 0.3),
        blend(theme['g3'], theme['sh'], 0.35),
    )
    straight = (
        lambda name, stops: f'<linearGradient id="{name}" x1="0" y1="0" x2="0" y2="1">'
        + ''.join(f'<stop offset="{at}" stop-color="{c}"/>' for at, c in stops)
        + '</linearGradient>\n'
    )
    text = straight('sky', ((0, top), (0.55, middle), (1, low))) + straight('view', zip((0, 0.12, 0.45, 0.8, 1), ground))
    for name, colour in puffs(theme, region).items():
        stops = (
            ((0, 0.9), (0.3, 0.55), (1, 0))
            if name == 'glow'
            else ((0, 1), (0.3, 0.8), (1, 0))
            if 'light' in name
            else ((0, 1), (0.6, 0.95), (0.82, 0.5), (1, 0))
        )
        text += (
            f'<radialGradient id="puff-{name}">'
            + ''.join(f'<stop offset="{at}" stop-color="{colour}" stop-opacity="{o}"/>' for at, o in stops)
            + '</radialGradient>\n'
        )
    return text


def puff(x, y, rx, colour, ry=None, o=None):
    return (
        f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(rx)}" ry="{n(ry or rx)}" fill="url(#puff-{colour})"'
        + (f' fill-opacity="{o}"' if o else '')
        + '/>'
    )


TREES = ('tree-far', 'tree-near')


def tree(theme, name):
    """A soft tree around 0, 0, for a radius of 10."""
    colour = name[5:]
    dark = ((0, 4, 8), (-7, 3, 6), (7, 2.6, 6), (-3.6, -4.2, 6.4), (4, -4, 6.2), (0, 0, 9.5))
    light = ((-3, -3, 7), (3.4, -5, 5.4), (-8, 1, 4.6))
    art = ''.join(puff(*place, colour) for place in dark) + ''.join(puff(*place, colour + 'light', o=0.6) for place in light)
    return f'<g id="{name}">\n' + art.replace('/>', '/>\n') + '</g>\n'


def grown(x, y, r, colour):
    return f'<use xlink:href="#tree-{colour}" transform="translate({n(x)} {n(y)}) scale({n2(r/10)})"/>'


def foreground(theme, region, dice):
    """What grows between the board and the powers: in groups at the sides, thin in the middle."""
    growth = {**GROWTH[region['land']], **region}
    use = lambda name, x, y, k: (y, f'<use xlink:href="#{name}" transform="translate({n(x)} {n(y)}) scale({n2(k)})"/>')
    things = []
    for x in range(20, WIDE, 44):
        things.append(use('tuft' + dice.choice('123'), x + dice.uniform(-14, 14), dice.uniform(526, 580), dice.uniform(0.9, 1.3)))
    for middle in (24, 92, 388, 456):
        x, y = middle + dice.uniform(-10, 10), dice.uniform(540, 556)
        if abs(middle - WIDE / 2) > 200 or dice.random() < 0.6:
            things.append(use(dice.choice(growth['low'].split()), x, y, dice.uniform(0.6, 0.8)))
        kind = dice.choice('123')
        for dx, dy in ((-22, 10), (20, 14), (31, 3)) if growth['flowers'] else ():
            things.append(use('blossom' + kind, x + dx, y + dy, dice.uniform(0.9, 1.25)))
    return puff(WIDE / 2, 535, 230, 'glow', 44, 0.4) + '<g opacity=".7">' + ''.join(art for _, art in sorted(things)) + '</g>'


def view(theme, region, number):
    dice = random.Random(number)
    land, haze = region['land'], SKIES[region['land']].split()[1]
    sun = dice.uniform(60, 420)
    s = f'<rect width="{WIDE}" height="{HORIZON+60}" fill="url(#sky)"/>' + puff(sun, 60, 210, 'glow')
    if land == 'night':
        s += (
            ''.join(
                f'<circle cx="{n(dice.uniform(0, WIDE))}" cy="{n(dice.uniform(4, 150))}" r="{n(dice.uniform(.8, 2))}" fill="#FFF6C8" fill-opacity=".85"/>'
                for _ in range(40)
            )
            + f'<circle cx="{n(sun)}" cy="52" r="21" fill="#FFF2B8"/>'
        )
    for _ in range(3):
        x, y, k = dice.uniform(20, 460), dice.uniform(60, 140), dice.uniform(0.7, 1.2)
        o = 0.2 if land == 'night' else 0.75
        s += ''.join(
            puff(x + dx * k, y + dy * k, rx * k, 'white', ry * k, o)
            for dx, dy, rx, ry in ((0, 0, 40, 17), (28, 4, 32, 13), (-28, 5, 32, 12))
        )
    for part, high in ((0.66, 46), (0.45, 26)):  # hills, paler the further away
        y, d = HORIZON + 12, f'M-10 {HORIZON+70}V{HORIZON-8}'
        for x in range(0, 520, 120):
            top = y - dice.uniform(high * 0.4, high * 1.3)
            d += f'Q{x+30} {n(top)} {x+60} {n(top)}T{x+120} {n(y-high*.3)}'
        s += P(d + f'V{HORIZON+70}Z', blend(theme['g2'], haze, part))
    marks = region['marks'].split()
    mark, _, size = marks[(number - 1) % len(marks)].partition(':')
    side = dice.choice((dice.uniform(126, 166), dice.uniform(314, 354)))  # phones see the middle 360
    s += f'<g opacity=".62"><use xlink:href="#{mark}" transform="translate({n(side)} {HORIZON+16}) scale({n2(float(size or 1)*.82)})"/></g>'
    x = -10
    while x < 490:
        r = dice.uniform(15, 27)
        if abs(x - side) > 58:
            s += grown(x, HORIZON + 10 - r * 0.4, r, 'far')
        x += r * 1.35
    s += P(f'M0 {HORIZON+12}Q{n(dice.uniform(80, 200))} {n(HORIZON-6)} 240 {HORIZON+6}T480 {HORIZON+4}V{HIGH}H0Z', 'url(#view)') + puff(
        sun, HORIZON + 110, 260, 'glow', 70, 0.55
    )
    for x, y, r in ((dice.uniform(0, 50), 236, 34), (dice.uniform(430, 480), 240, 38)):
        s += puff(x + 8, y + r * 0.9, r * 1.3, 'deep', r * 0.3, 0.3) + grown(x, y, r, 'near')
    s += foreground(theme, region, dice)
    for x, y, r in (
        (dice.uniform(-6, 40), 628, 44),
        (dice.uniform(440, 486), 622, 50),
        (dice.uniform(60, 120), 650, 34),
        (dice.uniform(370, 420), 652, 36),
    ):
        s += grown(x, y, r, 'near')
    return s


def holiday(theme, region):
    """Sunbeams, and balloons that have risen early."""
    beams = ''.join(
        f'M240 90L{n(240+700*math.cos(a-.07))} {n(90+700*math.sin(a-.07))}L{n(240+700*math.cos(a+.07))} {n(90+700*math.sin(a+.07))}Z'
        for a in [i * math.pi / 11 for i in range(22)]
    )
    s = view(theme, region, 2) + P(beams, '#FFFFFF', ' fill-opacity=".13"')
    for x, y, k in ((96, 158, 0.5), (206, 112, 0.26)):
        s += f'<g opacity=".75"><use xlink:href="#airballoon" transform="translate({x} {y}) scale({k})"/></g>'
    return s
