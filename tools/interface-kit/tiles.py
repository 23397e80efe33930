"""Tiles, what lies on and over them, and the frame of the board. A cell is 48, a tile 44."""
import random
from parts import *

Kind = namedtuple('Kind', 'ink lip edge top bottom light letter outline')
KINDS = dict(
    plain=Kind('#94500F', '#D08A3C', '#FFF8DE', '#FFE7B2', '#F7C06E', '#FFE9B4', '#804317', '#FBCB80'),
    blue=Kind('#1B6089', '#3A95BF', '#EAFCFD', '#A2E1EF', '#5CB9DC', '#A9E9F4', '#2877A3', '#C0E8ED'),
    green=Kind('#56600F', '#8DA31D', '#FAFBC4', '#DBE35A', '#A9C82F', '#DDEB66', '#56600F', '#E0E874'),
    pink=Kind('#962558', '#D9588B', '#FFEAF0', '#FFB2C8', '#F582A8', '#FFBCD0', '#A02B61', '#FCBBCE'),
    gold=Kind('#BF5600', '#F28C06', '#FFFEE6', '#FFEA5E', '#FFBE12', '#FFE36A', '#FF7F00', '#F4F2D9'),
    illusion1=Kind('#5A3586', '#8F68C6', '#F3E8FF', '#D3B8F4', '#AE88DF', '#DCC4F8', '#432566', '#C0A3E5'),
    illusion2=Kind('#432566', '#6D44A3', '#DCC6F7', '#AE88DF', '#8358C2', '#B692E6', '#432566', '#C0A3E5'),
    illusion3=Kind('#2E1650', '#4B2A80', '#BFA0EC', '#8257BF', '#5B3498', '#8C60CC', '#432566', '#C0A3E5'),
    bomb=Kind('#1F1A30', '#332D49', '#FFFFFF', '#8D88A8', '#332D49', '#8D88A8', '#3A3A3A', '#FFFFFF'),
)
for _name, _k in KINDS.items():
    fade(_name + '-face', _k.top, _k.bottom, along=(.3, 0, .7, 1))
    fade(_name + '-rim', _k.edge, (.5, _k.edge, .25), (1, _k.edge, .6), along=(.25, 0, .75, 1))
    glow(_name + '-light', (0, _k.light, .7), (1, _k.light, 0), cx=.75, cy=.9, r=.5)

PLANK = fade('plank', '#F0BE78', '#C98542', along=(.3, 0, .7, 1))
BEAM = fade('timber', '#D9995A', '#A7642E', along=(.3, 0, .7, 1))
IRON = fade('iron', '#DCE3F2', '#8E97B8', along=(.3, 0, .7, 1))
STONE = fade('stone', '#C9C3D6', '#8D86A3', along=(.3, 0, .7, 1))
FELT = fade('felt', '#6A5A9A', '#3F3369', '#2C2150', along=(0, 0, 1, .3))
BAND = fade('band', '#4FD3C4', '#128A93')
BED = fade('moss-bed', '#B4E25A', '#7CC84A', along=(.2, 0, .8, 1))
MOSS = fade('moss', '#8CCB4A', '#3F8A3A', along=(.2, 0, .8, 1))
CLEARING = fade('moss-clearing', '#FFEFC0', '#F3CF83', along=(.3, 0, .7, 1))
ICE = glow('ice', (0, '#FFFFFF', .12), (.45, '#F2FCFF', .24), (.7, '#C6EEFB', .8), (.84, '#8FD3F0', .98), (1, '#79C9EC'),
           cx=.5, cy=.47, r=.62)
ICE_FOOT = fade('ice-foot', (0, '#D9F6FF', .95), (1, '#63BCE4', .97))
MOUTH = {'in': glow('vortex-in', '#2A1250', (.5, '#5A2FA0'), (1, '#A77BE8')),
         'out': glow('vortex-out', '#FFFFFF', (.45, '#A6F3E2'), (1, '#1BA3A0'))}


