"""What only some regions have: their homes, landmarks, trees and small things. Like every prop, each stands on its foot at 0, 0."""
from props import *

MIXED = {}  # gradients between colours that are no region's, by their id


def mix(*colours, along=(0.2, 0, 0.75, 1)):
    """A fill that runs through the colours."""
    name = 'mix-' + '-'.join(colour.strip('#') for colour in colours) + ('' if along[0] == 0.2 else '-' + ''.join(f'{k:g}' for k in along))
    stops = ''.join(f'<stop offset="{n2(i / (len(colours) - 1))}" stop-color="{c}"/>' for i, c in enumerate(colours))
    x1, y1, x2, y2 = along
    MIXED[name] = f'<linearGradient id="{name}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}">{stops}</linearGradient>\n'
    return f'url(#{name})'


class Painted:
    """A region's theme with some colours changed: the same house with another roof, the same tree in blossom."""

    SHADES = {
        'leaf': 'f3 f2 f1', 'leaf-lit': 'f4 f3', 'leaf2': 'h3 h2 h1', 'leaf2-lit': 'h4 h3', 'pine': 'k3 k2 k1', 'rock': 'r3 r2 r1',
        'wood': 't2 t1 t0', 'roof': 'roof2 roof1 roof0', 'wall': 'wall1 wall0',
    }  # fmt: skip

    def __init__(self, theme, **colours):
        self.theme, self.colours = theme, colours

    def __getitem__(self, key):
        return self.colours.get(key) or self.theme[key]

    def u(self, key):
        shades = self.SHADES.get(key, '').split()
        return mix(*(self[s] for s in shades)) if any(s in self.colours for s in shades) else self.theme.u(key)


def rim(d, dark, fill, dx=1, dy=1.8):
    """A shape with its dark rim at the bottom right."""
    return P(d, dark, f' transform="translate({dx} {dy})"') + P(d, fill)


def ball(x, y, r, dark, fill, ry=None):
    ry = ry or r
    s = f'<ellipse cx="{n(x)}" cy="{n(y)}" rx="{n(r)}" ry="{n(ry)}" fill="{dark}"/>'
    return s + f'<ellipse cx="{n(x-r*.07)}" cy="{n(y-ry*.08)}" rx="{n(r*.92)}" ry="{n(ry*.92)}" fill="{fill}"/>'


def shine(x, y, r, o=0.75):
    return S(f'M{n(x-r)} {n(y+r*.5)}Q{n(x-r*.8)} {n(y-r*.6)} {n(x+r*.2)} {n(y-r)}', '#fff', max(r * 0.4, 1.4), o)


def block(a, c, b, h, left, right, dy=0):
    """Two walls of a house: corners on the ground from left to right."""
    up = lambda p: (p[0], p[1] - h - dy)
    at = lambda p: (p[0], p[1] - dy)
    return poly([at(a), up(a), up(c), at(c)], left) + poly([at(c), up(c), up(b), at(b)], right)


def hip(a, c, b, top, light, dark, out=4, lip=None):
    """A roof that ends in a point."""
    a, b, c = (a[0] - out, a[1] + 1), (b[0] + out, b[1] + 1), (c[0], c[1] + out * 0.7)
    s = poly([a, (c[0], c[1] + 3), b, (b[0], b[1] - 3), top, (a[0], a[1] - 3)], lip or dark)
    return s + poly([a, c, top], light) + poly([c, b, top], dark)


def window(x, y, w=6, h=10, slope=0, lit=WIN, frame='#6E4A36'):
    """Slope: how much its right side lies lower."""
    q = lambda i: [(x + i, y + i), (x + w - i, y + slope + i), (x + w - i, y + slope + h - i), (x + i, y + h - i)]
    return poly(q(0), frame) + poly(q(1.5), lit)


def door(x, y, w=12, h=20, frame='#6E4A36', fill='#C98E58', slope=0.18):
    d = lambda i: f'M{n(x+i)} {n(y)}V{n(y-h+w*.35+i)}Q{n(x+w/2)} {n(y-h-w*.25+i*1.4)} {n(x+w-i)} {n(y-h+w*.35+i+w*slope)}V{n(y+w*slope)}Z'
    return P(d(0), frame) + P(d(1.7), fill) + f'<circle cx="{n(x+w*.72)}" cy="{n(y-h*.36)}" r="1.2" fill="{frame}"/>'


def flag(x, y, colour, h=14, pole='#6E4A36'):
    return S(f'M{x} {y}V{y-h}', pole, 2.2) + P(f'M{x+1} {y-h}Q{x+7} {y-h-2} {x+14} {y-h+3.4}Q{x+7} {y-h+5} {x+1} {y-h+8.4}Z', colour)


def stripes(a, b, c, d, k, colours):
    """A four-cornered cloth in k stripes from the edge a-d to the edge b-c."""
    at = lambda p, q, t: (p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t)
    return ''.join(
        poly([at(a, b, i / k), at(a, b, (i + 1) / k), at(d, c, (i + 1) / k), at(d, c, i / k)], colours[i % len(colours)]) for i in range(k)
    )


# ---------------------------------------------------------------- trees


def maple(T):
    return oak(Painted(T, f0='#8E2A2A', f1='#C9413A', f2='#EC6A4A', f3='#FF9A66', f4='#FFCB94'))


def golden(T):
    return oak(Painted(T, f0='#A86A10', f1='#E0981C', f2='#FFC23A', f3='#FFDC6E', f4='#FFF2AE'))


def lilac(T):
    return oak(Painted(T, f0='#6A3FA0', f1='#9A6BD0', f2='#C39AF0', f3='#DDC0FC', f4='#F4E8FF'))


def cherry(T):
    return oak(Painted(T, f0='#B0447E', f1='#E56AA0', f2='#FF9CC0', f3='#FFC9DA', f4='#FFF0F4'))


def birch(T):
    s = (
        sh(T, 26, 8)
        + P('M-6 0C-4 -14 -4 -34 -3 -62H4C4 -34 4 -14 7 0Q0 4 -6 0Z', '#F4F1EC')
        + P('M2 2C2 -20 1 -40 1 -62H4C4 -34 4 -14 7 0Q5 2 2 2Z', '#CFC8CE')
    )
    s += S('M-4 -10H-1M1 -19H4M-3.4 -27H0M0 -36H3', '#6A6272', 2)
    for x, y, r in ((0, -84, 19), (-15, -64, 16), (15, -60, 16), (0, -52, 15)):
        s += ball(x, y, r, T['f1'], T.u('leaf'), r * 0.82)
    return s + P(scallop([(-24, -66), (-18, -78), (-8, -96), (4, -94), (2, -80), (-8, -68)]), T.u('leaf-lit'), ' opacity=".75"')


def bamboo(T):
    s = sh(T, 24, 7)
    for x, h, k in ((-12, 78, -0.05), (0, 98, 0.02), (12, 84, 0.07)):
        top = x + h * k
        s += S(f'M{x} 0L{n(top)} {-h}', T['f1'], 6.4) + S(f'M{n(x-.8)} 0L{n(top-.8)} {-h}', T['f3'], 3.6)
        s += S(''.join(f'M{n(x+i*h*k/5-3)} {n(-i*h/5)}h6' for i in range(1, 5)), T['f0'], 1.8)
        for i, (dx, a) in enumerate(((-1, -36), (1, 32), (-1, -8), (1, 4))):
            y = -h * (0.98 - i * 0.11)
            s += f'<path transform="translate({n(x-y*k)} {n(y)}) rotate({a})" d="M0 0Q{dx*10} -8 {dx*24} 0Q{dx*10} 5 0 0Z" fill="{T["f2"] if i % 2 else T["f3"]}"/>'
    return s


def umbrellatree(T):
    s = sh(T, 42, 11) + P('M-6 0C-3 -20 -3 -40 -2 -58H4C4 -40 4 -20 8 0Q0 5 -6 0Z', T.u('wood'))
    d = 'M-46 -50C-40 -82 -20 -92 0 -92C20 -92 40 -82 46 -50Q38 -58 30 -50Q23 -60 15 -50Q8 -60 0 -50Q-8 -60 -15 -50Q-23 -60 -30 -50Q-38 -58 -46 -50Z'
    s += P(d, T['f0'], ' transform="translate(0 3)"') + P(d, T.u('leaf'))
    s += P('M-15 -50C-12 -72 -6 -86 0 -92C6 -86 12 -72 15 -50Q8 -60 0 -50Q-8 -60 -15 -50Z', T['f3'], ' opacity=".8"')
    s += P('M-44 -53C-37 -78 -20 -89 -3 -91C-18 -82 -28 -68 -30 -52Q-38 -58 -44 -53Z', T['f4'], ' opacity=".7"') + S(
        'M0 -92V-99', T['t0'], 3.4
    )
    return s


def sunflower(T):
    s = sh(T, 14, 5, 3, 0)
    for x, y, r in ((-11, -34, 8), (10, -42, 9.5), (0, -24, 7)):
        s += S(f'M{n(x*.3)} 1Q{n(x*.9)} {n(y*.5)} {x} {y}', T['f1'], 2.8)
        petals = ''.join(
            f'<ellipse cx="0" cy="{n(-r*.95)}" rx="{n(r*.34)}" ry="{n(r*.55)}" transform="rotate({a})"/>' for a in range(0, 360, 36)
        )
        s += f'<g transform="translate({x} {y})"><g fill="#FFC423">{petals}</g><circle r="{n(r*.6)}" fill="#7A4420"/><circle cx="-1" cy="-1" r="{n(r*.4)}" fill="#A5652E"/></g>'
    return s + P('M-2 -4Q-14 -16 -18 -8Q-12 0 -2 -2ZM2 -8Q13 -20 18 -11Q12 -3 2 -5Z', T['f2'])


def coral(T):
    s = sh(T, 18, 6, 4, 0)
    for d, c, w in (
        ('M0 0V-22M0 -10Q-12 -14 -13 -28M0 -14Q11 -18 12 -32M-10 -19Q-18 -22 -19 -30', '#D84A78', 8),
        ('M-1 0V-22M-1 -10Q-13 -14 -14 -28M-1 -14Q10 -18 11 -32M-11 -19Q-19 -22 -20 -30', '#FF8FAE', 5),
    ):
        s += S(d, c, w)
    return s


