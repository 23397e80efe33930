"""Region colours (Theme) and every prop of the map.
A prop is drawn around its foot (0,0), the point where it stands on the ground; boxes.json holds its measured box."""
from base import *
import random, json, os

# ------------------------------------------------------------------ palettes
MEADOW = dict(
    g0='#A3D85A',
    g1='#CFEF82',
    g2='#7CC14B',
    g3='#4F9F48',  # ground: base, lit crest, shade, deep
    p0='#F7DC9C',
    p1='#FFF0C6',
    p2='#C98F4E',
    p3='#E3B873',  # path: fill, light, edge, pebbles
    f0='#22694F',
    f1='#3C9A4B',
    f2='#62BD48',
    f3='#98DA52',
    f4='#D3F27A',  # leaves of the main tree, dark to light
    h0='#B0447E',
    h1='#E56AA0',
    h2='#FF9CC0',
    h3='#FFC9DA',
    h4='#FFF0F4',  # second tree
    k0='#1F6658',
    k1='#2F9160',
    k2='#55B565',
    k3='#8FD873',  # conifers
    t0='#7A4A30',
    t1='#A8703F',
    t2='#D6A265',  # wood
    r0='#7E7797',
    r1='#A9A2BE',
    r2='#CFC9DC',
    r3='#EFEBF6',  # rock
    a1='#FFFFFF',
    a2='#FF8FB4',
    a3='#FFC93C',
    a4='#8E6BE0',  # flowers
    roof0='#B8502E',
    roof1='#F08A45',
    roof2='#FFB46B',
    wall0='#E8C896',
    wall1='#FFF3D6',
    c0='#9A623C',
    c1='#C98E58',
    c2='#E3B57C',  # earth of the banks
    sh='#1C5A4E',
    so='.3',
    sun='#FFF8B4',
    suno='.5',
    cool='#17806F',
    coolo='.2',
)
WATER = dict(w0='#4DC4DE', w1='#8DE4EE', w2='#2D9CC6', w3='#E6FCFB')  # the same in every region at the seams


class Theme:
    def __init__(self, name, **k):
        self.name = name
        self.c = {**MEADOW, **WATER, **dict(q0=WATER['w0'], q1=WATER['w1'], q2=WATER['w2'], q3=WATER['w3']), **k}  # q: still water

    def __getitem__(self, k):
        return self.c[k]

    def u(self, k):
        return f'url(#{self.name}-{k})'

    def defs(self):
        c = self.c

        def lg(i, a, x1=0.2, y1=0, x2=0.75, y2=1):
            return (
                f'<linearGradient id="{self.name}-{i}" x1="{x1}" y1="{y1}" x2="{x2}" y2="{y2}">'
                + ''.join(f'<stop offset="{o}" stop-color="{v}"/>' for o, v in a)
                + '</linearGradient>\n'
            )

        return (
            lg('leaf', [(0, c['f3']), (0.5, c['f2']), (1, c['f1'])])
            + lg('leaf-lit', [(0, c['f4']), (1, c['f3'])])
            + lg('leaf2', [(0, c['h3']), (0.5, c['h2']), (1, c['h1'])])
            + lg('leaf2-lit', [(0, c['h4']), (1, c['h3'])])
            + lg('pine', [(0, c['k3']), (0.45, c['k2']), (1, c['k1'])], 0.1, 0, 0.85, 1)
            + lg('rock', [(0, c['r3']), (0.45, c['r2']), (1, c['r1'])])
            + lg('wood', [(0, c['t2']), (0.5, c['t1']), (1, c['t0'])], 0, 0, 1, 0)
            + lg('roof', [(0, c['roof2']), (0.5, c['roof1']), (1, c['roof0'])], 0.1, 0, 0.9, 1)
            + lg('wall', [(0, c['wall1']), (1, c['wall0'])], 0, 0, 1, 0.4)
            + lg('hill', [(0, c['g1']), (0.35, c['g0']), (1, c['g2'])], 0, 0, 0, 1)
            + f'<linearGradient id="{self.name}-mound" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{c["g1"]}"/><stop offset=".22" stop-color="{c["g0"]}"/><stop offset=".55" stop-color="{c["g2"]}" stop-opacity=".6"/><stop offset="1" stop-color="{c["g2"]}" stop-opacity="0"/></linearGradient><linearGradient id="{self.name}-crest" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="{c["g3"]}" stop-opacity=".26"/><stop offset=".5" stop-color="{c["g3"]}" stop-opacity="0"/></linearGradient>\n'
            + lg('cliff', [(0, c['c1']), (0.55, c['c0']), (1, c['c0'])], 0, 0, 1, 0.3)
            + f'<radialGradient id="{self.name}-sun"><stop offset="0" stop-color="{c["sun"]}" stop-opacity="{c["suno"]}"/><stop offset="1" stop-color="{c["sun"]}" stop-opacity="0"/></radialGradient><radialGradient id="{self.name}-cool"><stop offset="0" stop-color="{c["cool"]}" stop-opacity="{c["coolo"]}"/><stop offset="1" stop-color="{c["cool"]}" stop-opacity="0"/></radialGradient>\n'
            + lg('path', [(0, c['p1']), (1, c['p0'])], 0, 0, 0, 1)
        )


def sh(T, rx, ry, dx=None, dy=0):
    return f'<ellipse cx="{n(rx*.25 if dx is None else dx)}" cy="{dy}" rx="{rx}" ry="{ry}" fill="{T["sh"]}" opacity="{T["so"]}"/>'


def trunk(T, w, h):
    return P(
        f'M{n(-w)} 0C{n(-w*.6)} -5 {n(-w*.5)} {n(-h*.5)} {n(-w*.45)} {n(-h)}H{n(w*.45)}C{n(w*.5)} {n(-h*.5)} {n(w*.6)} -5 {n(w)} 0Q0 5 {n(-w)} 0Z',
        T.u('wood'),
    )


OAK = [(-33, -27), (-43, -48), (-34, -71), (-13, -90), (13, -90), (34, -72), (43, -48), (34, -27), (12, -19), (-12, -19)]


def oak(T, k='leaf', d='f0', mid='f1'):
    s = sh(T, 40, 11) + trunk(T, 9, 26) + P(scallop(OAK), T[d]) + P(scallop(scaled(OAK, 0.935, -1.6, -3.2)), T.u(k))
    s += P(scallop([(-4, -34), (8, -47), (27, -51), (35, -38), (22, -26), (6, -25)]), T[mid], ' opacity=".55"')
    s += P(scallop([(-34, -49), (-32, -68), (-14, -85), (8, -84), (13, -69), (-1, -57), (-16, -46)]), T.u(k + '-lit'), ' opacity=".8"')
    s += S('M-7 -43Q-1 -38 6 -42M17 -62Q22 -58 28 -62', T[mid], 3.2)
    return s


def blossom(T):
    return oak(T, 'leaf2', 'h0', 'h1')


def poplar(T):
    pts = [(-14, -20), (-20, -42), (-16, -66), (-8, -92), (8, -92), (16, -66), (20, -42), (14, -20)]
    s = sh(T, 20, 7) + trunk(T, 6, 24) + P(scallop(pts), T['f0']) + P(scallop(scaled(pts, 0.92, -1, -3)), T.u('leaf'))
    s += P(scallop([(-15, -46), (-12, -68), (-6, -88), (3, -84), (2, -64), (-5, -48)]), T.u('leaf-lit'), ' opacity=".8"')
    return s


def pine(T, snow=False):
    s = sh(T, 26, 8) + trunk(T, 6, 16)
    for w, y0, y1 in ((28, -12, -52), (23, -34, -72), (16.5, -56, -94)):
        d = (
            lambda w, y0, y1: f'M0 {n(y1)}C{n(w*.25)} {n(y1+(y0-y1)*.45)} {n(w*.6)} {n(y1+(y0-y1)*.75)} {n(w)} {n(y0)}Q{n(w*.72)} {n(y0+6)} {n(w*.46)} {n(y0+2)}Q{n(w*.2)} {n(y0+9)} {n(-w*.05)} {n(y0+4)}Q{n(-w*.3)} {n(y0+9)} {n(-w*.52)} {n(y0+2)}Q{n(-w*.78)} {n(y0+6)} {n(-w)} {n(y0)}C{n(-w*.6)} {n(y1+(y0-y1)*.75)} {n(-w*.25)} {n(y1+(y0-y1)*.45)} 0 {n(y1)}Z'
        )
        s += P(d(w, y0, y1), T['k0']) + P(d(w * 0.9, y0 - 3, y1 + 1), T.u('pine'), ' transform="translate(-1 0)"')
        s += S(f'M{n(-w*.62)} {n(y0-7)}C{n(-w*.4)} {n(y0-14)} {n(-w*.22)} {n(y0-22)} {n(-w*.12)} {n(y1+8)}', T['k3'], 3, 0.9)
    return s