# ---------------------------------------------------------------- tiles
def tile(kind='plain', marks=''):
    """The body of a tile: shadow, ink, lip, face, light from below right, marks, edge light, comma."""
    k, i = KINDS[kind], 0
    art = rect(1, 1.6, 43, 42.4, 10.8, SHADOW, opacity=.35)
    if kind == 'gold':      # a little smaller, with a bright rim in place of the shadow
        i, art = .7, rect(0, 0, 44, 44, 11.6, '#FFF3A8')
    x, y, w, h, r = 1.7 + i, 1.2 + 2 * i, 40.6 - 2 * i, 36.2 - 2 * i, 9.3 - i
    art += rect(x - 1.2, y - 1.2, w + 2.4, h + 6.3, r + 1.2, k.ink) + rect(x, y, w, h + 3.9, r, k.lip)
    art += rect(x, y, w, h, r, f'url(#{kind}-face)') + rect(x, y, w, h, r, f'url(#{kind}-light)') + marks
    art += rect(x + .9, y + .9, w - 1.8, h - 1.8, r - .9, 'none', stroke=f'url(#{kind}-rim)', stroke_width=1.8)
    return art + line(moved('M4 9.8Q4.4 4.8 9.4 4.2', x, y), '#fff', 2.4, opacity=.95)


def letter(char, kind='plain', name=None, size=30, x=22, middle=19.4):
    """A letter in the colours of its kind, as the bitmap fonts have it; x, middle = its centre."""
    k = KINDS[kind]
    return title(name, char, (x - 22, middle - 20, 44, 40), size, k.outline, k.letter, outline=5 if kind == 'gold' else 4.3)


def special(kind):
    """Blue blasts its four neighbours and wears a flower of four petals, green all eight and wears eight; pink has arrows."""
    turns, wide = dict(blue=(range(0, 360, 90), 6.6), green=(range(0, 360, 45), 4.6), pink=((), 0))[kind]
    petals = ''
    for turn in turns:
        tip = 20.6 if turn % 90 else 19.6 if turn % 180 else 17.4
        petals += moved(f'M0 -3C-{wide} -8 -{wide} {4 - tip} 0 -{tip}C{wide} {4 - tip} {wide} -8 0 -3z', 22, 19.3, turn)
    return tile(kind, path(petals, '#fff', opacity=.42) if petals else '')


def illusion(grade):
    """Grades differ by depth of colour and by dots on the lip. The spiral is a picture of its own."""
    kind = f'illusion{grade}'
    return tile(kind) + ''.join(dot(22 + 5 * i - 2.5 * (grade - 1), 39.3, 1.5, KINDS[kind].edge) for i in range(grade))


def spiral(turn=0):
    """The whirl on illusions, laid over the tile at .2, .35 or .6; a quarter turn brings it back."""
    def place(angle, part):      # circles in the middle, the rounded square of the face at the rim
        c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
        part *= 1 + ((abs(c) ** 5 + abs(s) ** 5) ** -.2 - 1) * part ** 2
        return 22 + 19.9 * c * part, 19.3 + 17.7 * s * part
    steps, d = [i / 10 for i in range(1, 11)], ''
    for start in range(turn, turn + 360, 90):
        arm = lambda angle: [place(angle + 170 * step, step) for step in steps]
        d += smooth(arm(start) + [place(start + 170 + a, 1) for a in (11, 22, 34)] + arm(start + 45)[::-1])
    return path(d, '#2A1250')


def arrow(x, y, size, ink, turn=0, width=2.6):
    """A white triangle always means a direction. `size` is its height without the outline; x, y its middle."""
    return solid(moved('M-.4 -.5L.42 0L-.4 .5z', x, y, turn, size), '#fff', ink, width)


# ---------------------------------------------------------------- bombs
BOMBS = dict(    # ink, dark, body, light, cord
    plain=('#1F1A30', '#332D49', '#57516F', '#8D88A8', '#F0BE78'),
    illusion=('#2E1650', '#4B2A80', '#7B4CC0', '#B98BEA', '#F0BE78'),
    white=('#6A6A6A', '#BDBDBD', '#DADADA', '#FFFFFF', '#F2F2F2'),
)
for _name, (_, _dark, _body, _light, _) in BOMBS.items():
    glow('bomb-' + _name, _light, (.45, _body), (1, _dark), cx=.36, cy=.3, r=.75)