def giftpine(T):
    """A pine in its best clothes."""
    s = pine(T)
    for x, y, c in (
        (-12, -22, '#FF6B5E'),
        (8, -18, '#FFD24A'),
        (-4, -34, '#7FD8F5'),
        (12, -38, '#FF9CC0'),
        (-9, -50, '#FFD24A'),
        (5, -56, '#FF6B5E'),
        (0, -72, '#7FD8F5'),
    ):
        s += f'<circle cx="{x}" cy="{y}" r="3.2" fill="{c}"/><circle cx="{x-1}" cy="{y-1}" r="1" fill="#fff"/>'
    return s + f'<path d="{star(0,-97,7.5,4,-90)}" fill="#FFE27A" stroke="#F0A21C" stroke-width="2.4" stroke-linejoin="round"/>'


# ---------------------------------------------------------------- homes


def bluehouse(T):
    return cottage(Painted(T, roof0='#1F6FA8', roof1='#3FA3DC', roof2='#9AD8F7'))


def pinkhouse(T):
    return cottage(Painted(T, roof0='#B23A6C', roof1='#E56A98', roof2='#FFB3CD'))


def greenhouse(T):
    return cottage(Painted(T, roof0='#2E7A4E', roof1='#55AE6C', roof2='#A5E09A'))


def cabin(T):
    s = cottage(Painted(T, wall0='#A8703F', wall1='#D6A265', roof0='#2E6B4A', roof1='#4E9A62', roof2='#93CF8A', t1='#7A4A30'))
    return s + S(
        'M-11 -9L0 -6.6M-11 -16L0 -13.8M-11 -24L0 -22M-38 -30L-28 -28M-38 -23L-29 -21M-38 -15L-29 -13.4M24 -14L28 -14.6M41 -11L44 -11.6M41 -18L44 -18.6',
        '#7A4A30',
        1.7,
        0.8,
    )


def burrow(T):
    """A home under the grass, with a round door."""
    d = 'M-50 2C-52 -26 -32 -52 0 -54C32 -52 54 -26 52 2Q0 14 -50 2Z'
    s = sh(T, 58, 15, 14, 0) + P(d, T['f0'], ' transform="translate(0 3.5)"') + P(d, mix(T['f3'], T['f2'], T['f1']))
    s += P('M-46 -12C-40 -36 -20 -49 0 -51C-8 -40 -22 -28 -27 -12Z', T['f4'], ' opacity=".6"')
    s += f'<rect x="16" y="-68" width="12" height="22" rx="2" fill="{T["r1"]}"/><rect x="14" y="-71" width="16" height="6" rx="2.4" fill="{T["r2"]}"/>'
    s += '<circle cx="-2" cy="-14" r="21.5" fill="#6E4A36"/><circle cx="-2" cy="-14" r="17.5" fill="#E7683C"/>'
    s += (
        S('M-2 -31V3M-10 -29V1M6 -29V1', '#B3431F', 1.7, 0.7)
        + '<circle cx="8" cy="-13" r="2" fill="#FFE38A"/>'
        + S('M-17 -20Q-14 -27 -7 -29', '#FFC09A', 2.4, 0.9)
    )
    s += '<circle cx="33" cy="-18" r="8" fill="#6E4A36"/><circle cx="33" cy="-18" r="5.4" fill="#FFE38A"/>' + S(
        'M33 -24V-12M27 -18H39', '#6E4A36', 1.6
    )
    for x, y in ((-40, -2), (22, 6), (44, 0)):
        s += flower(T, x, y, 2.8, 'a2') + flower(T, x - 7, y + 3, 2.3)
    return s


def chalet(T):
    s = cottage(Painted(T, wall0='#B98455', wall1='#F3DDB4', roof0='#6B4A86', roof1='#9A7BBE', roof2='#D2BFEA'))
    return s + f'<circle cx="-33" cy="-20" r="2.2" fill="{T["a2"]}"/><circle cx="18" cy="-7" r="2" fill="{T["a2"]}"/>'


def townhouse(T):
    """Three narrow houses, every window lit."""
    s = sh(T, 56, 14, 14, 0)
    for x, h, wall, side, roof, dark in (
        (-44, 62, '#C7B3EE', '#8F78C2', '#E87E9C', '#A84468'),
        (-14, 80, '#F5DFB8', '#BFA078', '#6FA8E0', '#3A68A8'),
        (17, 58, '#BFE3D4', '#7FAE9E', '#F2A65A', '#B5652A'),
    ):
        a, c, b = (x, 0), (x + 20, 4), (x + 31, -1)
        s += block(a, c, b, h, wall, side)
        s += poly([(x - 2, -h + 2), (x + 9, -h - 20), (x + 22, -h + 6)], roof) + poly(
            [(x + 9, -h - 20), (x + 23, -h - 25), (x + 33, -h), (x + 22, -h + 6)], dark
        )
        for i in range(int((h - 22) / 15)):
            s += (
                window(x + 3, -h + 9 + i * 15, 6, 9, 1)
                + window(x + 12, -h + 11 + i * 15, 6, 9, 1)
                + window(x + 23, -h + 11 + i * 15, 5, 8, -1)
            )
        s += door(x + 6, 1, 8, 14)
    return s


def beachhut(T):
    s = sh(T, 36, 10, 10, 0) + S('M-22 2V-8M20 0V-8M0 6V-6', T['t0'], 4)
    a, c, b = (-26, -6), (4, 0), (28, -8)
    s += block(a, c, b, 32, '#FFF8EC', '#BFD9E2') + stripes((-26, -38), (4, -32), (4, 0), (-26, -6), 6, ('#5CC0E4', '#FFF8EC'))
    s += poly([(-30, -34), (-12, -62), (8, -28), (4, -26), (-12, -54), (-27, -31)], '#D9576E') + poly(
        [(-12, -64), (14, -70), (33, -38), (7, -28)], mix('#FF9AA6', '#E56478')
    )
    return s + door(-17, -4, 12, 21, '#2D6F94', '#FFE9A8')


def igloohotel(T):
    return f'<g transform="translate(-34 -8) scale(.7)">{igloo(T)}</g><g transform="translate(34 -6) scale(.75)">{igloo(T)}</g><g transform="translate(0 6)">{igloo(T)}</g>'


def stall(T):
    """A market stall under a striped roof."""
    s = sh(T, 40, 11, 9, 0) + S('M-28 0V-46M28 0V-46', T['t0'], 4)
    s += (
        poly([(-32, -20), (32, -20), (30, 3), (-30, 3)], T['t0'])
        + poly([(-32, -22), (32, -22), (30, -1), (-30, -1)], T.u('wood'))
        + f'<rect x="-34" y="-25" width="68" height="6" rx="3" fill="{T["t2"]}"/>'
    )
    for x, c in ((-24, '#FF7A5C'), (-15, '#FFC23A'), (-6, '#8FD14A'), (3, '#FF7A5C'), (12, '#B57BE8'), (21, '#FFC23A')):
        s += ball(x, -28, 5, '#7A4A30', c)
    s += stripes((-30, -62), (30, -62), (38, -42), (-38, -42), 8, ('#F2636B', '#FFF8EC'))
    for i in range(8):
        s += f'<ellipse cx="{n(-33.2+i*9.5)}" cy="-42" rx="4.8" ry="5" fill="{("#D44552","#E9DCCB")[i%2]}"/>'
    return s + S('M-30 -61H30', '#fff', 2, 0.6)


def redstall(T):
    s = stall(T)
    return s + lanterns(-34, 34, -40)


def lanterns(x0, x1, y, k=5):
    """A string of paper lanterns."""
    s = S(f'M{x0} {y}Q{n((x0+x1)/2)} {y+14} {x1} {y}', '#5B4A78', 1.4)
    for i in range(k):
        t = (i + 0.5) / k
        x, yy = x0 + (x1 - x0) * t, y + 28 * t * (1 - t) + 5
        s += f'<circle cx="{n(x)}" cy="{n(yy)}" r="9" fill="url(#lampglow)"/>' + ball(
            x, yy, 4, '#C7502E', ('#FF9A4A', '#FFD24A', '#FF7F8E')[i % 3], 4.6
        )
    return s


# ---------------------------------------------------------------- landmarks


def balloon(T, tied=True):
    """A hot-air balloon, tied to the ground or on its way."""
    s = sh(T, 24, 7, 10, 1) + S('M-6 -14Q-16 -4 -20 1M6 -14Q15 -4 19 1', T['t1'], 1.4) if tied else ''
    d = 'M0 -138C30 -138 44 -116 44 -94C44 -70 20 -54 10 -40H-10C-20 -54 -44 -70 -44 -94C-44 -116 -30 -138 0 -138Z'
    s += P(d, '#B23A50', ' transform="translate(1 2)"') + P(d, mix('#FF9A7A', '#F2556A'))
    s += P('M0 -138C14 -138 20 -116 20 -94C20 -70 9 -54 5 -40H-5C-9 -54 -20 -70 -20 -94C-20 -116 -14 -138 0 -138Z', '#FFF3D6') + P(
        'M0 -138C6 -138 8 -116 8 -94C8 -70 4 -54 2 -40H-2C-4 -54 -8 -70 -8 -94C-8 -116 -6 -138 0 -138Z', '#FFC23A'
    )
    s += P('M-36 -104C-34 -120 -22 -132 -8 -135C-18 -126 -26 -114 -27 -100Z', '#fff', ' opacity=".55"') + P(
        'M44 -94C44 -70 20 -54 10 -40H5C14 -56 34 -72 38 -98C40 -110 38 -116 34 -124C41 -116 44 -105 44 -94Z', '#8A2A48', ' opacity=".3"'
    )
    s += (
        S('M-9 -40L-8 -24M9 -40L8 -24', T['t0'], 1.6)
        + rim('M-11 -26H11L9 -9Q0 -6 -9 -9Z', T['t0'], T.u('wood'))
        + S('M-10 -20H10M-9 -14H9', T['t0'], 1.3, 0.6)
    )
    return s


def airballoon(T):
    return balloon(T, False)