def bush(T, k='leaf', d='f0', flowers=True):
    pts = [(-20, -2), (-24, -14), (-12, -25), (5, -27), (19, -19), (24, -6), (14, 1), (-4, 2)]
    s = (
        sh(T, 25, 7, 5, 0)
        + P(scallop(pts), T[d])
        + P(scallop(scaled(pts, 0.9, -1, -2.4)), T.u(k))
        + P(scallop([(-18, -10), (-12, -21), (1, -23), (3, -14), (-8, -8)]), T.u(k + '-lit'), ' opacity=".75"')
    )
    if flowers:
        for x, y in ((9, -17), (-7, -7), (15, -6)):
            s += flower(T, x, y, 2.3)
    return s


def flower(T, x, y, r, col='a1', mid='a3'):
    s = ''.join(
        f'<circle cx="{n(x+r*1.15*math.cos(a))}" cy="{n(y+r*.95*math.sin(a))}" r="{n(r*.82)}"/>'
        for a in [math.radians(-90 + 72 * i) for i in range(5)]
    )
    return f'<g fill="{T[col]}">{s}</g><circle cx="{n(x)}" cy="{n(y)}" r="{n(r*.75)}" fill="{T[mid]}"/>'


def tuft(T, x=0, y=0, s=1, col='g3'):
    return f'<path transform="translate({n(x)} {n(y)}) scale({n(s)})" d="M-6 0C-6 -4 -8 -7 -9 -8C-5 -8 -3 -5 -2.5 -2C-2.5 -6 -1 -10 1 -12C2 -8 2 -5 2 -2C3 -5 5 -7 8 -8C6 -5 6 -3 6 0Q0 2 -6 0Z" fill="{T[col]}"/>'


def rock(T):
    return (
        sh(T, 23, 7, 5, 0)
        + P('M-22 0C-25 -8 -20 -19 -10 -23C-3 -27 8 -25 13 -18C20 -15 24 -7 22 0Q0 7 -22 0Z', T['r0'])
        + P('M-20 -4C-21 -11 -17 -18 -9 -21C-2 -24 6 -22 10 -16C6 -11 3 -8 2 -1Q-10 1 -20 -4Z', T.u('rock'))
        + P('M10 -16C16 -13 19 -8 19 -3Q12 0 2 -1C3 -8 6 -11 10 -16Z', T['r1'])
        + S('M-15 -12C-13 -16 -10 -18 -6 -19', '#fff', 2.6, 0.8)
    )


# ------------------------------------------------------------------ homes, landmarks, small things


def poly(pts, fill, extra=''):
    return P('M' + 'L'.join(f'{n(x)} {n(y)}' for x, y in pts) + 'Z', fill, extra)


WIN = '#FFE38A'


def cottage(T):
    s = sh(T, 58, 15, 12, 0)
    # side wall, front wall
    s += poly([(2, 4), (2, -34), (46, -40), (46, -6)], T['wall0']) + poly(
        [(2, 4), (2, -34), (46, -40), (46, -30), (2, -23)], T['t0'], ' opacity=".28"'
    )
    s += poly([(-40, -5), (-40, -37), (-19, -64), (2, -34), (2, 4)], T.u('wall'))
    s += S('M-38.5 -5.5L2 3.5L46 -6.5', T['r1'], 4.5)
    # timber
    s += S('M-38.5 -36L2 -32', T['t1'], 3) + S('M-38.5 -8V-36M2 1V-33M45 -8V-38', T['t1'], 3)
    # door and windows
    s += (
        P('M-27 -3.5V-18C-27 -28 -12 -25 -12 -15V-.5Z', T['t0'])
        + P('M-25 -4V-18C-25 -25 -14 -23 -14 -15V-1.5Z', T['t2'])
        + f'<circle cx="-16.5" cy="-10" r="1.3" fill="{T["t0"]}"/>'
    )
    s += f'<ellipse cx="-19" cy="-43" rx="5.5" ry="6" fill="{T["t0"]}"/><ellipse cx="-19" cy="-43" rx="3.7" ry="4.2" fill="{WIN}"/>'
    for x in (13, 30):
        s += poly([(x, -9), (x, -22), (x + 9, -23.5), (x + 9, -11)], T['t0']) + poly(
            [(x + 1.6, -11), (x + 1.6, -20.6), (x + 7.4, -21.6), (x + 7.4, -12.4)], WIN
        )
    # chimney
    s += (
        poly([(22, -62), (22, -88), (32, -90), (32, -64)], T['r1'])
        + poly([(27, -62), (27, -88), (32, -90), (32, -64)], T['r0'])
        + P('M20 -87L34 -90V-94L20 -91Z', T['r2'])
    )
    # roof
    s += poly([(-21, -70), (24, -77), (52, -37), (7, -28)], T['roof0']) + poly([(-21, -72), (24, -79), (50.5, -41), (6, -33)], T.u('roof'))
    s += S('M-8 -59.5L32 -65.7M0 -47L40 -53.5', T['roof0'], 2.4, 0.55) + S(
        'M0 -72L3 -67M14 -74L17 -69M10 -60L13 -55M24 -62L27 -57M16 -49L19 -44M31 -51L34 -46', T['roof0'], 2, 0.45
    )
    s += poly([(-21, -72), (-48, -36), (-42, -32), (-20, -62), (1, -29), (8, -33)], T['roof0']) + poly(
        [(-21, -74), (-47, -39), (-42, -35), (-20.5, -65), (1.5, -32), (7.5, -35)], T['roof2']
    )
    for x, y, k in ((-37, -3, 0.42), (8, 3, 0.36), (42, -4, 0.45)):
        s += f'<g transform="translate({x} {y}) scale({k})">{bush(T,flowers=False)}</g>'
    return s


def windmill(T):
    s = sh(T, 40, 12, 14, 0)
    s += (
        P('M-24 -3L-15 -78H15L24 -3Q0 9 -24 -3Z', T.u('wall'))
        + P('M6 4L4 -78H15L24 -3Q16 2 6 4Z', T['wall0'])
        + P('M-24 -3L-22.5 -15Q0 -4 22.5 -15L24 -3Q0 9 -24 -3Z', T['r1'])
        + P('M6 4L5.5 -8.5Q15 -10 22.5 -15L24 -3Q16 2 6 4Z', T['r0'])
    )
    s += P('M-7 2V-15C-7 -24 7 -24 7 -15V2Q0 3.5 -7 2Z', T['t0']) + P('M-5 1.5V-14C-5 -21 5 -21 5 -14V1.5Z', T['t2'])
    s += f'<rect x="-5" y="-50" width="10" height="13" rx="5" fill="{T["t0"]}"/><rect x="-3.2" y="-48.2" width="6.4" height="9.4" rx="3.2" fill="{WIN}"/>'
    s += P('M-20 -74C-18 -98 -8 -104 0 -104C8 -104 18 -98 20 -74Q0 -66 -20 -74Z', T['roof0']) + P(
        'M-19 -77C-17 -98 -8 -103 -1 -103C6 -103 15 -98 17 -77Q0 -71 -19 -77Z', T.u('roof')
    )
    b = ''
    for a in (0, 90, 180, 270):
        b += (
            f'<g transform="rotate({a})">'
            + S('M0 0V-52', T['t0'], 4)
            + P('M2 -14H14L13 -52H2Z', T['t0'])
            + P('M3 -15.5H12.5L11.5 -50.5H3Z', '#FFF8E6')
            + S('M3 -24H12M3 -33H12M3 -42H12', T['t1'], 1.5, 0.7)
            + '</g>'
        )
    s += f'<g inkscape:label="$sails" transform="translate(0 -84) rotate(24)">{b}<circle r="5.5" fill="{T["t0"]}"/><circle cx="-1" cy="-1" r="3.2" fill="{T["t2"]}"/></g>'
    return s