def bomb(kind='plain'):
    """Shown at 1.1, 5 left and 5 up. The letter stands in its middle, the count at the top right, the spark on the cord."""
    ink, _, _, light, cord = BOMBS[kind]
    fuse = 'M18.6 10.6Q13.4 3 8.6 10.4'
    art = oval(26.6, 39.4, 15.4, 4.4, SHADOW, opacity=.3) if kind != 'white' else ''
    art += line(fuse, ink, 4.6) + line(fuse, cord, 2, stroke_dasharray='2 2.6') + solid(moved('M-5 -3H5V4H-5z', 20, 11, -22), light, ink, .8)
    return art + dot(26, 26.2, 17, ink) + dot(26, 26.2, 15.7, f'url(#bomb-{kind})') + line('M13.4 23.2Q14.8 16.4 21 13.6', '#fff', 2.3, opacity=.9)


# ---------------------------------------------------------------- things that stand in a tile's place
def hat():
    """The owl's hat: it must leave the board at the bottom."""
    ink = '#1F1640'
    art = oval(22.8, 37.4, 21, 6.2, SHADOW, opacity=.3) + oval(22, 35, 21.4, 6.6, ink) + oval(22, 34, 20, 5.4, FELT)
    art += solid('M8.4 6.2Q22 .8 35.6 6.2Q34 20 34.4 33.6Q22 38.8 9.6 33.6Q10 20 8.4 6.2z', FELT, ink, .7)
    art += solid('M9.7 25Q22 29.8 34.3 25L34.4 33Q22 38.2 9.7 33z', BAND, '#0B4A58', .6)
    art += oval(22, 6.4, 13.2, 4, '#2C2150') + oval(22, 6, 13.2, 3.8, '#5B4C8C') + line('M12.6 11Q13.6 16.6 13.5 22.4', '#fff', 2.6, opacity=.5)
    return art + star(15, 14.5, 23)


def rock():
    """It never moves and never breaks."""
    ink = '#453D62'
    rim = 'M.6 32.6L2 17.8Q3 11.8 8 7.4L16 1.6Q20 0 26 .8L36 4.2Q40.4 6.4 41.4 11.8L43.2 29.6Q44 37.4 39 40.2Q22 44.6 6 41Q.4 38.6 .6 32.6z'
    body = ('M2 32.6L3.4 18.2Q4.4 12.6 9 8.6L16.8 3Q20.4 1.2 25.6 2.2L35.4 5.6Q39 7.4 40 12.2L41.8 29.8Q42.4 36.4 38.2 39'
            'Q22 43 6.6 39.8Q2 37.8 2 32.6z')
    art = path(moved(rim, .8, 1.2), SHADOW, opacity=.3) + path(rim, ink) + path(body, STONE)
    art += path('M29.6 15.4L40 12.2L41.8 29.8Q42.4 36.4 38.2 39Q31 41 24 41.2L32.8 28.6z', '#5A5178', opacity=.62)
    art += path('M3 32.6L11.4 24.6L32.8 28.6L24 41.2Q14 41.6 6.6 39.8Q2 37.8 2 32.6z', '#6F6690', opacity=.45)
    art += path('M9 8.6L16.8 3Q20.4 1.2 25.6 2.2L35.4 5.6Q39 7.4 40 12.2L29.6 15.4L12 12.8z', '#F4EFFA', opacity=.75)
    art += path('M12 12.8L29.6 15.4L32.8 28.6L11.4 24.6z', '#fff', opacity=.16)
    art += line('M36 14.8L33.4 19.2L36.4 22.6L34.4 27.2M11.6 25.2L14.2 29.2L12.2 32.6', ink, 1.5, opacity=.75)
    return art + line('M6.4 19.8Q7 15.2 9.4 13', '#fff', 2, opacity=.8)