def carousel(T):
    s = sh(T, 52, 15, 12, 0) + P('M-46 -4Q0 14 46 -4V-12H-46Z', '#A8506E') + f'<ellipse cy="-11" rx="46" ry="12" fill="#F7C9D6"/>'
    for x, y, c in ((-30, -12, '#FFF'), (-2, -6, '#FFD98A'), (28, -11, '#CDE8FA')):
        s += S(f'M{x} {y}V-56', '#E0A22C', 2.2)
        s += (
            f'<g transform="translate({x} {y-14})">'
            + S('M-5 8V3M6 8V3', '#8A6A7A', 2)
            + P('M-9 -1Q-4 -6 4 -4L8 -13Q14 -12 13 -6L9 4Q0 8 -7 5Q-11 3 -9 -1Z', '#8A6A7A', ' transform="translate(.7 1)"')
            + P('M-9 -1Q-4 -6 4 -4L8 -13Q14 -12 13 -6L9 4Q0 8 -7 5Q-11 3 -9 -1Z', c)
            + '</g>'
        )
    s += f'<rect x="-6" y="-56" width="12" height="44" fill="{mix("#FFF3D6","#E0B98A",along=(0,0,1,0))}"/>'
    top, pts = (0, -94), [(-52, -56), (-32, -48), (-11, -44), (11, -44), (32, -48), (52, -56)]
    for i, c in enumerate(('#F2636B', '#FFF8EC', '#F2636B', '#FFF0DA', '#D44552')):
        s += poly([top, pts[i], pts[i + 1]], c)
    for i, (x, y) in enumerate(pts[:-1]):
        x2, y2 = pts[i + 1]
        s += f'<path d="M{x} {y}Q{n((x+x2)/2)} {n((y+y2)/2+13)} {x2} {y2}Z" fill="{("#C23A4A","#E9D8C4")[i%2]}"/>'
    return s + flag(0, -93, '#FFC23A')


def ferriswheel(T):
    s = sh(T, 44, 12, 12, 0) + S('M-26 0L0 -72L28 0M0 -72V2', '#7A5AA8', 5.6) + S('M-26 -1L-1 -73L27 -1', '#C6A8EA', 2.4)
    s += f'<circle cy="-74" r="52" fill="none" stroke="#8A5AB0" stroke-width="6"/><circle cy="-74.6" r="52" fill="none" stroke="#FFC9E0" stroke-width="3"/><circle cy="-74" r="36" fill="none" stroke="#D9B8F0" stroke-width="2"/>'
    s += S(
        ''.join(f'M0 -74L{n(52*math.cos(a))} {n(-74+52*math.sin(a))}' for a in [math.radians(q) for q in range(0, 360, 45)]), '#D9B8F0', 2
    )
    for i, a in enumerate([math.radians(q + 22) for q in range(0, 360, 45)]):
        x, y = 52 * math.cos(a), -74 + 52 * math.sin(a)
        c, d = (('#FF7F8E', '#C7435A'), ('#FFC23A', '#C98214'), ('#6FD3E8', '#2C8FB0'), ('#A5DC6A', '#5E9A2E'))[i % 4]
        s += (
            f'<g transform="translate({n(x)} {n(y)})">'
            + P('M-8 2H8L6 11Q0 13 -6 11Z', d)
            + P('M-8 1H7L5 9Q-1 11 -6 9Z', c)
            + S('M-8 1Q0 -9 8 1', d, 2)
            + '</g>'
        )
    return (
        s
        + f'<circle cy="-74" r="8" fill="#A8560A"/><path d="{star(0,-74,7,3.6,-90)}" fill="#FFE27A" stroke="#FFC23A" stroke-width="2" stroke-linejoin="round"/>'
    )


def beehive(T):
    s = sh(T, 26, 8, 7, 0) + S('M-12 2V-8M12 2V-8', T['t0'], 4) + f'<rect x="-20" y="-13" width="40" height="6" rx="3" fill="{T["t1"]}"/>'
    for y, w in ((-18, 20), (-27, 21), (-36, 18), (-44, 13), (-51, 7)):
        s += f'<rect x="{-w}" y="{y-5}" width="{2*w}" height="11" rx="5.5" fill="#C8821A"/><rect x="{-w}" y="{y-5.5}" width="{n(2*w-2)}" height="9" rx="4.5" fill="{mix("#FFE48A","#F7B733",along=(0,0,1,0))}"/>'
    s += '<ellipse cx="-2" cy="-22" rx="5" ry="6" fill="#6E3F12"/>'
    for x, y in ((-26, -40), (24, -52), (28, -26)):
        s += (
            f'<g transform="translate({x} {y})"><ellipse cx="-1" cy="-3.5" rx="3.4" ry="2.4" fill="#fff" opacity=".9"/><ellipse rx="4" ry="3" fill="#FFC423"/>'
            + S('M-.8 -2.4V2.4M1.6 -2V2', '#5A3414', 1.3)
            + '</g>'
        )
    return s


def butterfly(T):
    """A statue that looks about to fly."""
    s = sh(T, 26, 8, 8, 0) + P('M-16 2L-12 -14H12L16 2Q0 9 -16 2Z', T['r0']) + P('M-15 0L-12 -15H8L10 2Q-4 5 -15 0Z', T.u('rock'))
    for k, a, b in ((-1, '#FFB0CF', '#E0558C'), (1, '#FF9CC0', '#C23A78')):
        s += (
            f'<g transform="translate(0 -46) scale({k} 1)">'
            + P('M2 -2C8 -34 40 -42 46 -26C50 -8 26 4 2 4Z', b)
            + P('M3 -3C9 -31 38 -39 43 -26C46 -10 25 1 3 2Z', a)
            + P('M2 2C20 2 34 12 30 24C24 34 8 24 2 8Z', b)
            + P('M3 3C19 3 31 12 27 22C22 30 9 22 3 8Z', mix('#FFE38A', '#FFB347'))
            + '<circle cx="31" cy="-22" r="6" fill="#FFF3D6"/><circle cx="18" cy="13" r="4" fill="#fff"/></g>'
        )
    return (
        s
        + '<ellipse cy="-42" rx="4" ry="17" fill="#6A3A7A"/><ellipse cx="-1" cy="-44" rx="2" ry="13" fill="#A874B8"/>'
        + S('M-1 -58Q-6 -68 -12 -69M1 -58Q6 -68 12 -69', '#6A3A7A', 2)
    )


def teapot(T):
    s = (
        sh(T, 46, 13, 12, 0)
        + S('M34 -52Q62 -52 56 -30Q50 -12 30 -16', '#2D7FA8', 10)
        + S('M34 -53Q60 -53 54.5 -31Q49 -14 30 -18', '#8FD8F0', 5)
    )
    s += P('M-32 -22Q-48 -28 -50 -52L-62 -56Q-56 -62 -44 -60Q-38 -44 -30 -42Z', '#2D7FA8') + P(
        'M-32 -26Q-46 -32 -47 -55L-56 -57Q-52 -60 -45 -59Q-39 -44 -31 -41Z', '#6FC6E8'
    )
    s += (
        ball(0, -28, 38, '#2D7FA8', mix('#BFEFFC', '#5CBBE2'), 32)
        + '<ellipse cy="-58" rx="19" ry="5" fill="#2D7FA8"/><ellipse cy="-60" rx="18" ry="5" fill="#A9E4F6"/>'
        + ball(0, -68, 5.6, '#C77A12', '#FFD24A')
    )
    for x, y, r in ((-14, -28, 5), (10, -36, 6), (4, -14, 4.4), (24, -22, 4)):
        s += flower(T, x, y, r, 'a1')
    return s + S('M-28 -36Q-24 -50 -12 -54', '#fff', 5, 0.8)


def picnic(T):
    """A cloth, a basket, something sweet."""
    s = poly([(-44, -2), (6, -16), (46, -2), (-4, 15)], '#C9404E', ' transform="translate(0 2)"') + poly(
        [(-44, -2), (6, -16), (46, -2), (-4, 15)], '#FFF8EC'
    )
    at = lambda u, v: (-44 + 50 * u + 40 * v, -2 - 14 * u + 17 * v)
    for i in range(5):
        for j in range(5):
            if (i + j) % 2:
                s += poly([at(i / 5, j / 5), at(i / 5 + 0.2, j / 5), at(i / 5 + 0.2, j / 5 + 0.2), at(i / 5, j / 5 + 0.2)], '#F2636B')
    s += (
        S('M-17 -12Q-4 -34 10 -12', T['t0'], 4)
        + rim('M-20 -14H12L9 1Q-4 5 -17 1Z', T['t0'], T.u('wood'))
        + S('M-18 -9H11M-17 -4H10M-10 -13V2M-2 -13V3M6 -13V2', T['t0'], 1.2, 0.5)
    )
    return s + ball(24, -5, 6, '#B3341F', '#FF6F52') + ball(33, -3, 5, '#5E8A1E', '#A9D94E')


def easel(T):
    s = sh(T, 38, 10, 8, 2) + S('M0 -84L-26 3M0 -84L28 2M2 -70L10 -4', T['t0'], 5.4) + S('M-1 -84L-27 2M-1 -84L27 1', T['t2'], 2.4)
    s += '<rect x="-36" y="-76" width="72" height="52" rx="3" fill="#8A5A34"/><rect x="-33.5" y="-74" width="67" height="47" rx="2" fill="#FFFDF4"/><rect x="-31" y="-71.5" width="62" height="42" fill="#A6E0F2"/>'
    s += (
        P('M-31 -46Q-10 -60 8 -48Q20 -56 31 -50V-29.5H-31Z', '#8FD14A')
        + P('M-31 -38Q0 -48 31 -36V-29.5H-31Z', '#FFC23A')
        + '<circle cx="18" cy="-62" r="5.4" fill="#FFE27A"/>'
        + S('M-18 -40V-50', '#8A5A34', 2.4)
        + ball(-18, -54, 6, '#2C7A48', '#5DB85C')
    )
    return (
        s
        + f'<rect x="-30" y="-25" width="60" height="5" rx="2.5" fill="{T["t1"]}"/>'
        + S('M-22 -26L-20 -34M-10 -26L-9 -33M6 -26L8 -35', '#F2636B', 2.6)
    )


def glasshouse(T):
    s = sh(T, 54, 14, 14, 0)
    a, c, b = (-44, -4), (6, 5), (48, -6)
    s += block(a, c, b, 34, '#CFF3EE', '#8FCFCF')
    for x, y, r in ((-34, -12, 8), (-20, -10, 10), (-6, -8, 9), (20, -10, 9), (35, -14, 8)):
        s += ball(x, y - 3, r, T['f1'], T['f2']) + flower(T, x - 2, y - 6, 2.6, 'a2')
    s += poly([(-48, -36), (-22, -62), (28, -68), (52, -40), (6, -28)], '#E9FFFB') + poly(
        [(-22, -62), (28, -68), (52, -40), (6, -28)], '#A5E0DE'
    )
    s += S(
        'M-44 -4V-38M-27 -1V-34M-10 2V-31M6 5V-28M20 2V-31M34 -2V-35M48 -6V-39M-48 -36L-22 -62M-22 -62L28 -68M6 -28L-22 -62M20 -31L-6 -64M36 -35L11 -66M52 -40L28 -68M-48 -36L6 -28L52 -40',
        '#FFFFFF',
        2.4,
    ) + S('M-44 -3L6 6L48 -5', '#5C9A98', 3.4)
    return s + door(-20, 0, 13, 26, '#5C9A98', '#E9FFFB')