def runestone(T, ch='R', glow='#7FF3E4', s0=True):
    s = sh(T, 24, 8, 7, 0) if s0 else ''
    out = 'M-18 1C-22 -14 -20 -40 -13 -55C-8 -64 5 -66 12 -58C20 -46 21 -14 18 1Q0 9 -18 1Z'
    s += P(out, T['r0']) + P('M-17 -2C-20 -16 -18 -40 -12 -54C-7 -62 3 -63 8 -56C14 -45 15 -16 13 0Q-2 5 -17 -2Z', T.u('rock'))
    s += S('M-13 -38C-12 -46 -10 -52 -5 -56', '#fff', 3, 0.8) + S('M-14 -12L-9 -16L-10 -21', T['r1'], 2.2)
    s += f'<text x="-2" y="-21" font-family="Dosis" font-weight="800" font-size="32" text-anchor="middle" fill="#fff" stroke="{glow}" stroke-width="9" stroke-linejoin="round" paint-order="stroke" opacity=".35">{ch}</text>'
    s += f'<text x="-2" y="-21" font-family="Dosis" font-weight="800" font-size="32" text-anchor="middle" fill="#F4FFFD" stroke="#1FA9A6" stroke-width="4" stroke-linejoin="round" paint-order="stroke">{ch}</text>'
    s += P(scallop([(-21, 3), (-19, -5), (-9, -6), (-1, -2), (8, -6), (17, -5), (21, 3), (0, 8)], 0.6), T['f1']) + P(
        scallop([(-18, 1), (-15, -5), (-8, -4), (-4, 2), (-10, 4)], 0.6), T['f2']
    )
    return s


def lettertile(T, ch='A', rot=-12):
    return (
        sh(T, 20, 7, 5, 2)
        + f'<g transform="rotate({rot}) translate(-16 -31)"><rect width="32" height="34" rx="8" fill="#94500F"/><rect x="1.3" y="1.3" width="29.4" height="31.4" rx="6.8" fill="#D08A3C"/><rect x="1.3" y="1.3" width="29.4" height="27.5" rx="6.8" fill="url(#honey)"/><path d="M5 9Q5.5 5.5 9 5" fill="none" stroke="#fff" stroke-width="2.2" stroke-linecap="round"/><text x="16" y="23" font-family="Dosis" font-weight="800" font-size="23" text-anchor="middle" fill="#804317" stroke="#FBCB80" stroke-width="3.4" stroke-linejoin="round" paint-order="stroke">{ch}</text></g>'
        + tuft(T, -14, 5, 0.8, 'g3')
        + tuft(T, 9, 7, 0.9, 'g3')
    )


def signpost(T):
    return (
        sh(T, 14, 5, 5, 0)
        + P('M-4 1L-3 -44Q0 -47 3 -44L4 1Q0 3 -4 1Z', T.u('wood'))
        + P('M-22 -42L16 -44L24 -36L17 -28L-21 -27Z', T['t0'])
        + P('M-20.5 -40L15.5 -42L21.5 -36L16 -30L-19.5 -29Z', T['t2'])
        + S('M-14 -35.5L9 -36.5', T['t0'], 2.4, 0.7)
        + tuft(T, -5, 2, 0.6, 'g3')
    )


def fence(T, k=3):
    s = sh(T, k * 11, 4, k * 10, 2)
    for y in (-9, -17):
        s += S(f'M-3 {y}L{k*20-17+3} {y}', T['t0'], 5) + S(f'M-3 {y-.8}L{k*20-17+3} {y-.8}', T['t2'], 2.6)
    for i in range(k):
        s += f'<rect x="{i*20-4}" y="-26" width="9" height="28" rx="4" fill="{T["t0"]}"/><rect x="{i*20-2.6}" y="-24.5" width="5.4" height="24" rx="2.7" fill="{T["t2"]}"/>'
    return s


def pond(T):
    o = 'M-78 2C-84 -14 -56 -28 -22 -27C6 -27 20 -34 46 -26C74 -18 86 -4 76 10C64 26 24 20 -6 25C-40 30 -74 20 -78 2Z'
    s = (
        P(o, T['g3'], ' transform="translate(1 5) scale(1.04 1.06)" opacity=".55"')
        + P(o, T['c1'], ' transform="scale(1.04 1.08)"')
        + P(o, T['q2'])
    )
    s += f'<g transform="translate(1 4) scale(.955 .9)">{P(o,T["q0"])}</g><g transform="translate(4 8) scale(.8 .66)">{P(o,T["q1"]," opacity=.55")}</g>'.replace(
        'opacity=.55', 'opacity=".45"'
    )
    s += S('M-54 2h20M-6 -8h26M22 8h24M-22 14h14', T['q3'], 3, 0.9)
    return s


def lily(T, f=True):
    s = (
        f'<ellipse cx="1" cy="1.5" rx="11" ry="5.5" fill="{T["w2"]}" opacity=".6"/>'
        + P('M-11 0A11 5.5 0 1 1 3 5.3L0 .5L-5 4.8A11 5.5 0 0 1 -11 0Z', T['f2'])
        + P('M-8 -1A9 4 0 0 1 4 -4', "none", f' stroke="{T["f4"]}" stroke-width="1.8" stroke-linecap="round"')
    )
    if f:
        s += P('M0 -1C-7 -3 -7 -8 -4 -9C-3 -7 -2 -6 0 -5C-2 -9 -1 -12 1 -13C3 -11 3 -8 2 -5C4 -7 6 -8 7 -9C9 -6 6 -2 0 -1Z', '#FF9CC0') + P(
            'M0 -1C-3 -5 -1 -10 1 -13C3 -9 3 -4 0 -1Z', '#FFD3E2'
        )
    return s


def reeds(T):
    s = ''
    for x, h, b in ((-7, 26, -2), (0, 34, 1), (7, 24, 4)):
        s += (
            S(f'M{x} 2Q{x} {-h*.5} {x+b} {-h}', T['f1'], 2.6)
            + f'<rect x="{x+b-2.6}" y="{-h-6}" width="5.2" height="13" rx="2.6" fill="{T["t0"]}"/><rect x="{x+b-1.6}" y="{-h-5}" width="1.8" height="8" rx=".9" fill="{T["t2"]}"/>'
        )
    s += P(
        'M-10 2C-12 -8 -15 -12 -18 -15C-11 -13 -7 -8 -5 -2C-4 -10 -3 -14 -1 -18C2 -10 2 -6 3 -2C5 -8 9 -13 15 -15C12 -10 11 -5 11 2Q0 5 -10 2Z',
        T['f2'],
    )
    return s


def mushroom(T):
    return (
        sh(T, 10, 3.5, 3, 0)
        + P('M-5 0L-4 -10H4L5 0Q0 3 -5 0Z', '#FFF3DD')
        + P('M1 1.5L1 -10H4L5 0Q3 1.5 1 1.5Z', '#E3C9A4')
        + P('M-13 -9C-13 -21 -6 -25 0 -25C6 -25 13 -21 13 -9Q0 -4 -13 -9Z', T['roof0'])
        + P('M-12 -11C-12 -21 -6 -24 -1 -24C5 -24 11 -20 11 -11Q0 -7 -12 -11Z', T.u('roof'))
        + '<circle cx="-5" cy="-17" r="2.6" fill="#fff"/><circle cx="4" cy="-19" r="1.9" fill="#fff"/><circle cx="5" cy="-12.5" r="2.2" fill="#fff"/>'
    )


def flowers(T, col='a2'):
    s = tuft(T, 0, 2, 1.1, 'g3')
    for x, y, r in ((-8, -8, 3.4), (7, -10, 3.1), (0, -15, 3.8)):
        s += S(f'M{x*.4} 1L{x} {y+2}', T['f1'], 1.8) + flower(T, x, y, r, col)
    return s


def tulips(T, col='a3'):
    s = ''
    for x, h in ((-9, 13), (0, 18), (9, 12)):
        s += S(f'M{x*.5} 2Q{x} {-h*.4} {x} {-h}', T['f1'], 2) + P(
            f'M{x-4} {-h-6}L{x-2} {-h-3}L{x} {-h-7}L{x+2} {-h-3}L{x+4} {-h-6}C{x+5} {-h+3} {x-5} {-h+3} {x-4} {-h-6}Z', T[col]
        )
    return s + P('M-8 3C-9 -3 -12 -6 -13 -7C-7 -7 -4 -4 -2 0C0 -5 3 -8 8 -9C7 -5 6 -2 6 3Q0 5 -8 3Z', T['f2'])


def stump(T):
    return (
        sh(T, 17, 6, 5, 0)
        + P('M-14 -1L-12 -14H12L14 -1Q0 7 -14 -1Z', T.u('wood'))
        + f'<ellipse cy="-14" rx="12" ry="5" fill="{T["t2"]}"/><ellipse cy="-14" rx="7.5" ry="3" fill="none" stroke="{T["t1"]}" stroke-width="1.4"/><ellipse cy="-14" rx="3" ry="1.2" fill="{T["t1"]}"/>'
    )