def hedgehog():
    """The moving blocker."""
    at = compass(22, 22.6, 150, .97)
    spikes = [at(i * 240 / 34, 20.8 if i % 2 else 16.9) for i in range(35)]
    art = oval(23, 39.4, 18.6, 4.4, SHADOW, opacity=.3)
    art += solid(polygon(spikes)[:-1] + f'Q36 42 22 42Q8 42 {pair(*spikes[0])}z', '#7E5468', '#3E2138', 1.3)
    art += line('M12 12L14 15M19 7L19.8 10.4M27 7.4L26 10.8M33.4 12.6L31 15.2M6.6 20L10 21.4M37.6 20.6L34.2 21.8M15.5 16L16.9 18'
                'M28.6 16L27.4 18M22.4 13V15.4', '#B98A94', 1.8)
    return art + put(8, 21, 'face', hedgehog_face())


def hedgehog_face():
    """28 x 20."""
    ink, shape = '#3E2138', 'M2 12Q.6 3 7 2Q11.4 1.4 14 5Q16.6 1.4 21 2Q27.4 3 26 12Q24 19.8 14 19.8Q4 19.8 2 12z'
    art = solid(shape, '#FFE9C4', ink, .6) + oval(14, 13, 2.6, 2, ink) + line('M11.4 16Q14 18.2 16.6 16', ink, 1.3)
    for eye, cheek in ((8.4, 5.4), (19.6, 22.6)):
        art += dot(eye, 9, 2.7, '#2B1B3A') + dot(eye - .8, 8, 1, '#fff') + oval(cheek, 13.6, 2.2, 1.4, '#F9A58F', opacity=.8)
    return art


# ---------------------------------------------------------------- boxes: each layer leaves the one below visible
def box(layer):
    """1 planks, 2 a frame, 3 crossed beams, 4 iron corners with a lock."""
    return (planks, rim, cross, irons)[layer - 1]()


def boxed(layers):
    return ''.join(box(i) for i in range(1, layers + 1))


def nails(places, r, ink):
    return ''.join(dot(x, y, r, ink) for x, y in places)


CORNERS = (5, 5), (38, 5), (5, 38), (38, 38)


def planks():
    art = rect(1, 1.6, 43, 42.4, 7, SHADOW, opacity=.35) + rect(0, 0, 43, 43, 6.5, BARK) + rect(1.3, 1.3, 40.4, 40.4, 5.4, PLANK)
    art += path('M1.3 14.8H41.7M1.3 28.4H41.7', 'none', stroke='#7A421A', stroke_width=1.8)
    art += line('M2 16.3H41M2 29.9H41M5 2.4H37', '#FFE6B4', 1.2, opacity=.8)
    art += line('M8 8.2H18M23 6.6H34M7 21.6H18M27 23.6H35M11 35.6H19M25 37.2H34', '#A7642E', 1.5, opacity=.5)
    return art + nails([(x, y) for y in (8.4, 22.2, 35.8) for x in (5, 38)], 1.2, '#7A421A')


def rim():
    ring = 'M1.3 6.7A5.4 5.4 0 0 1 6.7 1.3H36.3A5.4 5.4 0 0 1 41.7 6.7V36.3A5.4 5.4 0 0 1 36.3 41.7H6.7A5.4 5.4 0 0 1 1.3 36.3zM8 8V35H35V8z'
    art = path('M8.7 8.7H34.3V11.6H11.2V34.3H8.7z', BARK, opacity=.28) + path(ring, BEAM, fill_rule='evenodd')
    art += rect(8, 8, 27, 27, 1.4, 'none', stroke=BARK, stroke_width=1.4) + line('M2.6 9Q2.6 2.6 9 2.6H35', '#FFE0A8', 1.4, opacity=.9)
    return art + nails(CORNERS, 1.4, BARK)


def cross():
    beam = 'M8.8 12.4V8.8H12.4L34.2 30.6V34.2H30.6z'
    art = path(moved(beam, 1, 1.2), BARK, opacity=.25) + solid(moved(beam, 43, 0, 90), BEAM, BARK, .7) + solid(beam, BEAM, BARK, .7)
    return art + line('M12.2 10.2L32 30', '#FFE0A8', 1.1, opacity=.7) + dot(21.5, 21.5, 1.5, BARK)


