"""Ruzu, the owl, their saucers and the level buttons.
ruzu(...) and owl(...) take the pose; RUZU and OWL list the poses."""
from base import *

RO = '#0B3F56'  # ruzu contour
OO = '#2A1450'  # owl contour
INK = '#2A1C52'  # pupils, closed eyes
SHD = '#2B1B4D'

CHAR_DEFS = '''
<!-- ruzu -->
<linearGradient id="rz-body" gradientUnits="userSpaceOnUse" x1="40" y1="24" x2="102" y2="118"><stop offset="0" stop-color="#A8FBDD"/><stop offset=".42" stop-color="#41E0C5"/><stop offset="1" stop-color="#13AFB0"/></linearGradient>
<linearGradient id="star-fill" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFF29A"/><stop offset="1" stop-color="#FFB51F"/></linearGradient>
<linearGradient id="eye-white" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#B9E3EA"/><stop offset=".3" stop-color="#fff"/></linearGradient>
<linearGradient id="rz-pupil" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#1B1138"/><stop offset=".5" stop-color="#2C1C58"/><stop offset="1" stop-color="#6F4FC0"/></linearGradient>
<!-- owl -->
<linearGradient id="ow-body" gradientUnits="userSpaceOnUse" x1="40" y1="60" x2="124" y2="176"><stop offset="0" stop-color="#A873E8"/><stop offset=".5" stop-color="#7843BD"/><stop offset="1" stop-color="#4E2A8C"/></linearGradient>
<linearGradient id="ow-hat" gradientUnits="userSpaceOnUse" x1="48" y1="10" x2="118" y2="58"><stop offset="0" stop-color="#6A55A6"/><stop offset=".4" stop-color="#41307A"/><stop offset="1" stop-color="#281A50"/></linearGradient>
<linearGradient id="ow-cream" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFF7E8"/><stop offset="1" stop-color="#E6CDF3"/></linearGradient>
<linearGradient id="gold-fill" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFE787"/><stop offset="1" stop-color="#F79A16"/></linearGradient>
<radialGradient id="ow-iris" cx=".4" cy=".35" r=".7"><stop offset="0" stop-color="#FFE672"/><stop offset="1" stop-color="#F58A1C"/></radialGradient>
'''

# ---------------------------------------------------------------- ruzu (box 140 x 140, ground at y 134)
BODY = 'M70 28C99 28 118 46 118 70C118 94 101 109 76 111C69 119 58 124 45 124C51 119 53 113 52 107C34 102 22 89 22 70C22 46 41 28 70 28Z'


def limb(label, d, w=11, t=None, finger=None):
    s = f'<path d="{d}" stroke="{RO}" stroke-width="{n(w+5.6)}"/>'
    if finger:
        s += f'<path d="{finger}" stroke="{RO}" stroke-width="11.6"/><path d="{finger}" stroke="url(#rz-body)" stroke-width="6"/>'
    s += f'<path d="{d}" stroke="url(#rz-body)" stroke-width="{n(w)}"/>'
    return g(label, s, t=t, extra=' fill="none" stroke-linecap="round" stroke-linejoin="round"')


def feeler(d, sx, sy, rot=-80):
    st = star(sx, sy, 9.5, 5.2, rot)
    s = ''
    s += f'<path d="{d}" fill="none" stroke="{RO}" stroke-width="11.6" stroke-linecap="round"/><path d="{d}" fill="none" stroke="url(#rz-body)" stroke-width="6" stroke-linecap="round"/>'
    s += f'<path d="{st}" fill="{RO}" stroke="{RO}" stroke-width="9.4" stroke-linejoin="round"/><path d="{st}" fill="url(#star-fill)" stroke="#FFC83C" stroke-width="3.8" stroke-linejoin="round"/>'
    s += f'<path d="M{n(sx-4)} {n(sy-2.5)}L{n(sx-1)} {n(sy-5.6)}" stroke="#fff" stroke-width="2.2" stroke-linecap="round"/>'
    return g('$feeler', s)


def rz_body():
    return g(
        '$body',
        f'<path d="{BODY}" fill="url(#rz-body)"/>',
        '<path d="M118 70C118 94 101 109 76 111C69 119 58 124 45 124C48 121 50 118 51 115C58 114 63 111 67 105C91 103 109 88 112 50C116 56 118 62 118 70Z" fill="#0A7C93" opacity=".36"/>',
        '<path d="M114.2 73C112 91 99 104 76 107" fill="none" stroke="#9BF7EA" stroke-width="2.4" stroke-linecap="round" opacity=".6"/>',
        '<path d="M30.5 61C33.5 47 45 38 59 35C51 41 41 49 38.5 63C37.5 69 29.5 68 30.5 61Z" fill="#fff" opacity=".66"/><circle cx="34" cy="75" r="2.6" fill="#fff" opacity=".55"/>',
    )


def lid(cx, cy, rx, ry, yl, yr, sag, fill, line):
    # upper lid of an ellipse: everything above the line from (left, yl) to (right, yr)
    def px(y, s):
        v = max(-1, min(1, (y - cy) / ry))
        return cx + s * rx * math.sqrt(1 - v * v)

    xl, xr = px(yl, -1), px(yr, 1)
    a = f'M{n(xl)} {n(yl)}A{n(rx)} {n(ry)} 0 0 1 {n(xr)} {n(yr)}Q{n((xl+xr)/2)} {n((yl+yr)/2+sag)} {n(xl)} {n(yl)}Z'
    return f'<path d="{a}" fill="{fill}" stroke="{fill}" stroke-width="1.2"/><path d="M{n(xl)} {n(yl)}Q{n((xl+xr)/2)} {n((yl+yr)/2+sag)} {n(xr)} {n(yr)}" fill="none" stroke="{line}" stroke-width="3" stroke-linecap="round"/>'


EX = (53.5, 86.5)
EY = 66