def haystack(T):
    return (
        sh(T, 22, 7, 6, 0)
        + P('M-20 0C-22 -16 -12 -30 0 -31C12 -30 22 -16 20 0Q0 8 -20 0Z', '#C98A1E')
        + P('M-19 -3C-20 -17 -11 -29 -1 -30C9 -29 18 -17 17 -3Q0 3 -19 -3Z', '#FFD35A')
        + S('M-11 -4L-8 -20M-2 -1L-2 -24M8 -3L6 -19', '#E0A22C', 2.4)
        + S('M-14 -12C-13 -19 -9 -24 -5 -26', '#FFF2B0', 2.8)
    )


def well(T):
    return (
        sh(T, 24, 8, 7, 0)
        + S('M-14 -12V-44M14 -12V-44', T['t0'], 5)
        + S('M-14 -12V-44M14 -12V-44', T['t1'], 2.6)
        + P('M-18 -16H18L17 0Q0 8 -17 0Z', T['r0'])
        + P('M-17 -15H14L13 -1Q-2 5 -16 -1Z', T.u('rock'))
        + f'<ellipse cy="-16" rx="18" ry="6.5" fill="{T["r2"]}"/><ellipse cy="-16" rx="13.5" ry="4.4" fill="{T["w2"]}"/>'
        + S('M-13 -6L-6 -4M2 -3L9 -4M-6 2L0 2.5', T['r0'], 1.6, 0.6)
        + poly([(-24, -38), (0, -60), (24, -38), (0, -33)], T['roof0'])
        + poly([(-22.5, -40), (-1, -59), (2, -36), (0, -35.5)], T['roof2'])
        + poly([(0, -59), (21, -40), (2, -36)], T['roof1'])
    )


def cloud(T=None, k=1):
    pts = [(-42, 4), (-46, -8), (-30, -20), (-12, -28), (10, -28), (28, -18), (44, -8), (40, 5), (14, 10), (-16, 10)]
    return P(scallop(pts), '#B9DDEB') + P(scallop(scaled(pts, 0.94, -1.5, -2.5)), '#fff')


PROPS = dict(
    oak=oak,
    blossom=blossom,
    poplar=poplar,
    pine=pine,
    bush=bush,
    rock=rock,
    cottage=cottage,
    windmill=windmill,
    runestone=runestone,
    lettertile=lettertile,
    signpost=signpost,
    fence=fence,
    pond=pond,
    lily=lily,
    reeds=reeds,
    mushroom=mushroom,
    flowers=flowers,
    tulips=tulips,
    stump=stump,
    haystack=haystack,
    well=well,
    cloud=cloud,
)


def knoll(T, w=112, h=22):
    # raised piece of meadow: grass top, earth face towards the viewer. Props stand on it at y = -14 .. 10
    ry = w * 0.29
    top = f'M{-w} 0C{-w} {n(-ry*.8)} {n(-w*.55)} {n(-ry*1.08)} {n(-w*.05)} {n(-ry)}C{n(w*.5)} {n(-ry*1.1)} {w} {n(-ry*.75)} {w} 0'
    pts = [(w * math.cos(a), ry * math.sin(a)) for a in [math.radians(q) for q in (0, 20, 38, 56, 74, 92, 110, 127, 144, 162, 180)]]
    front = ''.join(
        f'A{n(math.dist(pts[i],pts[i+1])*.62)} {n(math.dist(pts[i],pts[i+1])*.62)} 0 0 1 {n(pts[i+1][0])} {n(pts[i+1][1])}'
        for i in range(len(pts) - 1)
    )
    body = f'M{-w} 0V{h}C{n(-w*.96)} {n(ry*.95+h)} {n(-w*.45)} {n(ry*1.12+h)} 0 {n(ry*1.1+h)}C{n(w*.45)} {n(ry*1.12+h)} {n(w*.96)} {n(ry*.95+h)} {w} {h}V0Z'
    s = f'<ellipse cx="{n(w*.05)}" cy="{n(h+6)}" rx="{n(w*1.03)}" ry="{n(ry*1.08)}" fill="{T["sh"]}" opacity=".24"/>'
    s += P(body, T.u('cliff'))
    for x, y, r in ((-0.62, 0.62, 9), (-0.3, 0.98, 12), (0.12, 1.05, 10), (0.45, 0.9, 12), (0.74, 0.6, 8)):
        cx, cy = w * x, ry * y * 0.92 + h * 0.62
        s += f'<ellipse cx="{n(cx)}" cy="{n(cy)}" rx="{r}" ry="{n(r*.42)}" fill="{T["c2"]}" opacity=".75"/>'
    s += f'<g transform="translate(0 4)">{P(top+front+"Z",T["g3"])}</g>' + P(top + front + 'Z', T.u('hill'))
    s += S(top, T['g1'], 2.6, 0.8)
    return s


PROPS['knoll'] = knoll
# ---------------------------------------------------------------- region props


def lighthouse(T):
    s = (
        sh(T, 34, 10, 12, 0)
        + P(scallop([(-34, 2), (-30, -12), (-12, -18), (10, -17), (28, -12), (35, 2), (0, 12)], 0.62), T['r0'])
        + P(scallop([(-32, 0), (-28, -11), (-12, -16), (8, -15), (18, -4), (-4, 6)], 0.62), T.u('rock'))
    )
    s += P('M-15 -8L-10 -84H10L15 -8Q0 0 -15 -8Z', '#FFF8EC')
    for a, b in ((-16, -30), (-46, -60)):
        f = lambda y: 15 + (y + 8) / 76 * 5
        s += P(f'M{n(-f(a))} {a}Q0 {a+6} {n(f(a))} {a}L{n(f(b))} {b}Q0 {b+6} {n(-f(b))} {b}Z', T['roof1'])
    s += P('M4 -2.5L3 -84H10L15 -8Q10 -3.5 4 -2.5Z', T['t0'], ' opacity=".2"')
    s += (
        P('M-15 -82Q0 -75 15 -82V-87Q0 -81 -15 -87Z', T['t0'])
        + '<rect x="-8" y="-102" width="16" height="18" rx="2" fill="#FFE38A"/>'
        + S('M0 -102V-85M-8 -102V-85M8 -102V-85', T['t0'], 2.2)
        + P('M-12 -101C-10 -112 -4 -116 0 -118C4 -116 10 -112 12 -101Q0 -96 -12 -101Z', T.u('roof'))
    )
    return s


def boat(T):
    return (
        f'<ellipse cx="4" cy="2" rx="30" ry="6" fill="{T["w2"]}" opacity=".7"/>'
        + S('M0 -8V-50', T['t0'], 3.6)
        + P('M3 -48C18 -40 24 -28 25 -14L3 -12Z', '#FFF8EC')
        + P('M3 -30C12 -27 20 -25 24.5 -23L25 -14L3 -12Z', T['roof1'])
        + P('M-3 -44C-10 -36 -17 -26 -19 -14L-3 -12Z', '#E9DCC6')
        + P('M-29 -10Q0 -4 30 -11C28 0 20 5 0 5C-18 5 -26 0 -29 -10Z', T['t0'])
        + P('M-27 -8.5Q0 -2.5 28 -9.5C26 -4 24 -2 20 -.5Q-2 3 -22 -.5C-25 -3 -26 -5 -27 -8.5Z', T['t2'])
    )


def jetty(T):
    # boards that run out over the water
    s = ''.join(S(f'M{x} {y}v13', T['t0'], 5) for x, y in ((-30, 0), (0, 4), (26, 8), (34, -6)))
    s += poly([(-38, 0), (26, 10), (40, -6), (-24, -16)], T['t0']) + poly([(-38, -2.5), (26, 7.5), (40, -8.5), (-24, -18.5)], T['t2'])
    return s + S(
        ''.join(f'M{n(-38+64*t)} {n(-2.5+10*t)}L{n(-24+64*t)} {n(-18.5+10*t)}' for t in (0.14, 0.29, 0.43, 0.57, 0.71, 0.86)), T['t1'], 2
    )


def pumpkin(T):
    return (
        sh(T, 18, 6, 5, 0)
        + f'<ellipse cx="-9" cy="-9" rx="9" ry="10.5" fill="#C9540E"/><ellipse cx="9" cy="-9" rx="9" ry="10.5" fill="#B9480C"/><ellipse cx="-5" cy="-9.5" rx="8" ry="11" fill="#F2832B"/><ellipse cx="6" cy="-9.5" rx="8" ry="11" fill="#E26F1C"/><ellipse cx="0" cy="-9.5" rx="6" ry="11.5" fill="#FF9C42"/>'
        + S('M-6.5 -14C-6 -17 -5 -18 -3 -18.5', '#FFD9A0', 2.4)
        + S('M0 -20C0 -24 2 -26 5 -26', '#4D7A35', 3.6)
    )