def peak(T):
    """A small mountain with a flag on top."""
    s = (
        sh(T, 74, 18, 18, 0)
        + P('M-70 2L-34 -52L-22 -42L4 -104L28 -52L40 -62L74 -2Q0 20 -70 2Z', T['r1'])
        + P('M-70 2L-34 -52L-22 -42L4 -104L2 -40L-14 12Q-46 10 -70 2Z', T.u('rock'))
    )
    s += P('M4 -104L28 -52L40 -62L74 -2Q40 12 14 13L6 -36Z', T['r0'], ' opacity=".45"')
    s += (
        P('M4 -104L-12 -66L-4 -72L2 -62L9 -72L17 -62L22 -66Z', '#FFFFFF')
        + P('M-34 -52L-44 -37L-36 -40L-30 -34L-25 -41Z', '#FFFFFF')
        + S('M-40 -10L-30 -26M-18 -6L-10 -30M26 -14L20 -34M46 -8L40 -26', T['r0'], 2.6, 0.5)
    )
    return s + flag(4, -103, '#F2636B', 18)


def rockarch(T):
    s = sh(T, 62, 15, 16, 0) + P(
        'M-56 2C-58 -30 -52 -62 -30 -74C0 -88 40 -80 52 -54C60 -34 58 -14 60 0Q44 10 32 3C34 -18 30 -38 12 -42C-8 -46 -22 -30 -22 3Q-40 10 -56 2Z',
        T['r0'],
    )
    s += P(
        'M-55 -1C-56 -32 -50 -60 -29 -72C-2 -84 30 -78 44 -58C50 -40 50 -16 50 2Q40 6 33 1C35 -20 31 -41 12 -45C-10 -49 -25 -32 -25 1Q-40 6 -55 -1Z',
        T.u('rock'),
    )
    return (
        s
        + S('M-50 -22Q-40 -26 -28 -22M-46 -44Q-34 -50 -20 -44M40 -30Q46 -32 50 -30M-22 -66Q0 -74 24 -66', T['r0'], 2.6, 0.5)
        + S('M-46 -50Q-40 -64 -26 -68', '#fff', 3, 0.6)
    )


def caravan(T):
    """Two tents and what the traders brought."""
    s = f'<g transform="translate(-24 -6) scale(.8)">{tent(Painted(T, roof0="#B23A6C", roof1="#E56A98", roof2="#FFB3CD"))}</g><g transform="translate(26 2)">{tent(T)}</g>'
    return s + f'<g transform="translate(-4 10) scale(.8)">{crate(T)}</g>'


def crate(T):
    s = (
        sh(T, 20, 7, 7, 1)
        + block((-16, -2), (2, 4), (17, -3), 24, T['t2'], T['t0'])
        + poly([(-16, -26), (2, -20), (17, -27), (-1, -32)], '#F0C890')
    )
    return s + S('M-14 -4L0 -18M-14 -23L0 -3M-15 -3L2 3M-15 -25L2 -19', T['t1'], 2.4)


def icepalace(T):
    s = sh(T, 62, 16, 14, 0)
    for x, w, h, y in ((-40, 11, 62, -2), (40, 11, 58, -3), (-20, 13, 88, 0), (21, 13, 82, 0)):
        s += (
            f'<rect x="{x-w}" y="{y-h}" width="{2*w}" height="{h}" fill="{mix("#F4FDFF","#9FD8F2",along=(0,0,1,0))}"/>'
            + P(f'M{x-w-3} {y-h}L{x} {y-h-34}L{x+w+3} {y-h}Q{x} {y-h+6} {x-w-3} {y-h}Z', '#4E93D2')
            + P(f'M{x-w-3} {y-h}L{x} {y-h-34}L{x+2} {y-h+2}Q{x-w} {y-h+3} {x-w-3} {y-h}Z', '#A9DCFB')
        )
        s += f'<rect x="{x-3}" y="{y-h+12}" width="6" height="11" rx="3" fill="#3F79BC"/>'
    s += (
        poly([(-46, 2), (-46, -40), (0, -34), (46, -40), (46, 0), (0, 8)], '#8CC9EE')
        + poly([(-46, 2), (-46, -40), (0, -34), (0, 8)], mix('#FFFFFF', '#BDE6F8'))
        + S('M-46 -40L0 -34L46 -40', '#fff', 4)
    )
    s += (
        P('M-13 8V-14C-13 -30 13 -30 13 -14V6Q0 9 -13 8Z', '#3F79BC')
        + P('M-10 7.4V-13C-10 -25 10 -25 10 -13V6Q0 8 -10 7.4Z', '#FFE9A8')
        + S('M-40 -30V-12M-30 -28V-10', '#fff', 3, 0.9)
    )
    return s + f'<path d="{star(0,-42,7,3.4,-90)}" fill="#fff" stroke="#8CC9EE" stroke-width="1.6"/>'


def theatre(T):
    """A stage whose curtain is just opening."""
    s = sh(T, 58, 15, 12, 2) + P('M-54 4V-14H54V2Q0 14 -54 4Z', T['t0']) + P('M-54 -14Q0 -24 54 -14Q0 -2 -54 -14Z', T['t2'])
    s += (
        '<rect x="-48" y="-80" width="96" height="66" fill="#3B2460"/>'
        + P('M-48 -16Q0 -24 48 -16V-80H-48Z', mix('#5B3F9A', '#2B1B4D'))
        + f'<path d="{star(0,-46,11,5.6,-90)}" fill="#FFE27A" stroke="#FFC23A" stroke-width="3" stroke-linejoin="round"/>'
    )
    for k in (-1, 1):
        s += (
            f'<g transform="scale({k} 1)">'
            + P('M50 -80H14Q18 -48 34 -34Q28 -22 26 -13L50 -11Z', '#A82A3E')
            + S('M43 -78Q44 -44 40 -14M34 -78Q36 -54 40 -40M25 -78Q28 -58 36 -44', '#F26A70', 3.4, 0.8)
            + '</g>'
        )
    s += P('M-56 -76Q0 -112 56 -76V-66Q0 -100 -56 -66Z', '#A8701A') + P('M-56 -79Q0 -115 56 -79V-73Q0 -108 -56 -73Z', '#FFD24A')
    return s + ''.join(f'<path d="M{x} -77Q{x+8} -60 {x+16} -77Z" fill="#D4404E"/>' for x in range(-48, 48, 16))


def rocket(T):
    s = (
        sh(T, 34, 10, 10, 0)
        + P('M-12 -24L-30 0L-28 4L-10 -6ZM12 -24L30 0L28 4L10 -6Z', '#B23A50')
        + P('M-12 -28L-30 -4L-10 -9Z', '#FF8F7A')
    )
    d = 'M0 -112C18 -94 22 -60 16 -10Q0 -3 -16 -10C-22 -60 -18 -94 0 -112Z'
    s += (
        P(d, '#8C86AE', ' transform="translate(1 1)"')
        + P(d, mix('#FFFFFF', '#E8ECF8', '#B9BEDC', along=(0, 0, 1, 0)))
        + P('M0 -112C9 -103 14 -91 16.6 -78Q0 -71 -16.6 -78C-14 -91 -9 -103 0 -112Z', mix('#FF9A7A', '#E04A5E', along=(0, 0, 1, 0)))
    )
    s += (
        '<circle cy="-56" r="10" fill="#B23A50"/><circle cy="-56" r="7.4" fill="#8FE2F7"/>'
        + S('M-4 -58Q-3 -62 1 -62', '#fff', 2.4)
        + P('M-16.4 -16Q0 -9 16.4 -16L16 -10Q0 -3 -16 -10Z', '#E04A5E')
        + P('M-4 -26L0 -32L4 -26V2Q0 5 -4 2Z', '#E04A5E')
    )
    return s


def castle(T):
    s = sh(T, 66, 17, 16, 0)
    for x, w, h, y in ((-44, 12, 66, -2), (46, 12, 62, -4), (0, 15, 104, -16)):
        s += (
            f'<rect x="{x-w}" y="{y-h}" width="{2*w}" height="{h}" fill="{T.u("rock")}"/>'
            + P(f'M{x+w*.3} {y}V{y-h}H{x+w}V{y}Z', T['r0'], ' opacity=".4"')
            + hip((x - w, y - h), (x + 2, y - h + 3), (x + w, y - h), (x, y - h - 30), T['roof2'], T['roof0'])
            + window(x - 3, y - h + 14, 6, 11)
            + flag(x, y - h - 29, T['a3'], 11)
        )
    s += poly([(-50, 2), (-50, -38), (4, -32), (52, -38), (52, -2), (4, 9)], T['r1']) + poly(
        [(-50, 2), (-50, -38), (4, -32), (4, 9)], T.u('rock')
    )
    s += ''.join(f'<rect x="{x}" y="{n(-44+(x+50)*.11)}" width="8" height="9" fill="{T["r2"]}"/>' for x in (-50, -37, -24, -11)) + ''.join(
        f'<rect x="{x}" y="{n(-38-(x-6)*.12)}" width="8" height="9" fill="{T["r1"]}"/>' for x in (6, 19, 32, 44)
    )
    return s + door(-30, 4, 17, 28, T['t0'], T['t2'], 0.12) + S('M14 -12H22M30 -22H38M-44 -24H-36M-8 -10H0', T['r0'], 2, 0.5)


def watercastle(T):
    return castle(Painted(T, roof0='#1F6FA8', roof1='#3FA3DC', roof2='#9AD8F7', r0='#B0A48E', r1='#DCD0B8', r2='#F2E8D4', r3='#FFFBF0'))


def factory(T):
    """A toy factory with striped chimneys."""
    s = sh(T, 60, 15, 14, 0)
    for x in (18, 36):
        s += (
            f'<rect x="{x-6}" y="-104" width="12" height="76" fill="#E8533F"/>'
            + ''.join(f'<rect x="{x-6}" y="{y}" width="12" height="11" fill="#FFF3DE"/>' for y in (-93, -71, -49))
            + f'<rect x="{x+2}" y="-104" width="4" height="76" fill="#7A2A3A" opacity=".25"/>'
            + f'<rect x="{x-8}" y="-107" width="16" height="6" rx="2.4" fill="#B3341F"/>'
        )
        for dx, dy, r in ((0, -114, 6), (7, -122, 8), (16, -131, 10)):
            s += f'<circle cx="{x+dx}" cy="{dy}" r="{r}" fill="#fff" opacity=".8"/>'
    s += block((-50, -3), (6, 7), (52, -5), 40, mix('#FFE2A0', '#F6B95C'), '#C9812E')
    for i in range(3):
        x, y = -50 + i * 18.7, -43 + i * 3.3
        s += poly([(x, y), (x, y - 19), (x + 18.7, y + 3.3)], '#D9576E') + poly(
            [(x, y - 19), (x + 5, y - 20), (x + 23, y + 2.4), (x + 18.7, y + 3.3)], '#A83A54'
        )
        s += window(x + 5, y + 10, 9, 10, 1.6)
    s += window(15, -32, 9, 11, -2) + window(32, -36, 9, 11, -2)
    s += door(-16, 3, 18, 19, '#7A4A30', '#5CC0E4', 0.17)
    return s