def irons():
    ink, corner = '#3C3A5C', 'M.8 16V7A6.2 6.2 0 0 1 7 .8H16V6Q16 8 14 8H10Q8 8 8 10V14Q8 16 6 16z'
    art = ''.join(solid(moved(corner, *place), IRON, ink, .75) for place in ((0, 0, 0), (43, 0, 90), (43, 43, 180), (0, 43, 270)))
    art += nails(CORNERS, 1.4, ink) + dot(22.2, 22.6, 8.6, SHADOW, opacity=.3) + dot(21.5, 21.5, 8, IRON, stroke=ink, stroke_width=1.5)
    return art + line('M16.6 19Q17.6 16.6 20 16', '#fff', 1.6) + dot(21.5, 20.2, 2.3, ink) + path('M20.5 20.8H22.5L23.5 26.2H19.5z', ink)


# ---------------------------------------------------------------- moss and ice
def bumps(points, k=.62, inwards=False):
    """A closed outline of round bumps through the points."""
    points = points[::-1] if inwards else points
    d = 'M' + pair(*points[0])
    for (x0, y0), (x, y) in zip(points, points[1:] + points[:1]):
        r = math.hypot(x - x0, y - y0) * k
        d += f'A{pair(r, r)} 0 0 {int(not inwards)} {pair(x, y)}'
    return d + 'z'


def cushion(count, r, x, y, square=8, uneven=.3, seed=1):
    """`count` points on a rounded square (2: a circle) around x, y, for `bumps`."""
    dice, points = random.Random(seed), []
    for i in range(count):
        a = 2 * math.pi * (i + dice.uniform(-.18, .18)) / count
        c, s = math.cos(a), math.sin(a)
        k = (abs(c) ** square + abs(s) ** square) ** (-1 / square) * (r + dice.uniform(-uneven, uneven))
        points.append((x + k * c, y + k * s))
    return points


def blossom(x, y, size=1):
    """A tiny white flower for moss."""
    petal = 'M-1.7 -2.3A1.7 1.7 0 1 1 1.7 -2.3A1.7 1.7 0 1 1 -1.7 -2.3z'
    return solid(''.join(moved(petal, x, y, a, size) for a in range(0, 360, 72)), '#fff', '#1F4F2E', .4 * size) + dot(x, y, 1.5 * size, '#FFC91C')


def moss(grade, bloom=1):
    """0 lies under a tile, 1 and 2 cover its rim and leave the letter (all 48 x 48), 3 hides it (65 x 65, see `bush`)."""
    if grade == 3:
        return bush(bloom)
    if grade == 0:
        art = path(bumps(cushion(20, 21.1, 24, 24, 9, .2, 3)), BED, stroke='#2C7038', stroke_width=1.2, paint_order='stroke')
        art += path(bumps(cushion(7, 8, 15, 15, 2, .8, 2)) + bumps(cushion(7, 6, 33, 32, 2, .8, 5)), '#C9EF78', opacity=.6)
        art += line('M36 13L37.8 15.6L39.8 13M9 31L10.8 33.6L12.8 31', '#4F9F48', 1.5)
        return art + blossom(41.6, 6.6, .95) + blossom(6.4, 41.6, .95)
    fill, ink, light, half = (BED, '#2C7038', '#D6F58A', 15.8) if grade == 1 else (MOSS, '#1F4F2E', '#A9DB55', 12.2)
    ring = bumps(cushion(20, 20.4, 24, 24, 8, .2, 5)) + bumps(cushion(15, half, 24, 21.8, 4, .5, 3), inwards=True)
    art = path(bumps(cushion(14, half + 1, 24, 21.6, 4, 0)), CLEARING) if grade == 1 else ''
    art += solid(ring, fill, ink, 1.1, fill_rule='evenodd') + line('M5.4 18V12Q5.4 5.4 12.4 5.2H28', light, 1.9 + grade, opacity=.8)
    return art + (blossom(8, 39.8) + blossom(40.4, 8.6) + blossom(40.4, 39.4, .8) if grade == 2 else '')