def scarecrow(T):
    return (
        sh(T, 12, 4, 4, 0)
        + S('M0 0V-46M-20 -34H20', T['t0'], 4)
        + P('M-18 -39H18L16 -28L9 -29L11 -8H-11L-9 -29L-16 -28Z', T['a4'])
        + P('M2 -39H18L16 -28L9 -29L11 -8H2Z', '#2A1450', ' opacity=".18"')
        + '<circle cy="-47" r="9" fill="#F2D49A"/><circle cx="-3" cy="-47" r="1.4" fill="#6B4322"/><circle cx="3" cy="-47" r="1.4" fill="#6B4322"/>'
        + S('M-3 -43Q0 -41 3 -43', '#6B4322', 1.6)
        + P('M-15 -51Q0 -47 15 -51L8 -54L5 -64Q0 -66 -5 -64L-8 -54Z', T['roof1'])
    )


def cactus(T):
    d = 'M0 0V-48M0 -18H-14V-32M0 -26H13V-40'
    return (
        sh(T, 20, 6, 7, 0)
        + S(d, T['k0'], 15)
        + f'<g transform="translate(-.8 -1)">{S(d,T["k2"],11.5)}</g>'
        + S('M-3 -6V-46M-16.5 -24V-31M10.5 -31V-39', T['k3'], 3)
        + S('M3.5 -8V-40', T['k1'], 2, 0.7)
        + flower(T, 0, -56, 2.8, 'a2')
    )


def palm(T):
    s = (
        sh(T, 24, 7, 12, 0)
        + P('M-5 0C-4 -20 -1 -42 8 -62L14 -60C8 -42 5 -20 5 0Q0 3 -5 0Z', T.u('wood'))
        + S('M-4 -12L4 -13M-2.5 -24L4.5 -25.5M0 -36L7 -38M3.5 -48L10 -50.5', T['t0'], 1.8, 0.7)
    )
    for a, l, c in ((155, 40, 'f0'), (25, 38, 'f0'), (200, 42, 'f1'), (-18, 40, 'f1'), (-52, 34, 'f2'), (232, 36, 'f2'), (-90, 28, 'f3')):
        s += (
            f'<g transform="translate(11 -62) rotate({a})">'
            + P(
                f'M0 -3C{l*.3} -12 {l*.75} -10 {l} 4C{l*.8} 2 {l*.72} 1 {l*.62} 4C{l*.55} 1 {l*.45} 1 {l*.38} 4C{l*.3} 2 {l*.16} 2 0 3Z',
                T[c],
            )
            + '</g>'
        )
    return (
        s
        + f'<circle cx="8" cy="-58" r="4.2" fill="{T["t0"]}"/><circle cx="15" cy="-57" r="4.2" fill="{T["t0"]}"/><circle cx="7" cy="-59" r="1.5" fill="{T["t2"]}"/>'
    )


def mesa(T):
    s = sh(T, 58, 14, 16, 0) + P('M-56 0L-46 -34L-30 -38L-24 -72L22 -74L30 -46L46 -42L58 0Q0 16 -56 0Z', T['r0'])
    s += (
        P('M-55 -2L-45 -34L-30 -38L-24 -72L4 -73L2 -40L12 -8L6 6Q-30 8 -55 -2Z', T.u('rock'))
        + P('M-26 -60L3 -61L3 -53L-28 -52ZM-47 -28L4 -30L8 -20L-50 -18Z', T['r1'], ' opacity=".7"')
        + P('M-24 -72L22 -74L25 -66Q0 -62 -25 -66Z', T['r3'])
        + P('M-46 -34L-30 -38L-29 -32L-48 -28Z', T['r3'])
    )
    return s


def tent(T):
    s = sh(T, 42, 11, 12, 0) + P('M-40 -4L-2 -56L40 -8L8 8Z', T['roof0']) + P('M-40 -4L-2 -56L8 8Z', '#FFF8EC')
    s += P('M-30 -2L-2 -56L-20 0.5ZM-9 3.5L-2 -56L2 6.5Z', T['roof1']) + P(
        'M8 8L-2 -56L18 4ZM28 -2.5L-2 -56L36 -6Z', T['roof2'], ' opacity=".65"'
    )
    s += P('M-18 1L-4 -30L-6 4.5Z', T['t0']) + S('M-2 -56V-68', T['t0'], 2.6) + P('M-1 -68L13 -64L-1 -59Z', T['a3'])
    return s


def snowpine(T):
    s = pine(T)
    for w, y0, y1 in ((28, -12, -52), (23, -34, -72), (16.5, -56, -94)):
        a = w * 0.74
        y = y0 - 9
        s += P(
            f'M0 {y1}C{n(-w*.22)} {n(y1+(y0-y1)*.42)} {n(-w*.52)} {n(y1+(y0-y1)*.66)} {n(-a)} {n(y)}Q{n(-w*.48)} {n(y+4)} {n(-w*.4)} {n(y-2)}Q{n(-w*.16)} {n(y+6)} {n(-w*.02)} {n(y-2)}Q{n(w*.2)} {n(y+2)} {n(w*.3)} {n(y-7)}C{n(w*.2)} {n(y1+(y0-y1)*.5)} {n(w*.12)} {n(y1+(y0-y1)*.3)} 0 {n(y1)}Z',
            '#fff',
            ' opacity=".95"',
        )
    return s


def snowman(T):
    return (
        sh(T, 20, 6, 6, 0)
        + '<circle cx="1" cy="-13" r="16" fill="#A9CBE6"/><circle cx="-1" cy="-14.5" r="14.8" fill="#fff"/><circle cx="1" cy="-36" r="11.5" fill="#A9CBE6"/><circle cx="-.5" cy="-37" r="10.5" fill="#fff"/>'
        + S('M-14 -20L-26 -28M14 -20L25 -30', T['t0'], 2.6)
        + P('M-11 -29Q0 -23 11 -29L11 -25Q0 -19 -11 -25Z', T['roof1'])
        + P('M5 -25L12 -13L6 -12L2 -24Z', T['roof0'])
        + '<circle cx="-4" cy="-39" r="1.6" fill="#2A1C52"/><circle cx="4" cy="-39" r="1.6" fill="#2A1C52"/>'
        + P('M0 -36.5L9 -34L0 -33Z', '#FF9A3C')
        + '<circle cy="-15" r="1.7" fill="#2A1C52"/><circle cy="-9" r="1.7" fill="#2A1C52"/>'
    )


def igloo(T):
    s = (
        sh(T, 42, 11, 12, 0)
        + P('M-40 0C-40 -44 40 -44 40 0Q0 14 -40 0Z', '#8FBBDD')
        + P('M-39 -3C-38 -42 34 -43 36 -3Q0 8 -39 -3Z', 'url(#snowfill)')
    )
    s += S('M-36 -13Q0 -4 34 -13M-29 -24Q0 -16 28 -24M4 -7V3M20 -8V1M-4 -18V-8M13 -19V-9M-9 -30V-20M7 -31V-20M20 -27V-22', '#A9CDE8', 2)
    return (
        s
        + P('M-34 3V-10C-34 -24 -10 -24 -10 -10V7Q-24 8 -34 3Z', '#8FBBDD')
        + P('M-30 4V-9C-30 -19 -14 -19 -14 -9V6Q-24 7 -30 4Z', '#35568C')
    )


def crystal(T, c=('#5B3FB0', '#8E6BE8', '#C9B2FF', '#F1E9FF')):
    a, b, d, e = c
    return (
        sh(T, 20, 6, 6, 0)
        + poly([(-16, 0), (-20, -18), (-12, -28), (-5, -16), (-4, 2)], a)
        + poly([(-20, -18), (-12, -28), (-10, -16), (-12, 0), (-16, 0)], d)
        + poly([(4, 3), (6, -16), (14, -24), (20, -14), (16, 0)], a)
        + poly([(6, -16), (14, -24), (13, -13), (10, 2), (4, 3)], b)
        + poly([(-8, 4), (-10, -32), (0, -48), (10, -32), (8, 4)], b)
        + poly([(-10, -32), (0, -48), (-1, -30), (-2, 5), (-8, 4)], e)
        + poly([(0, -48), (10, -32), (8, 4), (4, 5), (3, -30)], a)
    )