def hourglass(T):
    s = sh(T, 36, 11, 10, 0) + f'<ellipse cy="-2" rx="34" ry="9" fill="{T["t0"]}"/><ellipse cy="-6" rx="34" ry="9" fill="{T["t2"]}"/>'
    s += (
        P(
            'M-24 -12C-24 -36 -5 -42 -5 -52C-5 -62 -24 -68 -24 -92H24C24 -68 5 -62 5 -52C5 -42 24 -36 24 -12Q0 -4 -24 -12Z',
            '#CFF2F5',
            ' opacity=".9"',
        )
        + P('M-20 -78Q0 -72 20 -78C17 -66 4 -62 3 -52H-3C-4 -62 -17 -66 -20 -78Z', '#FFC94A')
        + P('M-22 -12C-20 -26 -6 -30 0 -36C6 -30 20 -26 22 -12Q0 -5 -22 -12Z', mix('#FFE48A', '#F2A93A'))
        + S('M0 -52V-36', '#FFC94A', 2)
    )
    s += S('M-18 -86Q-17 -74 -8 -66', '#fff', 3.4, 0.9) + S('M-30 -8V-96M30 -8V-96', T['t0'], 6) + S('M-31 -8V-96M29 -8V-96', T['t2'], 2.6)
    return (
        s
        + f'<ellipse cy="-96" rx="34" ry="9" fill="{T["t0"]}"/><ellipse cy="-100" rx="34" ry="9" fill="{T["t2"]}"/><ellipse cy="-101" rx="24" ry="5.6" fill="{T["t1"]}" opacity=".5"/>'
    )


def domepalace(T):
    s = sh(T, 66, 16, 16, 0)
    for x, y in ((-54, -2), (56, -6)):
        s += (
            f'<rect x="{x-6}" y="{y-76}" width="12" height="76" fill="{mix("#FFFDF4","#E8CFA4",along=(0,0,1,0))}"/><rect x="{x-8}" y="{y-60}" width="16" height="4" rx="2" fill="#30AFA9"/>'
            + P(f'M{x-8} {y-74}C{x-11} {y-88} {x-2} {y-90} {x} {y-100}C{x+2} {y-90} {x+11} {y-88} {x+8} {y-74}Z', mix('#8CE5D0', '#15757F'))
        )
    s += block((-42, -2), (4, 7), (44, -6), 40, mix('#FFFDF4', '#F4DFB8'), '#D9B27C') + S('M-42 -41L4 -32L44 -45', '#30AFA9', 4)
    s += (
        P('M-30 -44C-40 -66 -14 -76 2 -98C18 -76 42 -68 32 -44Q2 -32 -30 -44Z', '#15757F')
        + P('M-29 -46C-37 -66 -13 -75 1 -95C6 -80 14 -66 10 -40Q-12 -39 -29 -46Z', mix('#B8F2E2', '#30AFA9'))
        + S('M2 -98V-106', '#E0A22C', 2.6)
        + '<circle cx="2" cy="-108" r="3.4" fill="#FFD24A"/>'
    )
    for x, y in ((-34, 0), (-19, 3), (-4, 6)):
        s += P(f'M{x} {y-1}V{y-18}Q{x+5.5} {y-28} {x+11} {y-16}V{y+1.4}Z', '#8A5A4A') + P(
            f'M{x+2} {y-1}V{y-17}Q{x+5.5} {y-24} {x+9} {y-15.6}V{y+.8}Z', '#FFE38A'
        )
    return s + window(14, -26, 7, 12, -1.4) + window(28, -29, 7, 12, -1.4)


def sphinx(T):
    """An owl of stone that guards the sand."""
    s = (
        sh(T, 60, 15, 16, 0)
        + P('M-46 4Q-50 -18 -26 -24L40 -26Q58 -20 56 -2Q10 16 -46 4Z', T['r0'])
        + P('M-45 1Q-47 -18 -25 -23L34 -25Q46 -18 46 0Q6 11 -45 1Z', T.u('rock'))
    )
    s += P('M-38 -14C-44 -44 -44 -70 -34 -84Q-24 -78 -12 -80Q0 -78 10 -84C20 -70 20 -44 14 -14Q-12 -4 -38 -14Z', T['r0']) + P(
        'M-37 -17C-42 -44 -42 -68 -33 -81Q-23 -76 -12 -78Q-4 -77 3 -80C12 -66 12 -40 8 -16Q-14 -9 -37 -17Z', T.u('rock')
    )
    s += ''.join(
        f'<circle cx="{x}" cy="-56" r="10" fill="{T["r0"]}"/><circle cx="{x-.6}" cy="-56.6" r="8" fill="#FFF3D6"/><circle cx="{x}" cy="-56" r="4.6" fill="#15757F"/>'
        for x in (-25, 0)
    ) + P('M-17 -50H-8L-12.5 -40Z', '#F0A21C')
    return (
        s
        + S('M-44 -4H-22M-44 2H-24M-30 -28Q-12 -20 4 -28M-30 -34Q-12 -27 4 -34', T['r0'], 2.2, 0.6)
        + P('M-36 -70Q-12 -84 12 -70L11 -78Q-12 -92 -34 -79Z', '#30AFA9')
        + f'<circle cx="-12" cy="-80" r="3.6" fill="#FFD24A"/>'
    )


def chest(T):
    """Treasure, found."""
    s = (
        sh(T, 34, 10, 8, 1)
        + P('M-28 -20C-28 -46 26 -50 27 -24L24 -18H-24Z', T['t0'])
        + P('M-27 -22C-26 -44 24 -47 25 -26Q0 -32 -27 -22Z', T['t1'])
    )
    for x, y in ((-18, -22), (-9, -25), (0, -26), (9, -26), (17, -23), (-4, -20), (6, -20), (-13, -19)):
        s += ball(x, y, 4.8, '#B9740C', '#FFD84A')
    s += (
        rim('M-27 -19H26L24 2Q0 7 -25 2Z', T['t0'], T.u('wood'))
        + S('M-27 -17H26M-16 -18V3M15 -18V3', '#FFC23A', 3.4)
        + f'<rect x="-5" y="-19" width="10" height="11" rx="2.5" fill="#FFE27A"/><circle cy="-14" r="1.8" fill="{T["t0"]}"/>'
    )
    return s + f'<path d="{star(20,-38,5,2,-90)}" fill="#fff"/><path d="{star(-22,-32,3.6,1.4,-90)}" fill="#fff"/>'


def snowglobe(T):
    s = (
        sh(T, 44, 12, 10, 0)
        + P('M-38 2L-32 -20H32L38 2Q0 14 -38 2Z', '#8A3A4A')
        + P('M-37 0L-32 -21H22L25 4Q-8 9 -37 0Z', mix('#F28A8A', '#C9485C'))
        + '<rect x="-12" y="-12" width="24" height="11" rx="4" fill="#FFD24A"/>'
    )
    s += '<circle cy="-56" r="42" fill="#7FC4E8"/><circle cx="-1" cy="-57" r="39.6" fill="#D9F3FC"/>' + P(
        'M-38 -45Q0 -62 38 -45A40 40 0 0 1 26 -26H-26A40 40 0 0 1 -38 -45Z', '#fff'
    )
    s += f'<g transform="translate(-12 -38) scale(.42)">{pine(Painted(T, k0="#184E66", k1="#27747A", k2="#449A8E", k3="#8CD0B8"))}</g><g transform="translate(12 -36) scale(.4)">{cottage(Painted(T, roof0="#B8502E", roof1="#F08A45", roof2="#FFB46B"))}</g>'
    s += ''.join(
        f'<circle cx="{x}" cy="{y}" r="1.8" fill="#fff"/>'
        for x, y in ((-24, -66), (-10, -80), (6, -86), (20, -74), (28, -62), (-2, -70), (-28, -54))
    )
    return s + S('M-32 -66Q-26 -84 -10 -91', '#fff', 5, 0.9)


def gifts(T):
    s = sh(T, 26, 8, 6, 2)
    for x, y, w, h, c, d, r in ((-12, 0, 22, 20, '#F2636B', '#B3344A', '#FFE27A'), (10, 3, 18, 15, '#6FC6E8', '#2D7FA8', '#FFF8EC')):
        s += f'<rect x="{x-w/2}" y="{y-h}" width="{w}" height="{h}" rx="2.4" fill="{d}"/><rect x="{x-w/2}" y="{y-h}" width="{w-2.5}" height="{h-2.5}" rx="2" fill="{c}"/><rect x="{x-2.4}" y="{y-h}" width="4.8" height="{h}" fill="{r}"/>'
        s += P(f'M{x} {y-h}C{x-12} {y-h-10} {x-12} {y-h+2} {x} {y-h}C{x+12} {y-h-10} {x+12} {y-h+2} {x} {y-h}Z', r)
    return s


def sledge(T):
    s = sh(T, 32, 8, 6, 3) + S('M-30 -2Q-38 -4 -36 -14M-30 -2H26Q34 -2 34 -10', '#8A5A34', 4) + S('M-18 -3V-12M14 -3V-12', '#8A5A34', 3.4)
    s += (
        rim('M-28 -26Q-22 -14 -18 -14H24L26 -22Q10 -18 -6 -22Q-16 -30 -28 -26Z', '#8E2A3A', mix('#FF8F7A', '#D4404E'))
        + f'<g transform="translate(8 -18) scale(.8)">{gifts(T)}</g>'
    )
    return s


def moongate(T):
    """A round gate with the moon in it."""
    s = (
        sh(T, 50, 13, 12, 0)
        + f'<circle cy="-48" r="50" fill="url(#lampglow)"/><circle cy="-46" r="45" fill="{T["r0"]}"/><circle cx="-1" cy="-47" r="43" fill="{T.u("rock")}"/><circle cy="-46" r="31" fill="#1C2B66"/>'
    )
    s += P('M10 -72A28 28 0 1 0 24 -30A24 24 0 0 1 10 -72Z', '#FFF2B8') + ''.join(
        f'<path d="{star(x,y,r,r*.45,-90)}" fill="#FFE27A"/>' for x, y, r in ((14, -52, 4.4), (21, -40, 2.8), (8, -40, 2.6))
    )
    s += (
        P(f'M-46 -8H46L50 3Q0 16 -50 3Z', T['r0'])
        + P('M-45 -10H40L43 3Q0 11 -48 1Z', T['r2'])
        + S('M-38 -66Q-28 -84 -10 -88', '#fff', 3.4, 0.7)
    )
    return s