def eyes(kind='open', gx=0, gy=0, size=1):
    s = ''
    if kind in ('open', 'sad', 'wide', 'wink'):
        for i, x in enumerate(EX):
            if kind == 'wink' and i == 1:
                continue
            s += f'<ellipse cx="{x}" cy="{EY}" rx="16" ry="18.5" fill="url(#eye-white)"/>'
        for i, x in enumerate(EX):
            if kind == 'wink' and i == 1:
                continue
            px = x + (2.6 if i == 0 else -2.6) + gx
            py = EY + 2 + gy
            rx, ry = 10.5 * size, 13.5 * size
            s += f'<ellipse cx="{n(px)}" cy="{n(py)}" rx="{n(rx)}" ry="{n(ry)}" fill="url(#rz-pupil)"/><circle cx="{n(px-3.4*size)}" cy="{n(py-5.5*size)}" r="{n(4.6*size)}" fill="#fff"/><circle cx="{n(px+4*size)}" cy="{n(py+5*size)}" r="{n(2.3*size)}" fill="#fff" opacity=".8"/>'
    if kind == 'sad':
        s += lid(EX[0], EY, 16.4, 18.9, EY - 2, EY - 13, -2, '#52DCC6', RO) + lid(EX[1], EY, 16.4, 18.9, EY - 13, EY - 2, -2, '#36CDBE', RO)
    if kind == 'happy':
        for x in EX:
            s += f'<path d="M{x-12} {EY+5}Q{x} {EY-17} {x+12} {EY+5}" fill="none" stroke="{INK}" stroke-width="6" stroke-linecap="round"/>'
    if kind == 'wink':
        x = EX[1]
        s += f'<path d="M{x-12} {EY+5}Q{x} {EY-17} {x+12} {EY+5}" fill="none" stroke="{INK}" stroke-width="6" stroke-linecap="round"/>'
    if kind == 'blink':
        for x in EX:
            s += (
                f'<path d="M{x-13} {EY+2}Q{x} {EY+12} {x+13} {EY+2}" fill="none" stroke="{INK}" stroke-width="5.4" stroke-linecap="round"/>'
            )
    return g('$eyes', s)


def cheeks():
    return g(
        '$cheeks',
        '<ellipse cx="35.5" cy="88" rx="6.5" ry="4.2" fill="#FF9C9C" opacity=".9"/><ellipse cx="104" cy="87" rx="6.2" ry="4.2" fill="#FF9C9C" opacity=".9"/>',
    )


def mouth(kind='open', dx=0, dy=0):
    M = '#6A1B45'
    k = {
        'open': f'<path d="M60 87.5Q70 91 80 87.5Q80 101 70 101Q60 101 60 87.5Z" fill="{M}" stroke="{M}" stroke-width="1.6" stroke-linejoin="round"/><path d="M64 98.5Q70 92.5 76 98.5Q73.5 101 70 101Q66.5 101 64 98.5Z" fill="#FF8482"/>',
        'laugh': f'<path d="M55 86Q70 91 85 86Q86 105 70 105Q54 105 55 86Z" fill="{M}" stroke="{M}" stroke-width="1.6" stroke-linejoin="round"/><path d="M58.5 87.7Q70 91 81.5 87.7L81 91Q70 94 59 91Z" fill="#fff"/><path d="M61 101Q70 92.5 79 101Q75.5 105 70 105Q64.5 105 61 101Z" fill="#FF8482"/>',
        'smile': f'<path d="M61 90Q70 98 79 90" fill="none" stroke="{M}" stroke-width="4" stroke-linecap="round"/>',
        'sad': f'<path d="M62 98Q70 89.5 78 98" fill="none" stroke="{M}" stroke-width="4" stroke-linecap="round"/>',
        'o': f'<ellipse cx="70" cy="95" rx="6" ry="7.5" fill="{M}"/><path d="M66.2 99Q70 94.5 73.8 99Q72.5 102 70 102Q67.5 102 66.2 99Z" fill="#FF8482"/>',
        'side': f'<path d="M66 92Q76 97 82 88" fill="none" stroke="{M}" stroke-width="4" stroke-linecap="round"/>',
    }[kind]
    return g('$mouth', k, t=f'translate({dx} {dy})' if dx or dy else None)


ARM_L = 'M29 82C20 83 15 89 14 96'  # hanging
ARM_R = 'M111 82C120 83 125 89 126 96'
F0 = 'M72 32C72 23 76 17 83 15'