def lantern(T):
    return (
        sh(T, 10, 4, 4, 0)
        + '<circle cx="0" cy="-42" r="34" fill="url(#lampglow)"/>'
        + S('M0 0V-34', T['t0'], 4.6)
        + S('M-.8 -2V-33', T['t2'], 1.6)
        + f'<rect x="-7" y="-52" width="14" height="18" rx="4" fill="{T["t0"]}"/><rect x="-4.8" y="-49.5" width="9.6" height="13.5" rx="3" fill="#FFE98F"/><circle cy="-42" r="3.2" fill="#fff"/>'
        + P('M-10 -51L0 -60L10 -51Z', T['t0'])
    )


def observatory(T):
    s = (
        sh(T, 46, 12, 14, 0)
        + P('M-38 -4V-34H38V-4Q0 12 -38 -4Z', T.u('wall'))
        + P('M8 3.8V-34H38V-4Q26 1.5 8 3.8Z', T['wall0'])
        + P('M-41 -32Q0 -20 41 -32V-40Q0 -30 -41 -40Z', T['t1'])
    )
    s += (
        P('M-36 -38C-36 -84 36 -84 36 -38Q0 -26 -36 -38Z', T['roof0'])
        + P('M-35 -40C-33 -82 30 -83 32 -40Q0 -31 -35 -40Z', T.u('roof'))
        + P('M-2 -34C-8 -52 -6 -66 4 -73C12 -70 14 -66 15 -62C8 -56 10 -44 12 -35Z', '#1B1540')
    )
    s += '<g transform="translate(8 -54) rotate(-38)"><rect x="-4" y="-7" width="40" height="13" rx="3" fill="#2A1C52"/><rect x="-3" y="-6" width="38" height="6" rx="3" fill="#8A76C8"/><rect x="32" y="-9" width="9" height="17" rx="3" fill="#FFC93C"/></g>'
    return (
        s
        + P('M-24 1V-14C-24 -24 -10 -24 -10 -14V4Z', T['t0'])
        + P('M-22 1V-13C-22 -21 -12 -21 -12 -13V3Z', T['t2'])
        + ''.join(
            f'<rect x="{x}" y="-21" width="8" height="11" rx="4" fill="{T["t0"]}"/><rect x="{x+1.6}" y="-19.5" width="4.8" height="8" rx="2.4" fill="{WIN}"/>'
            for x in (2, 18)
        )
    )


def lollipop(T, a='#FF7FB6', b='#FFE3F0', d='#C93C7B'):
    s = (
        sh(T, 22, 7, 6, 0)
        + S('M0 0V-40', '#E7C9E8', 7)
        + S('M-1.5 0V-40', '#fff', 3)
        + f'<circle cx="1" cy="-62" r="27" fill="{d}"/><circle cx="-.5" cy="-63.5" r="25" fill="{a}"/>'
    )
    s += S('M-.5 -63.5C3 -68 10 -64 8 -57C5 -49 -10 -50 -12 -62C-13 -76 6 -81 14 -71C20 -62 17 -50 8 -45', b, 5.5)
    return s + S('M-18 -72C-16 -78 -12 -82 -7 -84', '#fff', 4, 0.9)


def candycane(T):
    d = 'M0 0V-40C0 -56 22 -56 22 -40'
    return (
        sh(T, 12, 4, 4, 0)
        + S(d, '#B93A6E', 12)
        + S(d, '#FFF6FA', 9)
        + f'<path d="{d}" fill="none" stroke="#FF6FA8" stroke-width="9" stroke-dasharray="7 7"/>'
        + S('M-2.5 -4V-40C-2.5 -46 1 -51 6 -52', '#fff', 2, 0.8)
    )


def starflower(T):
    st = star(0, -30, 11, 6, -90)
    return (
        sh(T, 9, 3, 3, 0)
        + S('M0 0V-20', T['f1'], 3)
        + P('M0 -4C-8 -4 -12 -9 -13 -14C-6 -14 -1 -10 0 -4ZM0 -8C7 -8 11 -12 12 -17C5 -17 1 -13 0 -8Z', T['f2'])
        + f'<path d="{st}" fill="#E08A00" stroke="#E08A00" stroke-width="6.5" stroke-linejoin="round"/><path d="{st}" fill="#FFE27A" stroke="#FFD24A" stroke-width="3" stroke-linejoin="round"/><circle cx="-2.5" cy="-33" r="2" fill="#fff"/>'
    )


def cupcake(T):
    s = (
        sh(T, 38, 10, 10, 0)
        + P('M-32 -30L-24 2Q0 12 24 2L32 -30Z', '#C98CD8')
        + P('M-32 -30L-24 2Q-8 7 4 7L4 -30Z', '#E9BDF2')
        + S('M-20 -24L-16 1M-7 -22L-6 5M7 -22L6 5M20 -24L16 1', '#A868C0', 2.4, 0.7)
    )
    s += (
        P(
            scallop(
                [
                    (-36, -24),
                    (-34, -38),
                    (-24, -50),
                    (-14, -62),
                    (0, -72),
                    (14, -62),
                    (24, -50),
                    (34, -38),
                    (36, -24),
                    (12, -20),
                    (-12, -20),
                ],
                0.56,
            ),
            '#D9488A',
        )
        + P(
            scallop(
                [
                    (-34, -27),
                    (-32, -39),
                    (-23, -51),
                    (-13, -62),
                    (0, -71),
                    (12, -62),
                    (21, -51),
                    (31, -39),
                    (33, -27),
                    (11, -23),
                    (-12, -23),
                ],
                0.56,
            ),
            '#FF9CC8',
        )
        + P(scallop([(-30, -34), (-22, -48), (-12, -60), (-2, -62), (-6, -48), (-14, -36)], 0.56), '#FFD3E6')
    )
    s += f'<path d="{star(0,-80,7,4,-90)}" fill="#FFD24A" stroke="#E08A00" stroke-width="3" stroke-linejoin="round"/>'
    return s + P('M-8 6V-8C-8 -18 8 -18 8 -8V6Q0 8 -8 6Z', '#7A3F8E') + P('M-5.5 6V-8C-5.5 -15 5.5 -15 5.5 -8V6Z', '#FFE38A')


def arch(T):
    # gate of standing stones with a lit rune
    s = sh(T, 52, 12, 14, 0)
    for x in (-32, 32):
        s += P(f'M{x-13} 0L{x-11} -56H{x+11}L{x+13} 0Q{x} 8 {x-13} 0Z', T['r0']) + P(
            f'M{x-12} -2L{x-10} -56H{x+6}L{x+5} 3Q{x-6} 3 {x-12} -2Z', T.u('rock')
        )
    s += P('M-52 -54L-48 -74Q0 -84 48 -74L52 -54Q0 -48 -52 -54Z', T['r0']) + P(
        'M-51 -57L-47 -74Q0 -83 46 -74L47 -58Q0 -53 -51 -57Z', T.u('rock')
    )
    s += '<text x="0" y="-59" font-family="Dosis" font-weight="800" font-size="20" text-anchor="middle" fill="#F4FFFD" stroke="#1FA9A6" stroke-width="3.4" stroke-linejoin="round" paint-order="stroke">RUNE</text>'
    return (
        s
        + S('M-40 -48L-38 -20M-44 -70Q-30 -75 -16 -77', '#fff', 2.6, 0.7)
        + P(scallop([(-50, 4), (-46, -5), (-34, -7), (-20, -3), (-18, 5), (-34, 9)], 0.6), T['f1'])
        + P(scallop([(22, 6), (26, -3), (38, -6), (50, -2), (50, 5), (36, 10)], 0.6), T['f1'])
    )


def fern(T):
    s = ''
    for a, l in ((-62, 22), (-30, 27), (2, 29), (34, 26), (64, 21)):
        s += (
            f'<g transform="rotate({a})">'
            + P(f'M-1 0C-6 {-l*.3} -6 {-l*.7} 0 {-l}C6 {-l*.7} 6 {-l*.3} 1 0Z', T['f2'] if abs(a) < 40 else T['f1'])
            + S(f'M0 -3V{-l+5}', T['f3'], 1.6)
            + '</g>'
        )
    return sh(T, 14, 4, 3, 0) + s