def paperlantern(T):
    s = sh(T, 14, 5, 3, 0) + S('M-10 1V-62Q-10 -68 -4 -68H8', '#4A3A6A', 4) + S('M-11 0V-62', '#8A78B4', 1.6)
    return (
        s
        + f'<circle cx="9" cy="-48" r="30" fill="url(#lampglow)"/>'
        + S('M9 -68V-61', '#4A3A6A', 1.6)
        + ball(9, -49, 12, '#B3402A', mix('#FFD98A', '#FF7F4A'), 13)
        + S('M3 -60Q0 -49 3 -38M9 -61V-37M15 -60Q18 -49 15 -38', '#D9603A', 1.3, 0.7)
        + '<rect x="4" y="-63" width="10" height="3.4" rx="1.7" fill="#6A3A2A"/><rect x="4" y="-38" width="10" height="3.4" rx="1.7" fill="#6A3A2A"/>'
    )


def rainbow(T):
    s = ''
    for i, c in enumerate(('#F2636B', '#FFA24A', '#FFE05A', '#7ED060', '#5CBDEB', '#A57BE8')):
        r = 60 - i * 6
        s += f'<path d="M{-r} -4A{r} {n(r*1.15)} 0 0 1 {r} -4" fill="none" stroke="{c}" stroke-width="6.4"/>'
    for x in (-45, 45):
        for dx, dy, r in ((-13, 0, 11), (0, -6, 14), (13, 0, 11), (0, 4, 12)):
            s += f'<circle cx="{x+dx}" cy="{dy+2}" r="{r}" fill="#C9DDF0"/>'
        for dx, dy, r in ((-13, 0, 10), (0, -6, 13), (13, 0, 10), (0, 4, 10)):
            s += f'<circle cx="{x+dx-1}" cy="{dy-.6}" r="{r}" fill="#fff"/>'
    return s


def drum(T):
    s = (
        sh(T, 30, 9, 8, 0)
        + P('M-28 -32V-4Q0 14 28 -4V-32Z', '#A82A4E')
        + P('M-28 -32V-4Q-10 7 6 5V-24Z', mix('#FF8FA6', '#E04A72'))
        + S('M-28 -28L-18 -2L-8 -20L2 4L12 -21L20 0L28 -28', '#FFE27A', 2.4)
    )
    s += '<ellipse cy="-33" rx="28" ry="10" fill="#C77A12"/><ellipse cy="-35" rx="28" ry="10" fill="#FFD24A"/><ellipse cy="-35.6" rx="23" ry="7.4" fill="#FFF8EC"/>'
    return (
        s
        + S('M-8 -40L-30 -58M6 -38L26 -60', T['t1'], 3.4)
        + ball(-31, -59, 4.4, '#C77A12', '#FFE9A8')
        + ball(27, -61, 4.4, '#C77A12', '#FFE9A8')
    )


def toyballoons(T):
    s = sh(T, 12, 4, 3, 0) + S('M0 0Q-10 -24 -14 -44M0 0Q0 -30 1 -56M0 0Q8 -24 15 -42', '#8A78A0', 1.3)
    for x, y, c, d in ((-15, -54, '#FF8FA6', '#D0446A'), (16, -52, '#7FD8F5', '#2F93C0'), (1, -68, '#FFD24A', '#D9901C')):
        s += P(f'M{x-3} {y+13}L{x} {y+9}L{x+3} {y+13}Z', d) + ball(x, y, 10, d, c, 12) + shine(x - 3, y - 3, 4)
    return s


def saucerhill(T):
    """A saucer of the virivids that has come to stay."""
    s = f'<ellipse cx="10" cy="0" rx="46" ry="11" fill="{T["sh"]}" opacity="{T["so"]}"/>' + S(
        'M-24 -14L-30 0M24 -14L30 0M0 -10V3', '#0C6876', 4.4
    )
    s += (
        P('M-26 -34C-26 -66 26 -66 26 -34Z', '#0F8791')
        + P('M-24 -35C-23 -62 23 -62 23 -35Z', '#BFF7F0', ' opacity=".92"')
        + S('M-17 -42Q-14 -54 -4 -57', '#fff', 4, 0.9)
    )
    s += (
        ball(0, -25, 52, '#0A5C66', mix('#A8FBDD', '#22BDB2', '#0F8791'), 14) + '<ellipse cx="0" cy="-31" rx="27" ry="5.4" fill="#0F8791"/>'
    )
    return (
        s
        + ''.join(
            f'<circle cx="{x}" cy="{y}" r="4" fill="#8F4A00"/><circle cx="{x-.4}" cy="{y-.5}" r="3.1" fill="#FFE27A"/>'
            for x, y in ((-38, -24), (-20, -18), (0, -16), (20, -18), (38, -24))
        )
        + f'<path d="{star(0,-66,7,3.6,-90)}" fill="#FFE27A" stroke="#F0A21C" stroke-width="2.6" stroke-linejoin="round"/>'
        + S('M0 -60V-56', '#0C6876', 2.4)
    )


def armillary(T):
    """Rings in which one reads the sky."""
    s = (
        sh(T, 36, 10, 8, 0)
        + P('M-20 2L-8 -16V-30H8V-16L20 2Q0 10 -20 2Z', T['r0'])
        + P('M-19 0L-8 -17V-30H3V-14L8 3Q-6 6 -19 0Z', T.u('rock'))
    )
    s += '<circle cy="-66" r="38" fill="none" stroke="#B9740C" stroke-width="6"/><circle cx="-.6" cy="-66.8" r="38" fill="none" stroke="#FFD24A" stroke-width="3.2"/>'
    for a in (-28, 34):
        s += f'<g transform="translate(0 -66) rotate({a})"><ellipse rx="37" ry="12" fill="none" stroke="#B9740C" stroke-width="4.6"/><ellipse cy="-.7" rx="37" ry="12" fill="none" stroke="#FFE48A" stroke-width="2.4"/></g>'
    return s + ball(0, -66, 12, '#4B36A0', mix('#C8B4FF', '#7A5AD8')) + shine(-3, -69, 5)


def pagoda(T):
    s = sh(T, 46, 12, 12, 0)
    for w, y, h in ((30, 2, 26), (23, -32, 22), (16, -62, 20)):
        s += f'<rect x="{-w}" y="{y-h}" width="{2*w}" height="{h}" fill="{mix("#FFF3D6","#E6C294",along=(0,0,1,0))}"/>' + S(
            f'M{-w} {y}V{y-h}M{w} {y}V{y-h}M{n(-w*.35)} {y}V{y-h}M{n(w*.35)} {y}V{y-h}', '#C7432E', 3.4
        )
        k = w + 14
        d = f'M{-k} {y-h+4}Q{-w} {y-h} {n(-w*.6)} {y-h-16}H{n(w*.6)}Q{w} {y-h} {k} {y-h+4}Q0 {y-h+11} {-k} {y-h+4}Z'
        s += P(d, T['roof0'], ' transform="translate(0 3)"') + P(d, T.u('roof'))
    s += P('M-9 2V-10Q-9 -17 0 -17Q9 -17 9 -10V2Z', '#7A3A2A') + P('M-6.6 2V-9Q-6.6 -14 0 -14Q6.6 -14 6.6 -9V2Z', WIN)
    return s + S('M0 -98V-112', '#C77A12', 3) + '<circle cy="-112" r="4" fill="#FFD24A"/>'


def shipwreck(T):
    """A ship that found a better life on land."""
    s = sh(T, 62, 15, 12, 2) + S('M-6 -30V-104', T['t0'], 6) + S('M-7 -30V-104', T['t2'], 2.4)
    s += (
        P('M-2 -98Q34 -88 36 -52Q16 -46 -2 -50Z', '#C9B89C')
        + P('M-2 -98Q30 -88 32 -54Q14 -49 -2 -52Z', '#FFF8EC')
        + P('M-10 -94Q-34 -76 -38 -48H-10Z', '#F5E3C4')
        + flag(-6, -102, '#F2636B', 12)
    )
    d = 'M-62 -40Q-58 -4 -34 4H34Q54 0 60 -34L46 -30Q0 -22 -44 -32Z'
    s += (
        P(d, T['t0'], ' transform="translate(1 2)"')
        + P(d, T.u('wood'))
        + S('M-56 -24Q0 -8 54 -20M-48 -10Q0 2 46 -8', T['t0'], 2, 0.6)
        + S('M-62 -40L-44 -32Q0 -22 46 -30L60 -34', '#E8B878', 4)
    )
    return s + ''.join(
        f'<circle cx="{x}" cy="{y}" r="5.4" fill="{T["t0"]}"/><circle cx="{x}" cy="{y}" r="3.6" fill="{WIN}"/>'
        for x, y in ((-30, -16), (-8, -12), (14, -12), (35, -16))
    )


def sandcastle(T):
    c, l, d = '#E3A85C', '#FFDE9E', '#B9783A'
    s = sh(T, 38, 10, 10, 1)
    for x, w, h, y in ((-22, 9, 30, 0), (22, 9, 28, -1), (0, 12, 46, -4)):
        s += (
            f'<rect x="{x-w}" y="{y-h}" width="{2*w}" height="{h+3}" rx="2" fill="{mix(l,c,along=(0,0,1,0))}"/>'
            + ''.join(
                f'<rect x="{n(x-w-1+i*w*.8)}" y="{y-h-5}" width="{n(w*.5)}" height="7" fill="{l if i < 2 else c}"/>' for i in range(3)
            )
            + f'<rect x="{x-2}" y="{y-h+8}" width="4.4" height="7" rx="2" fill="{d}"/>'
        )
    return (
        s
        + rim('M-30 -14H30L33 2Q0 10 -33 2Z', d, mix(l, c))
        + P('M-6 5V-5Q0 -12 6 -5V5Z', d)
        + flag(0, -52, '#5CC0E4', 12)
        + f'<path d="{star(-24,-5,4,2,-90)}" fill="#FF9CC0" stroke="#FF9CC0" stroke-width="2" stroke-linejoin="round"/>'
    )