def bush(bloom=1):
    """Thick moss, 65 x 65; `bloom` from 0 to 1 opens its three flowers one after the other."""
    flowers = (46, 19, 1.25), (19.4, 46, 1.1), (36, 35, 1)
    open_ = [(x, y, size * min(1, 3 * bloom - i)) for i, (x, y, size) in enumerate(flowers) if 3 * bloom > i]
    return shared('thick-moss', leafage()) + ''.join(blossom(*flower) for flower in open_)


def leafage():
    """The thick moss without its flowers."""
    body = bumps(cushion(15, 24, 33, 33, 4, .7, 4))
    art = path(moved(body, 1, 2), SHADOW, opacity=.25) + solid(body, MOSS, '#1F4F2E', 1.4)
    for x, y, r, seed in ((24, 23, 9.5, 1), (40, 27, 7, 2), (29, 42, 6.6, 3)):
        art += path(bumps(cushion(8, r, x, y, 2, .8, seed)), '#A9DB55', opacity=.75)
    return art + line('M42 40Q45 43.6 48.6 41.4M18 35Q20.6 38.4 24 36.6M36 16Q38.6 19 42 16.8', '#2C7038', 1.8, opacity=.7)


def ice():
    """A block of ice over a whole cell, 49 x 49, clear in the middle."""
    foot = ('M1.8 29.5L5.5 33.9L10.5 32.5L14.5 39.5L20.5 37.5L26.5 41.5L32.5 38.1L37.5 40.1L41.5 33.1L47.2 29.5'
            'V37.5A9.8 9.8 0 0 1 37.5 47.2H11.5A9.8 9.8 0 0 1 1.8 37.5z')
    snow = ('M1.8 16.5V11.5A9.7 9.7 0 0 1 11.5 1.8H37.5A9.7 9.7 0 0 1 47.2 11.5V17.5Q44.9 21.9 42.7 16.1Q40.9 10.3 38.1 11.9'
            'Q35.5 15.1 33.5 10.1Q31.1 6.9 27.9 7.5Q24.5 8.1 20.9 7.1Q17.5 6.5 16.1 10.5Q14.9 13.9 12.9 12.1'
            'Q10.3 10.5 9.1 16.5Q7.7 25.1 5.1 19.5Q3.3 14.5 1.8 16.5z')
    art = rect(1.2, 1.2, 46.6, 46.6, 11.2, ICE, stroke='#3E9CCB', stroke_width=1.3) + path(foot, ICE_FOOT)
    art += path('M5.5 33.9L7.5 42.5L14.5 39.5zM20.5 37.5L18.5 46.9L26.5 41.5zM37.5 40.1L35.5 46.9L43.1 42.5L41.5 33.1z', '#fff', opacity=.55)
    return art + path(snow, '#F8FEFF', stroke='#5CB5DC', stroke_width=1) + line('M38.5 22.5L42.1 18.9', '#fff', 2.2, opacity=.95)


# ---------------------------------------------------------------- ways
def portal(way):
    """A flat stone mouth across the edge of a cell, in the middle of 44 x 44: 'in' swallows tiles, 'out' gives them back."""
    ink, swirl, at = ('#2E1650', '#E6D3FF', 21) if way == 'in' else ('#0B4A58', '#FFFFFF', 28)
    joints = ''.join(f'M{pair(*compass(22, 20.6, flat=.37)(a, 15.4))}L{pair(*compass(22, 20.6, flat=.41)(a, 20))}' for a in range(20, 380, 40))
    art = oval(22.6, 25.4, 21.2, 9.4, SHADOW, opacity=.3) + path('M.4 20.4V24.6C.4 35.8 43.6 35.8 43.6 24.6V20.4z', '#453D62')
    art += oval(22, 20.8, 21.6, 9.6, '#453D62') + path('M1.8 21.6V24C2.6 34 41.4 34 42.2 24V21.6z', '#7B7396') + oval(22, 20.6, 20.2, 8.4, STONE)
    art += path(joints, 'none', stroke='#453D62', stroke_width=1.2, opacity=.7) + line('M6 16.6Q10.6 13.4 17 12.8', '#fff', 1.8, opacity=.75)
    art += oval(22, 20.6, 15.8, 5.9, ink) + oval(22, 20.9, 14.6, 5, MOUTH[way])
    art += line('M12 20.6Q14 17.6 20 17.6M32 21.2Q30 24.2 24 24.2', swirl, 1.4, opacity=.8)
    return art + arrow(22, at, 7.8, ink, 90, 2)