def bigmushroom(T):
    return (
        sh(T, 30, 9, 9, 0)
        + P('M-12 -1C-9 -14 -10 -24 -12 -32H12C10 -24 9 -14 12 -1Q0 6 -12 -1Z', '#FFF3DD')
        + P('M3 3.5C5 -12 5 -24 5 -32H12C10 -24 9 -14 12 -1Q8 3 3 3.5Z', '#E0C39C')
        + P('M-38 -28C-38 -58 -18 -70 0 -70C18 -70 38 -58 38 -28Q0 -12 -38 -28Z', T['roof0'])
        + P('M-36 -32C-35 -58 -18 -68 -2 -68C14 -68 32 -58 32 -32Q0 -20 -36 -32Z', T.u('roof'))
        + ''.join(
            f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r*.8}" fill="#FFF8EC"/>'
            for x, y, r in ((-18, -48, 6.5), (4, -56, 5.5), (18, -40, 6), (-2, -36, 4.5))
        )
        + P('M-5 3V-8C-5 -15 5 -15 5 -8V3Z', T['t0'])
        + P('M-3.5 3V-8C-3.5 -12.5 3.5 -12.5 3.5 -8V3Z', WIN)
    )


def log(T):
    return (
        sh(T, 28, 7, 6, 3)
        + P('M-22 -14L20 -16C27 -14 27 2 20 3L-22 4Z', T['t0'])
        + P('M-22 -13L20 -15Q24 -10 22 -6L-22 -4Z', T['t1'])
        + f'<ellipse cx="-22" cy="-5" rx="7" ry="9" fill="{T["t2"]}"/><ellipse cx="-22" cy="-5" rx="3.8" ry="5.2" fill="none" stroke="{T["t1"]}" stroke-width="1.6"/>'
        + P(scallop([(-10, -13), (-4, -19), (6, -19), (12, -14), (2, -9)], 0.6), T['f2'])
    )


def willow(T):
    s = sh(T, 38, 11, 10, 0) + trunk(T, 8, 40)
    o = [
        (-36, -22),
        (-40, -44),
        (-30, -70),
        (-8, -86),
        (14, -84),
        (34, -66),
        (41, -42),
        (37, -20),
        (26, -30),
        (14, -16),
        (2, -32),
        (-10, -16),
        (-22, -30),
    ]
    s += P(scallop(o, 0.58), T['f0']) + P(scallop(scaled(o, 0.93, -1.6, -3), 0.58), T.u('leaf'))
    return s + S(
        'M-26 -62C-32 -52 -33 -44 -32 -34M-10 -76C-17 -62 -18 -48 -16 -34M10 -74C10 -60 8 -48 6 -42M26 -62C30 -52 31 -44 31 -36',
        T['f3'],
        3,
        0.85,
    )


def planet(T):
    return (
        f'<ellipse cx="8" cy="2" rx="16" ry="5" fill="{T["sh"]}" opacity=".2"/><circle cx="0" cy="-46" r="17" fill="#5B3FB0"/><circle cx="-1.5" cy="-47.5" r="15.5" fill="#A98CF0"/>'
        + P('M-15 -52C-6 -48 6 -50 12 -55L14 -50C6 -44 -6 -42 -16.5 -46Z', '#D9C8FF', ' opacity=".8"')
        + S('M-26 -39C-20 -30 22 -44 25 -55', '#FFD24A', 4.5)
        + '<circle cx="-6" cy="-55" r="2.6" fill="#fff"/>'
    )


for f in (
    lighthouse,
    boat,
    jetty,
    pumpkin,
    scarecrow,
    cactus,
    palm,
    mesa,
    tent,
    snowpine,
    snowman,
    igloo,
    crystal,
    lantern,
    observatory,
    lollipop,
    candycane,
    starflower,
    cupcake,
    arch,
    fern,
    bigmushroom,
    log,
    willow,
    planet,
):
    PROPS[f.__name__] = f
PROP_DEFS = '<linearGradient id="snowfill" x1=".2" y1="0" x2=".8" y2="1"><stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#CFE6F7"/></linearGradient><radialGradient id="lampglow"><stop offset="0" stop-color="#FFE98F" stop-opacity=".75"/><stop offset=".4" stop-color="#FFE08A" stop-opacity=".28"/><stop offset="1" stop-color="#FFE08A" stop-opacity="0"/></radialGradient>'


def lilypad(T):
    return lily(T, False)


PROPS['lilypad'] = lilypad


def bed(T, col='a2', seed=3, w=34, m=15):
    # carpet of small blossoms
    R = random.Random(seed)
    q = []
    while len(q) < m:
        a, r = R.uniform(0, 6.28), math.sqrt(R.random())
        x, y = w * r * math.cos(a), w * 0.42 * r * math.sin(a)
        if all(math.hypot(x - i, (y - j) * 1.6) > 7.5 for i, j in q):
            q.append((x, y))
    s = ''.join(tuft(T, w * 0.9 * math.cos(a), w * 0.36 * math.sin(a) + 4, 0.62, 'g2') for a in (0.3, 1.1, 2, 2.8, 3.7, 4.6, 5.5))
    for i, (x, y) in enumerate(sorted(q, key=lambda p: p[1])):
        s += (tuft(T, x + 4, y + 3, 0.5, 'g3') if i % 3 == 0 else '') + flower(
            T, x, y, 2.5, col if i % 4 else 'a1', 'a3' if col != 'a3' else 'a1'
        )
    return s


def bedpink(T):
    return bed(T, 'a2', 3)


def bedgold(T):
    return bed(T, 'a3', 8)


def bedviolet(T):
    return bed(T, 'a4', 5)


def stones(T):
    return (
        P('M-13 0C-14 -6 -9 -9 -4 -9C2 -9 4 -4 3 0Q-5 4 -13 0Z', T['r0'])
        + P('M-12 -1.5C-12 -6 -8 -8 -4 -8C0 -8 2 -5 1.5 -1.5Q-5 1.5 -12 -1.5Z', T['r2'])
        + P('M3 3C3 -2 7 -4 11 -3C15 -2 15 2 14 4Q8 6 3 3Z', T['r0'])
        + P('M4 2C4 -2 7 -3 10 -2.5C13 -2 13 1 12 2.5Q8 4 4 2Z', T['r2'])
    )


def grasspatch(T):
    return tuft(T, -9, 0, 0.9, 'g3') + tuft(T, 0, 3, 1.1, 'g3') + tuft(T, 9, 1, 0.8, 'g3')


for f in (bedpink, bedgold, bedviolet, stones, grasspatch):
    PROPS[f.__name__] = f


def treehouse(T):
    # an old tree with a door
    s = (
        sh(T, 62, 15, 14, 0)
        + P('M-30 2C-22 -8 -21 -24 -22 -46H22C21 -24 22 -8 31 2C24 6 18 2 13 5Q0 10 -12 5C-18 3 -24 6 -30 2Z', T['t0'])
        + P('M-27 1C-19 -8 -18 -24 -19 -46H8C8 -24 8 -8 10 5Q0 8 -11 4C-17 2 -22 4 -27 1Z', T['t1'])
        + S('M-13 -34C-14 -28 -14 -24 -13 -18M14 -36C15 -26 15 -18 17 -10', T['t0'], 2.4, 0.7)
    )
    s += (
        P('M-9 5V-13C-9 -24 9 -24 9 -13V5Q0 8 -9 5Z', '#4A2A1C')
        + P('M-6.5 5V-12.5C-6.5 -20.5 6.5 -20.5 6.5 -12.5V5Z', T['t2'])
        + f'<circle cx="3.5" cy="-6" r="1.3" fill="{T["t0"]}"/>'
    )
    o = [
        (-54, -38),
        (-66, -62),
        (-54, -88),
        (-30, -108),
        (0, -116),
        (30, -108),
        (54, -88),
        (66, -62),
        (54, -38),
        (28, -32),
        (0, -40),
        (-28, -32),
    ]
    s += P(scallop(o, 0.58), T['f0']) + P(scallop(scaled(o, 0.94, -2, -3.6), 0.58), T.u('leaf'))
    s += P(scallop([(2, -52), (18, -68), (44, -70), (54, -56), (38, -42), (18, -42)], 0.58), T['f1'], ' opacity=".5"') + P(
        scallop([(-54, -62), (-48, -84), (-26, -102), (2, -104), (10, -86), (-10, -72), (-32, -56)], 0.58), T.u('leaf-lit'), ' opacity=".8"'
    )
    return s + S('M-10 -58Q-3 -52 5 -58M26 -84Q32 -79 39 -84M-34 -44Q-28 -39 -21 -43', T['f1'], 3.2)