def parasol(T):
    s = sh(T, 30, 9, 12, 2) + S('M-4 2L4 -52', T['t0'], 3.4)
    s += '<rect x="-34" y="-4" width="28" height="10" rx="3" transform="rotate(-8)" fill="#5CC0E4"/><rect x="-34" y="-4" width="6" height="10" rx="3" transform="rotate(-8)" fill="#fff"/>'
    pts = [(-32, -36), (-20, -30), (-4, -28), (13, -30), (28, -37), (38, -47)]
    for i, c in enumerate(('#F2636B', '#FFF8EC', '#F2636B', '#FFF0DA', '#D44552')):
        s += P(
            f'M6 -66L{pts[i][0]} {pts[i][1]}Q{n((pts[i][0]+pts[i+1][0])/2)} {n((pts[i][1]+pts[i+1][1])/2-4)} {pts[i+1][0]} {pts[i+1][1]}Z',
            c,
        )
    return s + '<circle cx="6" cy="-67" r="2.6" fill="#FFD24A"/>'


def shell(T):
    s = (
        sh(T, 14, 5, 3, 1)
        + P('M0 3C-14 0 -18 -14 -10 -20Q0 -28 10 -20C18 -14 14 0 0 3Z', '#D9708E')
        + P('M0 0C-12 -3 -15 -13 -9 -19Q0 -25 8 -19C14 -13 11 -3 0 0Z', '#FFC9D6')
    )
    return s + S('M0 0L-8 -18M0 0V-22M0 0L8 -18', '#E890A8', 1.6)


def vines(T):
    """Three rows of grapes."""
    s = ''
    for j, y in enumerate((-16, -2, 12)):
        x0 = -42 + j * 5
        s += S(f'M{x0} {y+4}V{y-12}M{x0+36} {y+4}V{y-12}M{x0+72} {y+4}V{y-12}', T['t0'], 2.4)
        for i in range(7):
            x = x0 + 4 + i * 11
            s += ball(x, y - 8, 7.6, '#3C7A3A', '#7DB84E', 6.4)
        for i in range(6):
            x = x0 + 9 + i * 11.5
            s += ''.join(
                f'<circle cx="{n(x+a)}" cy="{n(y+b)}" r="2" fill="{"#7A3FB0" if a else "#9A60D0"}"/>'
                for a, b in ((-2, -4), (2, -4), (0, -1))
            )
    return s


def watermill(T):
    s = cottage(Painted(T, wall0='#C9B8A4', wall1='#F7EDDC'))
    s += f'<ellipse cx="36" cy="6" rx="40" ry="8" fill="{T["q2"]}"/><ellipse cx="36" cy="5" rx="38" ry="6.6" fill="{T["q0"]}"/>'
    w = (
        '<circle r="25" fill="none" stroke="#6E3F22" stroke-width="6"/><circle r="25" fill="none" stroke="#C98B52" stroke-width="2.6"/>'
        + S(''.join(f'M0 0L{n(30*math.cos(a))} {n(30*math.sin(a))}' for a in [math.radians(q) for q in range(0, 360, 45)]), '#8A5430', 4)
        + '<circle r="5.4" fill="#6E3F22"/><circle r="3" fill="#E2AC72"/>'
    )
    return s + f'<g transform="translate(34 -18) scale(.92 1)">{w}</g>' + S('M12 6Q20 2 28 6M42 7Q50 3 58 6', '#fff', 2, 0.8)


def ferry(T):
    s = (
        f'<ellipse cx="6" cy="4" rx="66" ry="12" fill="{T["q2"]}" opacity=".5"/>'
        + P('M-64 -22H62L50 4Q0 12 -50 4Z', '#A83A4E')
        + P('M-64 -22H62L58 -13Q0 -4 -59 -13Z', '#FFF8EC')
    )
    s += '<rect x="-44" y="-42" width="84" height="20" rx="4" fill="#FFFDF4"/><rect x="-44" y="-42" width="84" height="5" rx="2.5" fill="#3FA3DC"/><rect x="-30" y="-60" width="48" height="19" rx="4" fill="#F4EAD8"/><rect x="-33" y="-63" width="54" height="6" rx="3" fill="#3FA3DC"/>'
    s += ''.join(f'<rect x="{x}" y="-34" width="9" height="8" rx="2" fill="#FFE38A"/>' for x in range(-37, 34, 14)) + ''.join(
        f'<rect x="{x}" y="-54" width="8" height="8" rx="2" fill="#8FD8F0"/>' for x in (-24, -11, 2)
    )
    s += (
        '<rect x="20" y="-82" width="13" height="40" fill="#F2636B"/><rect x="20" y="-74" width="13" height="7" fill="#FFF8EC"/><rect x="18" y="-85" width="17" height="5" rx="2.4" fill="#A83A4E"/>'
        + ''.join(
            f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" opacity=".85"/>' for x, y, r in ((27, -92, 5), (34, -100, 7), (44, -108, 9))
        )
    )
    return s + S('M-56 6Q-46 2 -38 6M20 8Q30 4 40 7', '#fff', 2.4, 0.85) + flag(-54, -22, '#FFC23A', 16)


def harbour(T):
    """Houses on the quay."""
    return f'<g transform="translate(-34 -6) scale(.66)">{bluehouse(T)}</g><g transform="translate(34 -8) scale(.66)">{pinkhouse(T)}</g><g transform="translate(0 6) scale(.74)">{cottage(T)}</g>'


def feast(T):
    """The long table of the great harvest."""
    s = (
        sh(T, 62, 12, 8, 3)
        + S('M-50 4V-10M50 4V-10M0 8V-8', T['t0'], 4.4)
        + poly([(-60, -18), (60, -18), (54, -4), (-54, -4)], '#C9404E')
        + poly([(-60, -21), (60, -21), (56, -9), (-56, -9)], '#FFF8EC')
    )
    s += ''.join(f'<path d="M{x} -9L{x+6} -3L{x+12} -9Z" fill="#F2636B"/>' for x in range(-56, 50, 14))
    s += (
        f'<g transform="translate(-40 -16) scale(.55)">{pumpkin(T)}</g>'
        + ball(-18, -22, 6, '#7A3FB0', '#A874E0')
        + ball(-10, -20, 5, '#7A3FB0', '#B98AF0')
    )
    s += (
        P('M0 -18H24L20 -30Q12 -36 4 -30Z', '#C77A12')
        + P('M1 -20H22L18 -30Q12 -34 5 -30Z', '#FFC95A')
        + ball(34, -22, 6, '#B3341F', '#FF6F52')
        + ball(43, -20, 5, '#5E8A1E', '#A9D94E')
        + S('M52 -18V-28', '#FFF8EC', 4)
    )
    return s


def townhall(T):
    s = (
        sh(T, 62, 16, 14, 0)
        + block((-50, -3), (4, 7), (52, -6), 46, T.u('wall'), T['wall0'])
        + poly([(-55, -46), (-30, -72), (26, -78), (57, -50), (4, -38)], T['roof0'])
        + poly([(-30, -74), (26, -80), (56, -53), (5, -42)], T.u('roof'))
        + poly([(-55, -48), (-30, -74), (5, -42)], T['roof2'])
    )
    s += (
        f'<rect x="-12" y="-104" width="24" height="40" fill="{T["wall1"]}"/><rect x="2" y="-104" width="10" height="40" fill="{T["wall0"]}"/><circle cx="-1" cy="-88" r="8" fill="{T["t0"]}"/><circle cx="-1" cy="-88" r="6" fill="#FFFDF0"/>'
        + S('M-1 -88V-92M-1 -88L2 -86', T['t0'], 1.5)
        + hip((-12, -103), (2, -100), (12, -104), (0, -130), T['roof2'], T['roof0'])
        + flag(0, -129, T['a3'], 11)
    )
    for x, y in ((-44, -38), (-30, -35.6), (-16, -33)):
        s += window(x, y, 8, 13, 1.2)
    for x, y in ((14, -32), (28, -35), (41, -38)):
        s += window(x, y, 7, 12, -1.4)
    return s + door(-28, 0, 15, 22, T['t0'], T['t2'], 0.17) + S('M-50 -2L4 8L52 -5', T['r1'], 4)


def oldtree(T):
    """The oldest tree of the road, with windows up its trunk."""
    s = f'<g transform="scale(1.18)">{treehouse(T)}</g>'
    s += f'<circle cx="-10" cy="-44" r="5" fill="#4A2A1C"/><circle cx="-10" cy="-44" r="3.2" fill="{WIN}"/><circle cx="12" cy="-40" r="4.4" fill="#4A2A1C"/><circle cx="12" cy="-40" r="2.8" fill="{WIN}"/>'
    s += S('M46 -60V-34M60 -64V-38', T['t1'], 2) + f'<rect x="41" y="-35" width="24" height="5" rx="2" fill="{T["t2"]}"/>'
    for x, y in ((-56, -60), (-30, -104), (24, -112), (58, -80)):
        s += f'<circle cx="{x}" cy="{y}" r="10" fill="url(#lampglow)"/><circle cx="{x}" cy="{y}" r="3" fill="#FFE27A"/>'
    return s


def logpile(T):
    s = sh(T, 32, 9, 8, 1)
    for x, y in ((-18, -7), (0, -7), (18, -7), (-9, -21), (9, -21), (0, -35)):
        s += ball(x, y, 9, T['t0'], T['t2']) + f'<circle cx="{x-1}" cy="{y-1}" r="4.6" fill="none" stroke="{T["t1"]}" stroke-width="1.5"/>'
    return s


def smithy(T):
    s = cottage(Painted(T, wall0='#8C86AE', wall1='#C9C5DE', roof0='#4A3A5A', roof1='#75628A', roof2='#A897BE'))
    s += P('M-29 -3V-19C-29 -30 -10 -26 -10 -15V.4Z', '#4A2A2A') + P(
        'M-27 -4V-18C-27 -26 -12 -23 -12 -15V-1Z', mix('#FFE27A', '#FF7A2A', along=(0, 0, 0, 1))
    )
    return (
        s
        + P('M-58 4H-40L-43 -3Q-46 -6 -44 -10H-36V-15H-62Q-60 -10 -54 -10Q-52 -6 -56 -3Z', '#4A4768')
        + P('M-61 -15H-36V-13H-59Z', '#A9A6C8')
    )