def ruzu(
    label,
    armL=ARM_L,
    armR=ARM_R,
    feel=F0,
    starat=(87, 15, -80),
    eye='open',
    gx=0,
    gy=0,
    size=1,
    mo='open',
    body_t=None,
    shadow=(70, 134, 30, 5),
    front='',
    back='',
    fingerR=None,
    brows='',
    over='',
):
    s = ''
    if shadow:
        x, y, rx, ry = shadow
        s += g('$shadow', f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{SHD}" opacity=".26"/>')
    inner = back + f'<path inkscape:label="$contour" d="{BODY}" fill="{RO}" stroke="{RO}" stroke-width="5.6" stroke-linejoin="round"/>'
    inner += feeler(feel, *starat)
    if armL:
        inner += limb('$arm-left', armL)
    if armR:
        inner += limb('$arm-right', armR, finger=fingerR)
    inner += rz_body() + cheeks() + eyes(eye, gx, gy, size) + brows + mouth(mo) + front
    s += g('$figure', inner, t=body_t) if body_t else inner
    return g(label, s + over)


def mini_tile(ch, x, y, s=1, rot=0):
    return (
        f'<g inkscape:label="$tile" transform="translate({x} {y}) rotate({rot}) scale({s})"><rect width="44" height="44" rx="10.5" fill="#94500F"/><rect x="1.6" y="1.6" width="40.8" height="40.8" rx="9" fill="#D08A3C"/><rect x="1.6" y="1.6" width="40.8" height="36" rx="9" fill="url(#honey)"/><path d="M6 11Q6.5 6.5 11 6" fill="none" stroke="#fff" stroke-width="2.6" stroke-linecap="round"/>'
        + text(22, 31, ch, 31, '#804317', '#FBCB80', 4.4)
        + '</g>'
    )


TILE_DEFS = '<linearGradient id="honey" x1=".3" y1="0" x2=".7" y2="1"><stop offset="0" stop-color="#FFE7B2"/><stop offset="1" stop-color="#F7C06E"/></linearGradient>'


def brow(d):
    return g('$brows', f'<path d="{d}" fill="none" stroke="{RO}" stroke-width="4" stroke-linecap="round"/>')


RUZU = [
    ('neutral', lambda: ruzu('$ruzu-neutral', mo='smile')),
    (
        'greeting',
        lambda: ruzu(
            '$ruzu-greeting',
            armR='M111 78C121 74 126 65 126 55',
            mo='open',
            body_t='translate(0 1) rotate(-5 70 80)',
            over='<path d="M133 40Q137 45 137 51M126 35Q129 36 131 38" fill="none" stroke="#0B3F56" stroke-width="2.8" stroke-linecap="round" opacity=".55"/>',
        ),
    ),
    (
        'happy',
        lambda: ruzu(
            '$ruzu-happy',
            armL='M29 76C19 71 14 62 15 52',
            armR='M111 76C121 71 126 62 125 52',
            eye='happy',
            mo='laugh',
            body_t='translate(0 2)',
            shadow=(70, 136, 23, 4),
            feel='M70 32C69 26 69 22 70 17',
            starat=(70, 15, -90),
        ),
    ),
    ('blink', lambda: ruzu('$ruzu-blink', eye='blink', mo='smile')),
    (
        'sad',
        lambda: ruzu(
            '$ruzu-sad',
            armL='M30 86C23 90 21 97 22 104',
            armR='M110 86C117 90 119 97 118 104',
            eye='sad',
            gy=4,
            mo='sad',
            body_t='translate(-3.5 9) scale(1.05 .93)',
            feel='M72 32C74 20 88 15 100 19C108 22 112 27 113 31',
            starat=(115, 36, -60),
            shadow=(70, 134, 33, 5.4),
            over='<path inkscape:label="$tear" d="M37 84C41 90 42 93 42 96A5 5 0 0 1 32 96C32 93 33 90 37 84Z" fill="#D9F6FF" stroke="#2B8FB8" stroke-width="1.8"/>',
        ),
    ),
    (
        'pointing',
        lambda: ruzu(
            '$ruzu-pointing',
            armR='M108 78C114 78 119 76 124 73',
            fingerR='M124 72L136 69',
            armL='M29 84C21 89 22 97 29 98',
            gx=3.2,
            gy=0,
            mo='side',
            body_t='translate(-3 0) rotate(3 70 80)',
        ),
    ),
    (
        'amazed',
        lambda: ruzu(
            '$ruzu-amazed',
            armL='M29 82C22 84 20 90 24 95',
            armR='M111 82C118 84 120 90 116 95',
            size=0.72,
            gy=-1,
            mo='o',
            feel='M70 32C70 26 70 22 70 16',
            starat=(70, 13, -90),
            brows=brow('M43 40Q51 34 59 37M81 37Q89 34 97 40'),
            body_t='translate(0 4) scale(1 .97)',
        ),
    ),
    (
        'letter',
        lambda: ruzu(
            '$ruzu-letter',
            armL='M29 82C20 83 15 89 14 96',
            armR='M110 78C118 76 123 70 124 62',
            eye='open',
            gx=2.6,
            gy=-2.5,
            mo='open',
            body_t='translate(-5 2)',
            feel='M68 32C68 23 64 17 57 15',
            starat=(53, 15, -100),
            shadow=(65, 134, 30, 5),
            over=mini_tile('R', 110, 27, 0.66, 10),
        ),
    ),
]


def ruzu_head(label='$ruzu-head', eye='open', mo='open'):
    # no arms, stronger contour, for pictures up to 48 units: body box 110 x 124 from 15,4
    return g(
        label,
        f'<path d="{BODY}" fill="{RO}" stroke="{RO}" stroke-width="8.5" stroke-linejoin="round"/>'
        + feeler(F0, 87, 15, -80)
        + rz_body()
        + cheeks()
        + eyes(eye)
        + mouth(mo),
    )


# ---------------------------------------------------------------- the owl (box 176 x 188, ground at y 178)
BODYO = 'M80 56C108 56 128 74 131 100C134 132 118 164 80 164C42 164 26 132 29 100C32 74 52 56 80 56Z'


def p(d, fill, stroke=None, w=0, extra=''):
    s = f' stroke="{stroke}" stroke-width="{n(w)}" stroke-linejoin="round" stroke-linecap="round"' if stroke else ''
    return f'<path d="{d}" fill="{fill}"{s}{extra}/>'


def feet(dy=0):
    s = ''
    for x in (60, 100):
        s += p(
            f'M{x-14} 170C{x-16} 162 {x-9} 158 {x-5} 162C{x-4} 157 {x+4} 157 {x+5} 162C{x+9} 158 {x+16} 162 {x+14} 170C{x+13} 175 {x-13} 175 {x-14} 170Z',
            'url(#gold-fill)',
            OO,
            3.2,
        ) + p(f'M{x-5} 165V169M{x+5} 165V169', 'none', '#C86F0C', 2.4)
    return g('$feet', s, t=f'translate(0 {dy})' if dy else None)


def wing(side='l', t=None):
    # left wing hanging; shoulder (pivot) at 36,100. The right one is the same, mirrored about x = 80
    d = 'M37 94C24 98 12 116 14 142C15 147 20 147 23 143C25 149 31 149 33 143C36 148 42 145 43 138C47 124 46 106 37 94Z'
    s = (
        p(d, 'url(#ow-body)', OO, 5.6)
        + p(d, '#8B55D2')
        + p('M22 122C22 130 22 136 23 141M32 120C33 130 33 136 33 141', 'none', '#5E3599', 2.6)
        + p('M22 112C25 106 29 102 33 100', 'none', '#C49BF5', 3, ' opacity=".8"')
    )
    inner = f'<g transform="{t}">{s}</g>' if t else s
    if side == 'r':
        return g('$wing-right', inner, t='matrix(-1 0 0 1 160 0)')
    return g('$wing-left', inner)


def wing_up(side='l', t=None):
    # spread wing; shoulder (pivot) at 38,112
    d = 'M42 128C28 130 12 122 3 106C0 100 5 95 10 98C4 89 9 82 17 86C13 77 20 72 27 78C36 86 42 98 44 110Z'
    s = (
        p(d, '#8B55D2', OO, 5.6)
        + p(d, '#8B55D2')
        + p('M11 99C16 106 24 111 32 113M18 87C22 94 29 101 36 104', 'none', '#5E3599', 2.6)
        + p('M25 82C31 87 35 93 37.5 99', 'none', '#C49BF5', 2.6, ' opacity=".8"')
    )
    inner = f'<g transform="{t}">{s}</g>' if t else s
    if side == 'r':
        return g('$wing-right', inner, t='matrix(-1 0 0 1 160 0)')
    return g('$wing-left', inner)


def obody():
    s = p(BODYO, 'url(#ow-body)') + p(
        'M131 100C134 132 118 164 80 164C66 164 55 160 47 153C92 158 118 134 119 80C126 86 130 93 131 100Z',
        '#2A1450',
        extra=' opacity=".3"',
    )
    s += p('M127.5 104C129 130 116 157 86 160', 'none', '#B890F0', 2.4, ' opacity=".5"')
    s += g(
        '$chest',
        p('M80 116C100 116 109 122 107 136C105 150 93 158 80 158C67 158 55 150 53 136C51 122 60 116 80 116Z', 'url(#ow-cream)')
        + ''.join(
            p(f'M{x-5} {y}Q{x} {y+6.5} {x+5} {y}', 'none', '#B893D6', 2.6)
            for x, y in ((66, 137), (80, 137), (94, 137), (73, 147), (87, 147))
        ),
    )
    return g('$body', s)


def face_disc():
    return g(
        '$face',
        p(
            'M80 74C88 64 114 64 119 84C123 104 106 116 92 115C86 115 82 112 80 109C78 112 74 115 68 115C54 116 37 104 41 84C46 64 72 64 80 74Z',
            'url(#ow-cream)',
        )
        + p(
            'M44 96C48 108 58 113 68 112.5C74 112.5 78 109.5 80 106.5C82 109.5 86 112.5 92 112.5C102 113 112 108 116 96',
            'none',
            '#C9A4E2',
            2.2,
            ' opacity=".8"',
        ),
    )


EO = (61, 99)


def oeyes(kind='calm', gx=0, gy=0):
    s = ''
    y = 90
    if kind in ('hit',):
        s += p('M52 84L68 91L52 98M108 84L92 91L108 98', 'none', INK, 5.4)
        return g('$eyes', s)
    if kind == 'dizzy':
        for x in EO:
            s += f'<circle cx="{x}" cy="{y}" r="15.5" fill="#fff" stroke="#7A4FB0" stroke-width="2"/>'
            s += p(
                f'M{x} {y}C{x+1} {y-3} {x+5} {y-2} {x+4.5} {y+1.5}C{x+4} {y+6} {x-4} {y+6.5} {x-6} {y+1}C{x-7.5} {y-6} {x} {y-10.5} {x+6} {y-7.5}C{x+10} {y-5} {x+11} {y} {x+10} {y+3}',
                'none',
                INK,
                3,
            )
        return g('$eyes', s)
    if kind == 'smug':
        for x in EO:
            s += p(f'M{x-12} {y+4}Q{x} {y-13} {x+12} {y+4}', 'none', INK, 5.4)
        return g('$eyes', s)
    r = 16.5 if kind == 'worried' else 15.5
    for x in EO:
        s += f'<circle cx="{x}" cy="{y}" r="{r}" fill="#fff" stroke="#7A4FB0" stroke-width="2"/>'
        ir, pr = (11.5, 6.5) if kind != 'worried' else (8.5, 4.2)
        s += f'<circle cx="{n(x+gx)}" cy="{n(y+1+gy)}" r="{ir}" fill="url(#ow-iris)"/><circle cx="{n(x+gx)}" cy="{n(y+1.5+gy)}" r="{pr}" fill="{INK}"/><circle cx="{n(x+gx-2.8)}" cy="{n(y-1.8+gy)}" r="{2.7 if kind!="worried" else 1.8}" fill="#fff"/>'
        if kind == 'calm':
            s += lid(x, y, 16.4, 16.4, y - 2.5, y - 2.5, -3, '#9A66DC', OO)
        if kind == 'closed':
            s += (
                f'<circle cx="{x}" cy="{y}" r="16.4" fill="#9A66DC"/>'
                + p(f'M{x-14} {y+4}Q{x} {y+12} {x+14} {y+4}', 'none', OO, 3.4)
                + p(f'M{x-9} {y-6}Q{x-5} {y-11} {x+2} {y-11.5}', 'none', '#C9A2F6', 2.6, ' opacity=".8"')
            )
        if kind == 'down':
            s += lid(x, y, 16.4, 16.4, y + 1, y + 1, 2, '#9A66DC', OO)
    return g('$eyes', s)


def beak(kind='closed'):
    if kind == 'closed':
        s = p('M71.5 100Q80 92 88.5 100Q88 112 80 118Q72 112 71.5 100Z', 'url(#gold-fill)', OO, 3.2) + p(
            'M76.5 101Q79 98 82 98.5', 'none', '#FFF3B8', 2.4
        )
    else:
        w, h = {'open': (7.5, 119), 'laugh': (10.5, 123)}[kind]
        s = p(f'M{80-w} 104Q80 108 {80+w} 104Q{80+w} {h} 80 {h}Q{80-w} {h} {80-w} 104Z', '#7A1F49', OO, 3.2)
        s += p(
            f'M{80-w*.6:.1f} {h-3.4}Q80 {h-8} {80+w*.6:.1f} {h-3.4}Q{80+w*.35:.1f} {h-1.4} 80 {h-1.4}Q{80-w*.35:.1f} {h-1.4} {80-w*.6:.1f} {h-3.4}Z',
            '#FF8482',
        )
        s += p('M69.5 101Q80 90 90.5 101Q89 107.5 80 111Q71 107.5 69.5 101Z', 'url(#gold-fill)', OO, 3.2) + p(
            'M75.5 101Q78.5 97.5 82 97.5', 'none', '#FFF3B8', 2.4
        )
    return g('$beak', s)


def brows(a=0, dy=0):
    L = 'M80 82C72 71 54 64 23 63C30 74 43 78.5 54 78.5C65 78.5 73 82 80 91Z'

    def one(lbl, t):
        return g(lbl, p(L, '#54308F', OO, 3) + p('M33 67C46 68 58 70 67 75', 'none', '#8E62CC', 2.4, ' opacity=".9"'), t=t)

    rot = f'rotate({a} 56 74)' if a else ''
    tr = f'translate({-2.6 if a<-4 else 0} {dy})' if dy or a < -4 else ''
    return g(
        '$brows',
        one('$brow-left', (tr + ' ' + rot).strip() or None)
        + g('$brow-right-mirror', one('$brow-right', (tr + ' ' + rot).strip() or None), t='matrix(-1 0 0 1 160 0)'),
    )


def hat(t='rotate(-6 80 60)', crushed=False):
    brim = 'M34 58C34 49 126 49 126 58C126 69 34 69 34 58Z'
    if crushed:
        crown = 'M52 57L46 46L56 41L48 31C60 24 98 22 110 30L104 41L113 46L108 57Z'
    else:
        crown = 'M53.5 58L48 16C56 10 104 10 112 16L106.5 58Z'
    s = p(crown, OO, OO, 5.6) + p(brim, OO, OO, 5.6) + p(brim, 'url(#ow-hat)') + p(crown, 'url(#ow-hat)')
    if not crushed:
        s += p('M48 16C56 10 104 10 112 16C104 21.5 56 21.5 48 16Z', '#5A4696')
        s += p('M51.7 44L53.5 58C64 63 96 63 106.5 58L108.3 44C96 50 64 50 51.7 44Z', 'url(#hatband)')
        st = star(80, 54, 6.4, 3.3, -90)
        s += p(st, '#B05A00', '#B05A00', 4) + p(st, 'url(#star-fill)', '#FFC83C', 1.4)
        s += p('M54.5 23L57 41', 'none', '#A08CDC', 3.6, ' opacity=".75"')
    else:
        s += p('M56 41C70 46 92 46 104 41M46 46C60 52 96 52 113 46', 'none', OO, 2.6) + p(
            'M47.5 49L52 57C62 62 98 62 108 57L111.5 49C96 55 62 55 47.5 49Z', 'url(#hatband)'
        )
    s += p('M39 60C46 64.5 60 66 72 66.2', 'none', '#8C78CC', 2.4, ' opacity=".85"')
    return g('$hat', s, t=t)


def tie(t=None):
    return g(
        '$tie',
        p(
            'M80 124C72 116 64 115 62 118C60 122 60 129 62 132C65 135 73 132 80 126C87 132 95 135 98 132C100 129 100 122 98 118C96 115 88 116 80 124Z',
            'url(#hatband)',
            OO,
            3,
        )
        + f'<circle cx="80" cy="125" r="4.2" fill="#8FF0E0" stroke="{OO}" stroke-width="2.6"/>',
        t=t,
    )


OWL_DEFS = '<linearGradient id="hatband" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#63E6D2"/><stop offset=".45" stop-color="#22BDB2"/><stop offset="1" stop-color="#0F8791"/></linearGradient>'


def contour():
    return f'<path inkscape:label="$contour" d="{BODYO}" fill="{OO}" stroke="{OO}" stroke-width="5.6"/>'


def shadow(rx=50, cx=82):
    return g('$shadow', f'<ellipse cx="{cx}" cy="168" rx="{rx}" ry="6.5" fill="{SHD}" opacity=".28"/>')


def feather(x, y, r, s=1):
    return (
        f'<g transform="translate({x} {y}) rotate({r}) scale({s})">'
        + p('M0 12C-6 7 -8 -4 -3 -14C5 -11 8 -3 5.5 3.5L2.5 2.5L4 7.5C3 10 1.5 11.5 0 12Z', '#A877EA', OO, 2.8)
        + p('M-1.5 -6C0 0 0 8 -1 16', 'none', '#5E3599', 2)
        + '</g>'
    )


def drop(x, y, s=1):
    return f'<path transform="translate({x} {y}) scale({s})" d="M0 -8C4 -2 5 1 5 3.5A5 5 0 0 1 -5 3.5C-5 1 -4 -2 0 -8Z" fill="#D9F6FF" stroke="#2B8FB8" stroke-width="1.8"/>'


def spark(x, y, r, c='#FFF3A0'):
    return f'<path d="M{x} {y-r}Q{x} {y} {x+r} {y}Q{x} {y} {x} {y+r}Q{x} {y} {x-r} {y}Q{x} {y} {x} {y-r}Z" fill="{c}"/>'


def owl(
    label,
    eye='calm',
    bk='closed',
    brow=(0, 0),
    h='rotate(-6 80 60)',
    crushed=False,
    wl=None,
    wr=None,
    body_t=None,
    gx=0,
    gy=0,
    front='',
    back='',
    wings='down',
    sh=50,
):
    s = shadow(sh) + feet()
    inner = back + contour()
    L, Rw = (wings, wings) if isinstance(wings, str) else wings
    if L == 'up':
        inner += wing_up('l', wl)
    if Rw == 'up':
        inner += wing_up('r', wr)
    inner += obody() + face_disc() + oeyes(eye, gx, gy) + tie('translate(0 3)') + beak(bk) + brows(*brow)
    if L == 'down':
        inner += wing('l', wl)
    if Rw == 'down':
        inner += wing('r', wr)
    inner += (hat(h, crushed) if h else '') + front
    return g(label, g('$all', s + g('$figure', inner, t=body_t), t='translate(4 10)'))  # box 176 x 188


def mirror(x, y, r):
    return g(
        '$mirror',
        p('M0 16V40', 'none', OO, 10)
        + p('M0 16V40', 'none', '#F7A62A', 5)
        + f'<ellipse rx="16" ry="18.5" fill="url(#gold-fill)" stroke="{OO}" stroke-width="3.2"/><ellipse rx="11" ry="13.5" fill="#BDEBF5" stroke="#A8560A" stroke-width="1.8"/>'
        + p('M-6 -3C-5 -7 -3 -9 0 -10M-5 4L5 -6', 'none', '#fff', 2.6),
        t=f'translate({x} {y}) rotate({r})',
    )


OWL = [
    ('calm', lambda: owl('$owl-calm')),
    ('blinking', lambda: owl('$owl-blinking', eye='closed')),
    (
        'hit',
        lambda: owl(
            '$owl-hit',
            eye='hit',
            bk='open',
            brow=(-8, -7),
            h='translate(10 -14) rotate(15 80 60)',
            body_t='rotate(5 80 165)',
            wings='up',
            wl='rotate(14 38 112)',
            wr='rotate(14 38 112)',
            front=feather(8, 50, -42, 1.1) + feather(27, 27, 14, 0.95) + feather(150, 38, 44, 1),
        ),
    ),
    (
        'worried',
        lambda: owl(
            '$owl-worried',
            eye='worried',
            bk='open',
            brow=(-17, -5),
            h='translate(2 -5) rotate(-13 80 60)',
            gx=4,
            gy=1,
            front=drop(143, 86) + drop(20, 88, 0.8),
        ),
    ),
    (
        'beaten',
        lambda: owl(
            '$owl-beaten',
            eye='dizzy',
            bk='open',
            brow=(-20, 2),
            h='translate(-2 6) rotate(-9 80 60)',
            crushed=True,
            body_t='translate(-4 10) scale(1.05 .94)',
            front='',
        ),
    ),
    (
        'triumphant',
        lambda: owl(
            '$owl-triumphant',
            eye='smug',
            bk='laugh',
            brow=(-7, -4),
            h='translate(0 -3) rotate(-10 80 60)',
            wings='up',
            front=spark(14, 54, 9, '#FFC93C') + spark(148, 48, 12, '#FFC93C') + spark(136, 24, 6, '#FFC93C'),
        ),
    ),
    (
        'greeting',
        lambda: owl(
            '$owl-greeting', h='translate(33 5) rotate(24 80 60) scale(.88)', wings=('down', 'up'), wr='translate(1 -6) rotate(34 38 112)'
        ),
    ),
    (
        'vain',
        lambda: owl(
            '$owl-vain',
            eye='calm',
            brow=(-6, -3),
            wings=('down', 'up'),
            wr='rotate(4 38 112)',
            front=mirror(144, 84, 12) + spark(154, 56, 6, '#FFC93C'),
            gx=5,
            gy=-1,
            h='translate(-3 -2) rotate(-9 80 60)',
        ),
    ),
]


def owl_head(label='$owl-head'):
    # head only, for badges and pictures up to 48 units: box 120 x 124 after moving it by -20,-8
    h = 'M80 58C108 58 127 76 128 98C129 119 110 131 80 131C50 131 31 119 32 98C33 76 52 58 80 58Z'
    return g(
        label,
        p(h, OO, OO, 8)
        + p(h, 'url(#ow-body)')
        + face_disc()
        + oeyes('calm')
        + beak('closed')
        + brows()
        + hat('translate(0 1) rotate(-6 80 60)'),
    )


# ---------------------------------------------------------------- saucers (box 160 x 112)
SAU_DEFS = '''
<linearGradient id="rzs-hull" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#A8FBDD"/><stop offset=".4" stop-color="#41E0C5"/><stop offset="1" stop-color="#0E9AA6"/></linearGradient>
<linearGradient id="rzs-bowl" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#2BB9B4"/><stop offset="1" stop-color="#0A6F88"/></linearGradient>
<linearGradient id="rzs-cream" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFFDF2"/><stop offset="1" stop-color="#F6DDB0"/></linearGradient>
<linearGradient id="glass" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#F2FFFF" stop-opacity=".85"/><stop offset=".5" stop-color="#BDF2F5" stop-opacity=".45"/><stop offset="1" stop-color="#6CCFE2" stop-opacity=".6"/></linearGradient>
<linearGradient id="ows-hull" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#B07CF0"/><stop offset=".45" stop-color="#7843BD"/><stop offset="1" stop-color="#45237F"/></linearGradient>
<linearGradient id="ows-bowl" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#5F3A9E"/><stop offset="1" stop-color="#2C1656"/></linearGradient>
<linearGradient id="beam" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#FFF8B8" stop-opacity=".85"/><stop offset="1" stop-color="#FFF8B8" stop-opacity="0"/></linearGradient>
'''
# both saucers: box 160 x 112; hull centre 80,74


def lamps(col, hi, out, pts):
    return ''.join(
        f'<circle cx="{x}" cy="{y}" r="{r}" fill="{col}" stroke="{out}" stroke-width="2.6"/><circle cx="{n(x-r*.3)}" cy="{n(y-r*.35)}" r="{n(r*.36)}" fill="{hi}"/>'
        for x, y, r in pts
    )


RIM = 'M6 74C6 58 154 58 154 74C154 92 6 92 6 74Z'
BOWL = 'M30 82C40 108 120 108 130 82Z'


def hull(out, rimfill, bowlfill, shade, gloss):
    s = (
        p(BOWL, out, out, 5.6)
        + p(RIM, out, out, 5.6)
        + p(BOWL, bowlfill)
        + p('M46 92C58 100 76 102.5 92 102', 'none', '#fff', 2.6, ' opacity=".22"')
        + p(RIM, rimfill)
    )
    s += p('M8 77C24 90 136 90 152 77C146 91 14 91 8 77Z', shade, extra=' opacity=".5"')
    s += p('M14 69C21 65 30 63 39 62', 'none', gloss, 3, ' opacity=".95"')
    return g('$hull', s)


def saucer_ruzu(pilot=True):
    s = hull(RO, 'url(#rzs-hull)', 'url(#rzs-bowl)', '#0A7C93', '#EFFFF8')
    s += p('M34 68C34 59 126 59 126 68C126 79 34 79 34 68Z', '#0A7C93', extra=' opacity=".45"')
    dome = 'M42 66C40 36 58 19 80 19C102 19 120 36 118 66C112 75 48 75 42 66Z'
    d = (
        p(dome, RO, RO, 5.6)
        + p('M80 19V14', 'none', RO, 9)
        + p(star(80, 11.5, 6.6, 3.5, -90), RO, RO, 8)
        + p(star(80, 11.5, 6.6, 3.5, -90), 'url(#star-fill)', '#FFC83C', 2.6)
    )
    d += p(dome, '#1E7F96')
    if pilot:
        d += '<g inkscape:label="$pilot">' + p(
            'M80 33C97 33 109 45 109 59C109 64 107.5 67.5 105 70.5C92 73.5 68 73.5 55 70.5C52.5 67.5 51 64 51 59C51 45 63 33 80 33Z',
            'url(#rz-mini)',
        )
        for x in (71, 89):
            d += f'<ellipse cx="{x}" cy="54" rx="8.8" ry="10.4" fill="#fff"/>'
        for x in (72.6, 87.4):
            d += f'<ellipse cx="{x}" cy="55" rx="5.9" ry="7.6" fill="#2C1C58"/><circle cx="{x-1.8}" cy="51.8" r="2.6" fill="#fff"/>'
        d += p('M76.5 66Q80 69.5 83.5 66', 'none', '#6A1B45', 2.2) + '</g>'
    d += p(dome, 'url(#glass)')
    d += p('M50.5 57C49.5 42 57 31 69 26.5C63 33 58.5 42 58 56C57.5 61.5 51 62.5 50.5 57Z', '#fff', extra=' opacity=".8"') + p(
        'M110.5 43C112.5 48 113 54 112.5 60', 'none', '#fff', 2.6, ' opacity=".7"'
    )
    s += g('$dome', d)
    s += lamps('#FFD24A', '#FFF8CF', '#A8560A', ((19.5, 75.5, 4.4), (47, 82.5, 5), (80, 84.5, 5.4), (113, 82.5, 5), (140.5, 75.5, 4.4)))
    return g('$saucer-ruzu', s)


def saucer_owl():
    fin = 'M30 66C22 60 12 50 3 47C3 58 8 68 17 74Z'
    fin2 = 'M130 66C138 60 148 50 157 47C157 58 152 68 143 74Z'
    s = g('$fins', p(fin, OO, OO, 5.6) + p(fin2, OO, OO, 5.6) + p(fin, '#8B55D2') + p(fin2, '#6A3DA8'))
    s += hull(OO, 'url(#ows-hull)', 'url(#ows-bowl)', '#2A1450', '#E6D0FF')
    s += p('M40 68C40 60 124 60 124 68C124 79 40 79 40 68Z', '#2A1450', extra=' opacity=".45"')
    crown = 'M52 67L46.5 18C56 11 104 11 113.5 18L108 67C98 74 62 74 52 67Z'
    d = p(crown, OO, OO, 5.6) + p(crown, 'url(#ow-hat)') + p('M46.5 18C56 11 104 11 113.5 18C104 24 56 24 46.5 18Z', '#5A4696')
    d += '<g inkscape:label="$pilot">' + p(
        'M60 29.5C72 31.5 88 31.5 100 29.5C104.5 29 106.5 31 106 35L105 44C104.6 47.5 103 49 100 49.4C88 51 72 51 60 49.4C57 49 55.4 47.5 55 44L54 35C53.5 31 55.5 29 60 29.5Z',
        '#190D35',
    )
    for x in (69.5, 90.5):
        d += (
            f'<circle cx="{x}" cy="41" r="7.6" fill="#FFC545"/><circle cx="{x}" cy="41.5" r="3.9" fill="#22113F"/><circle cx="{x-1.6}" cy="40.2" r="1.5" fill="#fff"/>'
            + p(f'M{x-8.2} 40V33H{x+8.2}V40Q{x} 37.5 {x-8.2} 40Z', '#190D35')
            + p(f'M{x-8} 40Q{x} 37.5 {x+8} 40', 'none', '#A06CE6', 2.6)
        )
    d += '</g>'
    d += p('M50.6 54L52 67C62 74 98 74 108 67L109.4 54C98 60.5 62 60.5 50.6 54Z', 'url(#hatband)')
    st = star(80, 65.5, 6, 3.1, -90)
    d += p(st, '#A8560A', '#A8560A', 4.2) + p(st, 'url(#star-fill)', '#FFC83C', 1.4)
    d += p('M52.5 24L53 28', 'none', '#A08CDC', 3.4, ' opacity=".8"')
    s += g('$dome', d)
    s += lamps('#FF77AC', '#FFE3EE', '#6B1748', ((19.5, 75.5, 4.4), (47, 82.5, 5), (80, 84.5, 5.4), (113, 82.5, 5), (140.5, 75.5, 4.4)))
    return g('$saucer-owl', s)


MINI = '<linearGradient id="rz-mini" gradientUnits="userSpaceOnUse" x1="60" y1="32" x2="100" y2="72"><stop offset="0" stop-color="#A8FBDD"/><stop offset=".42" stop-color="#41E0C5"/><stop offset="1" stop-color="#13AFB0"/></linearGradient>'
SAU_DEFS += MINI

# ---------------------------------------------------------------- level buttons
# level buttons: box 76 x 92, disc centre 38,36
LB = dict(  # ink, lip, face light, face dark, rim
    yellow=('#A85F06', '#D98A12', '#FFE27A', '#FBB62B', '#FFF6CC'),
    green=('#3F6A12', '#5F9A1E', '#C3EA5E', '#83C531', '#F1FFC9'),
    violet=('#44226E', '#6B3FA8', '#C69BF2', '#8F5BD0', '#F0DEFF'),
    blue=('#12608C', '#1F88BB', '#8FE2F7', '#39B3E2', '#E2FBFF'),
    pink=('#982055', '#C93C7B', '#FFACC8', '#F2679D', '#FFE9F1'),
    orange=('#9C3A0C', '#CC5A1C', '#FFB480', '#F67F3A', '#FFEBDB'),
    gold=('#A34E00', '#E08A00', '#FFF07C', '#FFC21C', '#FFFDE0'),
    locked=('#5B5676', '#7F7A9C', '#DAD7E8', '#AFAAC8', '#F7F5FF'),
    boss=('#22113F', '#3A2468', '#9A6ADC', '#5E3A9E', '#E6D0FF'),
)
LB_DEFS = ''.join(
    f'<linearGradient id="lb-{k}" x1=".25" y1="0" x2=".75" y2="1"><stop offset="0" stop-color="{v[2]}"/><stop offset="1" stop-color="{v[3]}"/></linearGradient>'
    for k, v in LB.items()
)
LB_DEFS += '<linearGradient id="lb-plate" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#F7DDAE"/><stop offset=".3" stop-color="#FFF6DF"/><stop offset="1" stop-color="#FFFDF4"/></linearGradient><linearGradient id="lb-plate-gold" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#733200"/><stop offset="1" stop-color="#A85A08"/></linearGradient>\n'


def small_star(x, y, r, rot=0):
    return (
        p(star(x, y, r, r * 0.54, -90 + rot), '#8F4A00', '#8F4A00', r * 0.75)
        + p(star(x, y, r, r * 0.54, -90 + rot), 'url(#star-fill)', '#FFC83C', r * 0.3)
        + f'<circle cx="{n(x-r*.2)}" cy="{n(y-r*.28)}" r="{n(r*.2)}" fill="#fff"/>'
    )


def stars_row(k, cx=38, y=64):
    # only the stars that were earned
    if k == 1:
        return g('$stars', small_star(cx, y + 1, 10))
    if k == 2:
        return g('$stars', small_star(cx - 11.5, y, 9, -8) + small_star(cx + 11.5, y, 9, 8))
    return g('$stars', small_star(cx - 20, y - 3.5, 8.4, -14) + small_star(cx + 20, y - 3.5, 8.4, 14) + small_star(cx, y + 2, 10.2))


def disc(k, R=29, lip=7, shadow=True):
    """the body of a level button: $base (shadow and dark rim) stays, $colors (the coloured part) sinks when pressed"""
    cx, cy = 38, 36
    ink, lip_, _, _, rim = LB[k]
    cap = lambda r: f'M{n(cx-r)} {cy}A{n(r)} {n(r)} 0 0 1 {n(cx+r)} {cy}V{cy+lip}A{n(r)} {n(r)} 0 0 1 {n(cx-r)} {cy+lip}Z'
    s = g(
        '$base',
        (f'<ellipse cx="{cx+4}" cy="{cy+lip+6}" rx="{R+3}" ry="{R-2}" fill="{SHD}" opacity=".26"/>' if shadow else '')
        + p(cap(R + 1.6), ink),
    )
    c = (
        p(cap(R), lip_)
        + f'<circle cx="{cx}" cy="{cy}" r="{R}" fill="url(#lb-{k})"/><circle cx="{cx}" cy="{cy}" r="{R-1.2}" fill="none" stroke="{rim}" stroke-width="1.8" opacity=".75"/>'
    )
    plate = 'lb-plate-gold' if k == 'gold' else 'lb-plate'  # orange numbers read better on brown
    if k != 'locked':
        c += f'<circle cx="{cx}" cy="{cy}" r="{n(R-8.4)}" fill="{lip_}"/><circle cx="{cx}" cy="{cy+1}" r="{n(R-9)}" fill="url(#{plate})"/>'
    return (
        s
        + g('$colors', c)
        + g(
            '$shine',
            p(
                f'M{n(cx-R*.776)} {n(cy-R*.31)}C{n(cx-R*.69)} {n(cy-R*.55)} {n(cx-R*.52)} {n(cy-R*.72)} {n(cx-R*.31)} {n(cy-R*.793)}',
                'none',
                '#fff',
                4,
                ' opacity=".95"',
            ),
        )
    )


def number(num, size, gold=False):
    t = str(num)
    fs = size * {1: 1, 2: 0.94, 3: 0.74, 4: 0.59}[len(t)]
    return g('$number', text(38, 36 + fs * 0.36, t, fs, '#FF9E0B' if gold else '#AD6600', '#FFFFFF', round(1 + fs * 0.08, 1)))


def lock(x, y, k=1):
    return g(
        '$lock',
        p('M-7 -3V-8C-7 -17 7 -17 7 -8V-3', 'none', '#57526F', 8)
        + p('M-7 -3V-8C-7 -17 7 -17 7 -8V-3', 'none', '#FFFFFF', 3.6)
        + p(
            'M-9 -4H9C11.5 -4 13 -2.5 13 0V9.5C13 12 11.5 13.5 9 13.5H-9C-11.5 13.5 -13 12 -13 9.5V0C-13 -2.5 -11.5 -4 -9 -4Z',
            'url(#gold-fill)',
            '#8F4A00',
            2.6,
        )
        + p('M-9 0.5H4', 'none', '#FFF9D0', 2.4, ' opacity=".9"')
        + '<circle cy="3.5" r="2.7" fill="#8F4A00"/><rect x="-1.3" y="4" width="2.6" height="5.6" rx="1.3" fill="#8F4A00"/>',
        t=f'translate({x} {y}) scale({k})',
    )


def boss_button(num=50, stars=0):
    """every tenth level: box 92 x 140, disc centre 46,88; the owl leans on the disc"""
    owl_ = contour() + obody() + face_disc() + oeyes('calm') + beak('closed') + brows() + hat()
    s = f'<ellipse cx="51" cy="104" rx="37" ry="30" fill="{SHD}" opacity=".26"/>' + g('$owl', owl_, t='translate(5.2 1) scale(.51)')
    s += g(
        '$disc',
        disc('gold' if stars == 3 else 'boss', 31, 8, False) + (number(num, 32, stars == 3) if num is not None else ''),
        t='translate(8 54)',
    )
    s += g(
        '$wings',
        p('M13 83C10 76 13 69 19 69C24 69 26 73 26 78C25 84 16 88 13 83Z', '#8B55D2', OO, 3)
        + p('M79 83C82 76 79 69 73 69C68 69 66 73 66 78C67 84 76 88 79 83Z', '#7A47BE', OO, 3),
    )
    return g('$boss-button', s + (g('$stars', stars_row(stars, 46, 121)) if stars else ''))


def level_button(num=None, k='yellow', stars=0):
    """box 76 x 84, disc centre 38,36; k is a colour, 'gold' (three stars) or 'locked'"""
    s = disc(k) + (lock(38, 36) if k == 'locked' else '')
    if num is not None:
        s += number(num, 30, k == 'gold')
    return g('$level-button', s + (stars_row(stars) if stars else ''))


def arrow():
    # box 44 x 46, points down
    d = 'M14 5H30C32 5 33 6 33 8V20H38C41 20 42 23 40 25L25 41C23.5 42.6 20.5 42.6 19 41L4 25C2 23 3 20 6 20H11V8C11 6 12 5 14 5Z'
    return g(
        '$arrow',
        p(d, '#7E3F00', '#7E3F00', 5)
        + p(d, '#F08A10')
        + p(
            'M14 5H30C32 5 33 6 33 8V20H38C41 20 42 23 40 25L36 27C30 27 12 27 8 27L4 25C2 23 3 20 6 20H11V8C11 6 12 5 14 5Z',
            'url(#star-fill)',
        )
        + p('M15 9V20M8.5 23.5H12', 'none', '#fff', 3, ' opacity=".9"'),
    )