def barn(T):
    s = (
        sh(T, 58, 15, 14, 0)
        + poly([(4, 6), (4, -36), (50, -42), (50, -6)], T['h1'])
        + poly([(4, 6), (4, -36), (50, -42), (50, -33), (4, -26)], T['h0'], ' opacity=".5"')
    )
    s += poly([(-42, -4), (-42, -38), (-33, -56), (-19, -66), (-5, -54), (4, -36), (4, 6)], T['h2'])
    s += S('M15 2V-34M27 0V-36M39 -2V-38', T['h0'], 1.8, 0.5) + S('M-40.5 -5V-37M2.5 4V-35', T['a1'], 3.4)
    s += (
        poly([(-33, -3), (-33, -28), (-6, -25), (-6, 2)], T['a1'])
        + poly([(-30, -4.5), (-30, -24.5), (-9, -22), (-9, 0)], T['h1'])
        + S('M-29 -5.5L-10 -21.5M-29 -23L-10 -2', T['a1'], 2.4)
    )
    s += f'<circle cx="-19" cy="-44" r="6.5" fill="{T["a1"]}"/><circle cx="-19" cy="-44" r="4" fill="{T["t0"]}"/>'
    s += (
        poly([(-19, -74), (28, -80), (44, -70), (-4, -62)], T['roof1'])
        + poly([(-4, -62), (44, -70), (55, -42), (9, -33)], T.u('roof'))
        + poly([(9, -33), (55, -42), (55, -38), (9, -29)], T['roof0'])
    )
    s += S('M-46 -34L-35 -59L-19 -71L-4 -58.5L7 -31', T['roof0'], 7.5) + S('M-46 -36L-35 -61L-19 -73L-4 -60.5L7 -33', T['roof2'], 5)
    return s


def pyramid(T):
    s = (
        sh(T, 66, 16, 16, 0)
        + poly([(-60, -2), (-4, -78), (12, 10)], T['r2'])
        + poly([(12, 10), (-4, -78), (62, -8)], T['r1'])
        + poly([(-60, -2), (-4, -78), (-2, -66), (-46, -1)], T['r3'], ' opacity=".7"')
    )
    A, B, C, Z = (-60, -2), (12, 10), (62, -8), (-4, -78)
    q = lambda a, b, t: (a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t)
    d = ''
    for i, t in enumerate((0.17, 0.35, 0.53, 0.71)):
        l, m, r = q(A, Z, t), q(B, Z, t), q(C, Z, t)
        d += f'M{n(l[0]+2)} {n(l[1]+.3)}L{n(m[0])} {n(m[1])}L{n(r[0]-2)} {n(r[1]+.3)}'
        for j in range(3 - i // 2):
            u = q(l, m, (j + 0.5 + (i % 2) * 0.3) / (3.4 - i // 2))
            v = q(m, r, (j + 0.5 + (i % 2) * 0.3) / (3.4 - i // 2))
            d += f'M{n(u[0])} {n(u[1])}v10M{n(v[0])} {n(v[1])}v10'
    s += S(d, T['r0'], 1.7, 0.4)
    return (
        s
        + P('M-22 4.5V-8C-22 -17 -8 -15 -8 -7V7Z', T['c0'])
        + P('M-20 5V-8C-20 -14 -10 -13 -10 -7V6.5Z', '#5A2C38')
        + P('M-10 -69.6L-4 -78L8 -68L-2 -66Z', T['a3'])
    )


def tower(T):
    s = sh(T, 38, 12, 14, 0) + P('M-25 -3L-21 -76H21L25 -3Q0 10 -25 -3Z', T.u('rock')) + P('M8 4.5L6 -76H21L25 -3Q18 2.5 8 4.5Z', T['r1'])
    s += S('M-19 -20H-11M-8 -34H0M-18 -48H-12M-6 -12H2M-14 -62H-7M10 -24H17M9 -50H15', T['r0'], 2.2, 0.5)
    s += P('M-26 -72Q0 -60 26 -72V-82Q0 -72 -26 -82Z', T['r0']) + P('M-25 -74.5Q0 -63.5 25 -74.5V-82Q0 -72 -25 -82Z', T['r2'])
    s += (
        P('M-27 -80C-18 -92 -6 -106 0 -122C6 -106 18 -92 27 -80Q0 -66 -27 -80Z', T['roof0'])
        + P('M-25.5 -81.5C-17 -92 -6 -105 -1 -119C3 -106 9 -92 12 -76Q-8 -73 -25.5 -81.5Z', T.u('roof'))
        + S('M0 -121V-132', T['t0'], 2.6)
        + P('M1 -133L15 -128.5L1 -124Z', T['a3'])
    )
    s += (
        P('M-9 4V-12C-9 -22 7 -22 7 -12V5Q0 6 -9 4Z', T['t0'])
        + P('M-6.8 4V-11.5C-6.8 -19 4.8 -19 4.8 -11.5V4.5Z', T['t2'])
        + f'<rect x="-6" y="-52" width="10" height="15" rx="5" fill="{T["t0"]}"/><rect x="-4" y="-50" width="6" height="11" rx="3" fill="{WIN}"/>'
    )
    return s


def snowhut(T):
    s = cottage(T)
    return (
        s
        + poly([(-21, -74), (24, -81), (41, -57), (34, -58), (28, -53), (20, -57), (12, -50), (3, -54), (-3, -48)], '#FFFFFF')
        + poly(
            [(-21, -76), (-41, -49), (-36, -48), (-32, -52), (-28, -48), (-20.5, -64), (-9, -52), (-5, -53), (-1, -47), (1, -52)], '#FFFFFF'
        )
        + S('M-15 -70L20 -76', '#DCEBF8', 2.4)
    )


def sandripple(T):
    return S('M-34 -6Q-18 -13 -2 -7T30 -9M-24 3Q-8 -4 8 2T36 0M-30 11Q-16 6 0 10', T['g2'], 2.8, 0.75) + S(
        'M-34 -8.5Q-18 -15.5 -2 -9.5T30 -11.5M-24 .5Q-8 -6.5 8 -.5T36 -2.5', T['g1'], 2, 0.9
    )


def drift(T):
    return P('M-40 6C-34 -8 -20 -14 -4 -12C14 -16 34 -8 42 6Q0 12 -40 6Z', T['g2']) + P(
        'M-38 4C-32 -8 -20 -13 -5 -11C10 -14 26 -8 30 2Q-6 6 -38 4Z', '#FFFFFF'
    )


def leaves(T, seed=4):
    R = random.Random(seed)
    s = ''
    for i in range(15):
        x, y = R.uniform(-34, 34), R.uniform(-13, 13)
        c = T[('f1', 'f2', 'f3', 'h2')[i % 4]]
        s += f'<path transform="translate({n(x)} {n(y)}) rotate({R.randint(0,180)})" d="M-4.5 0Q0 -4 4.5 0Q0 4 -4.5 0Z" fill="{c}"/>'
    return s


def sprinkles(T, seed=6):
    R = random.Random(seed)
    s = ''
    for i in range(12):
        x, y = R.uniform(-36, 36), R.uniform(-14, 14)
        c = ('#FFD24A', '#FFFFFF', '#7FE0C8', '#FF7FB6')[i % 4]
        s += f'<path d="{star(x,y,4.2,2.2,R.randint(0,70))}" fill="{c}" stroke="{c}" stroke-width="1.6" stroke-linejoin="round"/>'
    return s


def fireflies(T, seed=2):
    R = random.Random(seed)
    s = ''
    for i in range(7):
        x, y = R.uniform(-38, 38), R.uniform(-30, 8)
        r = R.uniform(1.5, 2.4)
        s += f'<circle cx="{n(x)}" cy="{n(y)}" r="{n(r*4.5)}" fill="url(#lampglow)"/><circle cx="{n(x)}" cy="{n(y)}" r="{n(r)}" fill="#FFF6B8"/>'
    return s


def heather(T):
    return bed(T, 'a2', 9, 36, 17)


def wheat(T):
    s = ''
    for j, y in enumerate((-10, 0, 10)):
        for i in range(7):
            x = -33 + i * 10 + (j % 2) * 5
            s += (
                S(f'M{x} {y+4}Q{x} {y-4} {x+1.5} {y-9}', '#D39A2C', 2)
                + f'<ellipse cx="{x+2}" cy="{y-11}" rx="2.4" ry="4.6" transform="rotate(12 {x+2} {y-11})" fill="#FFD764"/>'
            )
    return s


for f in (treehouse, barn, pyramid, tower, snowhut, sandripple, drift, leaves, sprinkles, fireflies, heather, wheat):
    PROPS[f.__name__] = f
BOX = json.load(open(os.path.join(os.path.dirname(os.path.abspath(__file__)), 'boxes.json')))  # left, top, right, bottom around the foot