def snowfort(T):
    s = (
        sh(T, 50, 13, 12, 0)
        + P('M-46 2V-26Q0 -14 46 -28V0Q0 16 -46 2Z', '#9CC2E2')
        + P('M-46 0V-28Q-20 -20 4 -20V9Q-22 8 -46 0Z', mix('#FFFFFF', '#D5EAFA'))
    )
    s += (
        ''.join(
            f'<rect x="{x}" y="{n(y)}" width="13" height="13" rx="3.4" fill="#fff"/>'
            for x, y in ((-47, -38), (-28, -34), (-8, -31), (12, -33), (32, -39))
        )
        + S('M-40 -12Q-20 -6 0 -6M-40 -20Q-20 -13 0 -13M-26 -20V-12M-10 -11V-4', '#B9D6EE', 2)
        + flag(30, -36, '#F2636B', 26)
    )
    return s + ''.join(ball(x, y, 6, '#A9CBE6', '#fff') for x, y in ((-56, 4), (-46, 8), (-52, -4)))


def iceletter(T, ch='S'):
    s = (
        sh(T, 18, 6, 5, 1)
        + block((-16, -1), (6, 4), (17, -2), 30, mix('#F4FDFF', '#BDE6F8'), '#7FBDE4')
        + poly([(-16, -31), (6, -26), (17, -32), (-5, -36)], '#FFFFFF')
    )
    return (
        s
        + f'<text x="-5" y="-6" font-family="Dosis" font-weight="800" font-size="25" text-anchor="middle" fill="#2F79BC" transform="skewY(11)">{ch}</text>'
    )


def cake(T):
    s = sh(T, 46, 13, 12, 0)
    for w, y, h, c, d in ((42, 0, 28, '#FFC9DA', '#E0709C'), (29, -26, 24, '#FFF3D6', '#E0B98A'), (17, -48, 20, '#FFC9DA', '#E0709C')):
        ry = w * 0.26
        s += (
            P(f'M{-w} {y-h}V{y-4}Q{-w} {n(y+ry-2)} 0 {n(y+ry-2)}Q{w} {n(y+ry-2)} {w} {y-4}V{y-h}Z', mix(c, d, along=(0, 0, 1, 0)))
            + f'<ellipse cy="{y-h}" rx="{w}" ry="{n(ry)}" fill="#FFFDF4"/>'
        )
        k = 7
        for i in range(k):
            x = -w + (i + 0.5) * 2 * w / k
            s += f'<ellipse cx="{n(x)}" cy="{n(y-h+ry*math.sqrt(max(0,1-(x/w)**2)))}" rx="{n(w/k)}" ry="{n(w/k*1.25)}" fill="#FFFDF4"/>'
    for x, y in ((-9, -70), (0, -67), (9, -70)):
        s += (
            f'<rect x="{x-1.8}" y="{y-14}" width="3.6" height="15" rx="1.6" fill="#7FD8F5"/><circle cx="{x}" cy="{y-19}" r="11" fill="url(#lampglow)"/>'
            + P(f'M{x} {y-25}Q{x+4} {y-18} {x} {y-15}Q{x-4} {y-18} {x} {y-25}Z', '#FFC23A')
        )
    return s


def frog(T):
    s = (
        sh(T, 15, 5, 3, 1)
        + P('M-15 1C-20 -8 -12 -14 -8 -13C-8 -18 8 -18 8 -13C12 -14 20 -8 15 1Q0 7 -15 1Z', '#3E8A34')
        + P('M-14 -1C-17 -8 -11 -12 -7 -11C-6 -15 6 -15 7 -11C10 -12 15 -8 13 -1Q0 3 -14 -1Z', '#8FD65A')
    )
    return (
        s
        + ''.join(
            f'<circle cx="{x}" cy="-16" r="5" fill="#3E8A34"/><circle cx="{x}" cy="-16.6" r="4" fill="#fff"/><circle cx="{x+.6}" cy="-16.4" r="2.2" fill="#2C1C58"/>'
            for x in (-6, 6)
        )
        + S('M-5 -7Q0 -3.6 5 -7', '#2E6A26', 1.6)
    )


def swan(T):
    s = (
        f'<ellipse cx="3" cy="3" rx="22" ry="5" fill="{T["q2"]}" opacity=".6"/>'
        + P('M-18 -2Q-22 -14 -8 -16Q6 -18 20 -8Q18 4 0 4Q-14 4 -18 -2Z', '#B9C9E0')
        + P('M-17 -4Q-19 -13 -7 -15Q6 -16 19 -9Q14 1 -2 1Q-14 1 -17 -4Z', '#fff')
    )
    return (
        s
        + S('M-14 -8Q-22 -20 -14 -27Q-8 -30 -7 -24', '#fff', 5)
        + P('M-8 -26L-1 -23L-8 -21Z', '#F79A16')
        + '<circle cx="-10" cy="-26" r="1.3" fill="#2C1C58"/>'
        + S('M-2 -10Q6 -10 12 -6', '#C9D6EA', 2)
    )


def cactusflower(T):
    return cactus(T) + flower(T, 0, -47, 4.4, 'a2') + flower(T, 16, -30, 3.4, 'a2')


def tulipfield(T):
    s = ''
    for j, (y, c) in enumerate(((-14, '#F2556A'), (-4, '#FFC23A'), (6, '#FF9CC0'), (16, '#B57BE8'))):
        x0 = -40 + j * 3
        s += S(f'M{x0} {y+2}H{x0+76}', T['g3'], 5, 0.7)
        for i in range(9):
            x = x0 + 2 + i * 9
            s += (
                S(f'M{x} {y+2}V{y-5}', T['f1'], 1.6)
                + f'<path d="M{x-3} {y-10}L{n(x-1.4)} {y-7.6}L{x} {y-10.6}L{n(x+1.4)} {y-7.6}L{x+3} {y-10}Q{x+3.6} {y-3} {x} {y-3}Q{x-3.6} {y-3} {x-3} {y-10}Z" fill="{c}"/>'
            )
    return s


def field(T):
    """A ploughed strip with young green."""
    edge = [(-66, 14), (-40, -18), (66, -18), (52, 14)]
    s = P('M-62 16Q-72 16 -66 8L-46 -16Q-43 -20 -36 -20H60Q70 -20 67 -12L56 10Q53 16 46 16Z', T['c0'], ' opacity=".8"') + P(
        'M-60 13Q-68 13 -63 7L-44 -15Q-42 -18 -36 -18H58Q66 -18 63 -11L53 8Q51 13 45 13Z', T['c1']
    )
    for i in range(6):
        t = (i + 0.5) / 6
        a, b = (edge[0][0] + (edge[1][0] - edge[0][0]) * t + 8, 14 - 32 * t), (edge[3][0] + (edge[2][0] - edge[3][0]) * t - 8, 14 - 32 * t)
        s += S(f'M{n(a[0])} {n(a[1])}H{n(b[0])}', T['c0'], 2, 0.6)
        s += ''.join(
            f'<path d="M{n(x-3)} {n(a[1]-4)}Q{n(x)} {n(a[1]-3)} {n(x)} {n(a[1])}Q{n(x)} {n(a[1]-3)} {n(x+3)} {n(a[1]-5)}" fill="none" stroke="#9CCB52" stroke-width="2" stroke-linecap="round"/>'
            for x in range(int(a[0]) + 4 + i % 2 * 5, int(b[0]), 11)
        )
    return s


def dune(T):
    s = P('M-78 10C-50 4 -34 -26 2 -30C26 -26 44 -4 80 8Q10 18 -78 10Z', T['g3'], ' opacity=".45" transform="translate(3 3)"') + P(
        'M-78 9C-50 3 -34 -26 2 -30C26 -26 44 -4 80 7Q10 16 -78 9Z', mix(T['g1'], T['g0'], T['g2'])
    )
    s += P('M2 -30C26 -26 44 -4 80 7Q40 13 6 13C22 2 18 -16 2 -30Z', T['g2'], ' opacity=".75"')
    return s + S('M-56 4Q-30 -4 -12 -20M-34 7Q-14 2 -2 -8', T['g1'], 2.6, 0.9)


def ledge(T):
    """A step of rock with grass on it."""
    s = (
        f'<ellipse cx="8" cy="12" rx="82" ry="14" fill="{T["sh"]}" opacity=".25"/>'
        + P('M-74 -10L-66 10L-44 6L-30 15L-6 10L14 17L38 9L60 12L74 -8Z', T['r0'])
        + P('M-74 -12L-67 7L-45 3L-31 12L-7 7L13 14L37 6L59 9L73 -10Z', T.u('rock'))
    )
    s += S('M-54 -4L-50 4M-28 -2L-24 8M0 -2L3 8M28 0L30 8M50 -4L50 5', T['r0'], 2.2, 0.5)
    d = 'M-78 -10Q-70 -26 -30 -26H36Q74 -26 78 -10Q70 -3 60 -9Q50 -1 40 -8Q28 1 16 -6Q4 3 -8 -6Q-20 2 -32 -7Q-44 0 -54 -8Q-68 -2 -78 -10Z'
    return s + P(d, T['g3'], ' transform="translate(0 2.6)"') + P(d, T.u('hill'))


def standingstones(T):
    s = ''
    for x, y, k, ch in ((-36, -8, 0.8, 'W'), (0, -14, 0.9, 'O'), (36, -8, 0.8, 'R'), (-20, 8, 0.74, 'D'), (22, 8, 0.74, 'S')):
        s += f'<g transform="translate({x} {y}) scale({k})">{runestone(T, ch)}</g>'
    return s


def oasis(T):
    s = f'<g transform="scale(.8)">{pond(T)}</g>'
    return (
        f'<g transform="translate(-46 -14) scale(.8)">{palm(T)}</g>'
        + s
        + f'<g transform="translate(58 2) scale(.86)">{palm(T)}</g><g transform="translate(-60 8) scale(.8)">{flowers(T)}</g><g transform="translate(20 26) scale(.8)">{reeds(T)}</g>'
    )


for _f in (
    maple, golden, lilac, cherry, birch, bamboo, umbrellatree, sunflower, coral, giftpine, bluehouse, pinkhouse, greenhouse, cabin, burrow, chalet,
    townhouse, beachhut, igloohotel, stall, redstall, balloon, airballoon, carousel, ferriswheel, beehive, butterfly, teapot, picnic, easel, glasshouse, peak,
    rockarch, caravan, crate, icepalace, theatre, rocket, castle, watercastle, factory, hourglass, domepalace, sphinx, chest, snowglobe, gifts, sledge,
    moongate, paperlantern, rainbow, drum, toyballoons, saucerhill, armillary, pagoda, shipwreck, sandcastle, parasol, shell, vines, watermill, ferry,
    harbour, feast, townhall, oldtree, logpile, smithy, snowfort, iceletter, cake, frog, swan, cactusflower, tulipfield, standingstones, oasis, field, dune, ledge,
):  # fmt: skip
    PROPS[_f.__name__] = _f