def way_mark(turn):
    """The direction of a conveyor, a chip of 13 for the tile's top left corner."""
    ink = COLOURS['blue'].ink
    return dot(6.9, 7.2, 6, SHADOW, opacity=.35) + dot(6.2, 6.2, 6.2, ink) + dot(6.2, 6.2, 5, 'url(#blue)') + arrow(6.2, 6.2, 5.8, ink, turn, 1)


# ---------------------------------------------------------------- the board
def cell(light=True):
    """One square of the board; the two looks alternate."""
    ground, field = ('#17606C', '#2F8790') if light else ('#14545F', '#2A7B85')
    return rect(0, 0, 48, 48, 0, ground) + rect(1.4, 1.4, 45.2, 45.2, 11, field, opacity=.5)


FRAME = (0, 12, BARK), (2, 10, '#B06D35'), (2, 3.8, '#E8B87A'), (8.8, 10, '#8A4D24')    # from, to, colour: from the outside inwards


def edge(length=48, upright=True):
    """A strip of the frame for the left or the top, 12 thick; it may be stretched along its length."""
    return ''.join(rect(a, 0, b - a, length, 0, fill) if upright else rect(0, a, length, b - a, 0, fill) for a, b, fill in FRAME)


def corner(inside=False):
    """The top left corner of the frame, 18 x 18; `inside` is the one where two arms of the board meet."""
    if inside:
        return ''.join(path(f'M{a} 0H{b}V{b}H0V{a}H{a}z', fill) for a, b, fill in FRAME)
    return ''.join(path(f'M{a} 18A{n(18. - a)} {n(18. - a)} 0 0 1 18 {a}V{b}A{n(18. - b)} {n(18. - b)} 0 0 0 {b} 18z', fill) for a, b, fill in FRAME)


def board(rows):
    """A whole board from rows such as '##.#' (# is a cell); its frame starts at 0, 0. All sides are mirrored from the top left."""
    has = lambda c, r: 0 <= r < len(rows) and 0 <= c < len(rows[r]) and rows[r][c] == '#'
    squares = frames_ = ''
    for r in range(len(rows)):
        for c in range(len(rows[r])):
            x, y = 36 + 48 * c, 36 + 48 * r                        # the middle of the cell
            for dx, dy in ((-1, -1), (1, -1), (-1, 1), (1, 1)):
                around = has(c + dx, r), has(c, r + dy), has(c + dx, r + dy)
                if around == (True, True, False) or (has(c, r) and not any(around)):
                    frames_ += put(x + 36 * dx, y + 36 * dy, 'corner', corner(inside=any(around)), size=(-dx, -dy))
            if not has(c, r):
                continue
            squares += put(x - 24, y - 24, 'cell', cell((r + c) % 2 == 0))
            for dx, dy in ((-1, 0), (1, 0), (0, -1), (0, 1)):
                if has(c + dx, r + dy):
                    continue
                short = []                                         # strips stop short of the corners at both ends
                for step in (-1, 1):
                    along = c + step * abs(dy), r + step * abs(dx)
                    short.append(12 if has(along[0] + dx, along[1] + dy) else 0 if has(*along) else 6)
                strip, start = edge(48 - sum(short), upright=bool(dx)), short[0] - 24
                at, mirror = ((x + 36 * dx, y + start), (-dx, 1)) if dx else ((x + start, y + 36 * dy), (1, -dy))
                frames_ += put(*at, 'edge', strip, size=mirror)
    return squares + frames_
