"""Every picture of the gameplay atlas by its exact name: single pictures, then the frame series."""
import sys

from characters import saucer
from icons import *
from result import RESULT, ranking_panel

BEAM = fade('saucer-light', (0, '#FFFBD0', .9), (.6, '#FFF3A0', .5), (1, '#FFF3A0', .1))
FLAME = fade('flame', '#FFE45C', '#FF8A1F', '#E5402F', along=(1, 0, 0, 0))
SCREEN = glow('screen', '#F2FFFA', '#A5E3DA', cx=.4, cy=.3, r=.8)
FLASH = glow('flash', '#FFFFFF', (.5, '#FFF3A0'), (1, '#FFC93C'))


# ---------------------------------------------------------------- single pictures
def machine(shows=''):
    """It hangs over a column and makes tiles, 44 x 34; `shows` is the tile on its screen, without one it flashes."""
    c, brass = COLOURS['teal'], COLOURS['gold']
    art = soft('M10 24H34L35.6 32H8.4z', brass.ink, 2.4) + soft('M10.6 25H33.4L34.8 31H9.2z', brass.lip, 1)
    art += path('M10 25H34L34.8 29.6H9.2z', 'url(#gold)') + rect(12, 30.2, 20, 2, 1, BARK)
    for x in (1.6, 38):
        art += rect(x, 9, 4.6, 10, 2.3, brass.ink) + rect(x + 1, 10, 2.6, 8, 1.3, 'url(#gold)')
    art += rect(4, 1, 36, 26, 8, c.ink) + rect(5.4, 2.4, 33.2, 23.2, 6.6, c.lip) + rect(5.4, 2.4, 33.2, 20.4, 6.6, 'url(#teal)')
    art += line('M8 8Q8.2 5 11.4 4.8', '#fff', 1.7) + rect(10, 4, 24, 19.8, 5.8, c.ink)
    art += rect(11.3, 5.3, 21.4, 17.2, 4.6, SCREEN if shows else FLASH)
    return art + (put(14.3, 6.2, 'shows', shows, size=.35) if shows else path(burst(22, 14, 8, 3.4, 8.6, flat=.86), '#fff'))


def rocket(flame=0, x=0, y=0, turn=0, size=1):
    """A firework rocket, 40 x 18, that flies to the right; 1 and 2 are the two looks of its flame."""
    lay, ink, art = lambda d: moved(d, x, y, turn, size), 1.3 * size, ''
    if flame:
        tip = (1.5, 4.5)[flame - 1]
        art = solid(lay(f'M13 5.4Q{4 + tip} 4 {tip} 9Q{4 + tip} 14 13 12.6z'), FLAME, '#B3261F', ink * .7)
        art += path(lay(f'M13 7Q8 7 {tip + 5} 9Q8 11 13 11z'), '#FFF8C8')
    art += solid(lay('M17 6L10.6 1.6V7zM17 12L10.6 16.4V11z'), COLOURS['gold'].bottom, COLOURS['gold'].ink, ink)
    art += solid(lay('M12.6 4.4H27V13.6H12.6z'), 'url(#red)', COLOURS['red'].ink, ink)
    art += path(lay('M16 4.4H19.4V13.6H16zM22.4 4.4H25.8V13.6H22.4z'), '#FFF8E4')
    art += solid(lay('M27 3.6Q33.6 4.4 38 9Q33.6 13.6 27 14.4z'), 'url(#blue)', COLOURS['blue'].ink, ink)
    return art + line(lay('M14.4 6.4H25M29 6.2L31.4 7'), '#fff', 1.3 * size, opacity=.85)


def light(look):
    """The cone of light under a saucer, 50 x 43, in two looks."""
    left, right, low, high = (14, 36, 3, 47) if look == 1 else (15.5, 34.5, 6, 44)
    art = path(f'M{left} 1H{right}L{high} 37Q25 45 {low} 37z', BEAM)
    art += path(f'M20 1H30L{high - 12} 39Q25 42 {low + 12} 39z', '#fff', opacity=.4)
    glints = ((17, 17, 2), (31, 25, 2.6), (22, 33, 1.8)) if look == 1 else ((29, 15, 2.2), (19, 24, 2.4), (33, 34, 2))
    return art + ''.join(path(burst(x, y, 4, .6 * r, 1.8 * r), '#fff') for x, y, r in glints)


def link():
    """Between two chosen tiles, pointing right, 16 x 16."""
    return arrow(8, 8, 11, KINDS['gold'].ink, width=2)


def speck():
    """The small star of bursts and glints, 9 x 9: only its silhouette."""
    body = burst(4.5, 4.7, 5, 1.6, 3.2)
    return soft(body, '#FFB51F', 2.2) + soft(body, '#FFF8C0', .8)


def badge_piece(side, colour, ratio):
    """A third of a badge that the game puts together, 34 high: 'left', 'middle' (5 wide) or 'right' (34 / ratio wide)."""
    c, w, art = COLOURS[colour], 34 / ratio, ''
    for inset, fill in ((0, '#fff'), (2.6, c.ink), (4.4, f'url(#{colour})')):
        r = 17 - inset
        cap = f'M{n(w)} {n(17 - r)}A{n(r)} {n(r)} 0 0 0 {n(w)} {n(17 + r)}z'
        art += rect(0, inset, 5, 2 * r, 0, fill) if side == 'middle' else path(cap if side == 'left' else moved(cap, w, 34, 180), fill)
    return art


# ---------------------------------------------------------------- lights and crumbs: the white ones are coloured by the game
def white(*stops):
    return [(place, '#FFFFFF', opacity) for place, opacity in stops]


SOFT = glow('light-soft', *white((0, .85), (.25, .52), (.5, .22), (.75, .06), (1, 0)))
RING = glow('light-ring', *white((.5, 0), (.74, .25), (.86, .95), (.93, .5), (1, 0)))
RAY = fade('light-ray', *white((0, 0), (.2, .3), (.3, 1), (.7, 1), (.8, .3), (1, 0)))


def halo():
    """A bright rim around a chosen tile, and the light that it gives; 64 x 64, clear in the middle."""
    around = lambda out, width, opacity: rect(10 - out, 10 - out, 44 + 2 * out, 44 + 2 * out, 11 + out, 'none', stroke='#fff',
                                              stroke_width=width, opacity=opacity)
    return ''.join(around(1.6 + i / 2, i + .1, .085 - .007 * i) for i in range(1, 9)) + around(1, 2, 1)


def petal():
    """Of the flower that opens in a blast, 64 x 32; it grows to the right."""
    return solid('M2 16C16 6 44 -5 62 16C44 37 16 26 2 16z', '#fff', '#8C8C8C', .9)


def leaf():
    """Flies when moss comes off, 12 x 8."""
    return solid('M1 4Q6 -1.6 11 4Q6 9.6 1 4z', BED, '#1F4F2E', .5) + line('M2.6 4H8.6', '#4F9F48', .7)


# ---------------------------------------------------------------- frame series: t runs from 0 to 1
def part(t, start, end):
    """How far t has come from start to end, from 0 to 1."""
    return max(0., min(1., (t - start) / (end - start)))


def swing(t):
    """0, then 1 in the middle, then 0 again, smoothly."""
    return .5 - .5 * math.cos(2 * math.pi * t)


def slow(t):
    """Quick at first, slow at the end."""
    return 1 - (1 - t) ** 3


def blast_mark(t):
    """Corners that close in on a tile that will be blasted, 48 x 48."""
    i = 1.8 + 2.4 * swing(t)
    corner_ = f'M{n(i + 1.4)} 15V{n(i + 11)}Q{n(i + 1.4)} {n(i + 1.4)} {n(i + 11)} {n(i + 1.4)}H15'
    corners = ''.join(moved(corner_, *place) for place in ((0, 0, 0), (48, 0, 90), (48, 48, 180), (0, 48, 270)))
    art = rect(i + 1, i + 1, 46 - 2 * i, 46 - 2 * i, 12, 'none', stroke='#FF7A1A', stroke_width=5, opacity=.2 + .3 * swing(t))
    return art + line(corners, '#B3261F', 6.2) + line(corners, '#FFF3A0', 2.8)


def whirl(t):
    """The spiral of an illusion turns half round and rests where it began."""
    return spiral(round(180 * swing(t / 2)))


def spark(t):
    """The burning end of a bomb's cord, 18 x 14; shown at 1.4 with its left edge at -6."""
    r, turn = 4 + .5 * math.cos(4 * math.pi * t), 40 * t
    art = path(burst(7.2, 4.8, 8, 2.6, r + .2, turn), '#F0641A') + path(burst(7.2, 4.8, 8, 1.9, r - .9, turn), '#FFD02E')
    art += dot(7.2, 4.8, 1.7, '#fff')
    for i, (x, far) in enumerate(((9.2, 5), (5.6, -3.4), (7.2, 1))):
        age = (t + i / 3) % 1
        art += dot(x + far * age, 6.6 + 6 * age * age, 1.1 - .8 * age, '#FFE45C')
    return art


def cloud(r, turn, fill, ink, light_=None):
    """A round cloud with uneven bumps and a lighter patch above left, its middle at 33, 33."""
    at = compass(0, 0)
    puffs = [(0, 0, 14.8)] + [(*at(45 * i, 12.4), (8, 6.4, 7.4, 6)[i % 4]) for i in range(8)]
    shape_ = shared('cloud', element('path', d=discs(puffs)))     # one shape in many sizes and colours

    def look(colour, size=1, off=0, ink_=None):
        place = f'translate({n(33 - off, 1)} {n(33 - off, 1)}) rotate({n(turn, 0)}) scale({n(r * size / 20)})'
        stroke = f' stroke="{ink_}" stroke-width="{n(60 / r, 1)}"' if ink_ else ''
        return shape_.replace('/>', f' transform="{place}" fill="{colour}"{stroke}/>')

    return look(ink, ink_=ink) + look(fill) + (look(light_, .62, .16 * r) if light_ else '')


def explosion(t):
    """A flash, fire, then smoke that drifts apart, 65 x 65. The last frame is not played: it is the thick moss."""
    if t == 1:
        return bush()
    art, smoke, fire = '', part(t, .06, .8), part(t, 0, .34)
    if 0 < smoke < 1:
        left = 1 - part(smoke, .3, 1) ** 1.6
        for i in range(7):
            x, y = compass(33, 33 - 3 * smoke, 12)(360 / 6 * i, (i < 6) * (7 + 14 * slow(smoke)))
            r = (12 - 2 * (i % 2)) * left * (.5 + .5 * slow(part(smoke, 0, .3)))
            art += put(x - 33, y - 33, 'puff', cloud(r, 50 * i + 60 * smoke, '#B1AAC0', '#6F6690', '#E0DCE8')) if r > 1.5 else ''
    r = 28 * slow(min(1, fire * 2.4)) * (1 - max(0, fire - .4) / .6)
    if r > 3:
        art += cloud(r, 70 * fire, '#FF8A1F', '#B3261F', '#FFC93C') + cloud(r * .56, -60 * fire, '#FFE552', '#FFD02E', '#FFF8C8')
    if t < .09:
        r = 15 + 16 * slow(part(t, 0, .06))
        art += path(burst(33, 33, 10, r * .56, r), '#FFF8D8', opacity=1 - part(t, .04, .09))
    return art


PLANKS = (    # x, y, half its length; how far it flies to the right and down; how far it turns
    (38, 23.8, 21, -16, -14, -60), (38, 38, 21, 15, -8, 50), (38, 52.2, 21, -13, 9, -40),
    (24, 23.8, 8, -20, -4, 80), (52, 52.2, 8, 19, 8, -90), (51, 24, 9, 17, -17, 70),
)


def breaking(t):
    """A box falls apart: planks fly, splinters and dust, 76 x 76."""
    far, art, gone = 1 - (1 - t) ** 2, '', 1 - t
    for i in range(6):
        x, y = compass(38, 40, 20, .84)(60 * i, 10 + 17 * far)
        art += dot(x, y, (7 - 2 * (i % 2)) * (1 - .5 * t), '#F6DDB0', opacity=.85 * gone)
    for x, y, half, dx, dy, turn in PLANKS:
        plank = f'M-{half} -6.4L{half - 1} -6.4L{half} -1L{half - 2} 6.4H-{half - 2}L-{half} 2z'
        plank = moved(plank, x + dx * far, y + dy * far + 6 * t * t, turn * far, 1 - .62 * t)
        art += solid(plank, PLANK, BARK, .8, opacity=min(1, 4 * gone))
    for i in range(7):
        x, y = compass(38, 38)(51 * i, 10 + 24 * far)
        art += path(moved('M-2.4 -.8L2.6 0L-2.4 .8z', x, y + 3 * t * t, 51 * i + 200 * t), '#F0BE78', opacity=gone)
    return art


def conveyor(t):
    """Rollers and a belt along the foot of a tile, 46 x 14."""
    ink, step = COLOURS['grey'].ink, 5.6
    art = rect(1, 3, 44, 11, 5.5, SHADOW, opacity=.3) + rect(1, 1, 44, 11.4, 5.7, ink) + rect(2.6, 2.6, 40.8, 8.2, 4.1, '#6F6690')
    ribs = ''.join(f'M{n(6 + (i + t) * step)} 1.8V3.4M{n(6 + (i + 1 - t) * step)} 10V11.6' for i in range(6))
    art += path(ribs, 'none', stroke='#FFD02E', stroke_width=2.2)
    for x in (7.4, 17.8, 28.2, 38.6):
        art += dot(x, 6.7, 3.6, ink) + dot(x, 6.7, 2.9, IRON)
        art += path(moved('M-2.6 0H2.6M0 -2.6V2.6', x, 6.7, 90 * t), 'none', stroke=ink, stroke_width=1)
    return art


# ---------------------------------------------------------------- the names the game asks for
def shown(kind):
    return illusion(kind) + veil((.2, .35, .6)[kind - 1], spiral())


SCREENS = shown(1), shown(2), shown(3), special('green'), special('blue'), bomb(), tile() + letter('?'), special('pink'), hedgehog()
SIDES = dict(Left='left', Center='middle', Right='right')
POWERS = dict(Green=('green', shuffle), Blue=('blue', hammer), Purple=('violet', wand), Red=('red', swap))

PICTURES = {     # heading: {name: (width, height, art)}
    'Tiles': {
        'Base.png': (44, 44, tile()),
        'Gold.png': (44, 44, tile('gold')),
        'Blue.png': (44, 44, special('blue')),
        'Green.png': (44, 44, special('green')),
        'Pink.png': (44, 44, special('pink')),
        'PinkArrow.png': (11, 11, arrow(5.5, 5.5, 6.6, KINDS['pink'].ink, width=1.7)),
        **{f'illusion{i}.png': (44, 44, illusion(i)) for i in (1, 2, 3)},
    },
    'Bombs and blockers': {
        'Bomb.png': (44, 44, bomb()),
        'BombIlussion.png': (44, 44, bomb('illusion')),
        'Bomb_White.png': (44, 44, bomb('white')),
        'Hat.png': (44, 44, hat()),
        'Rock.png': (44, 44, rock()),
        'MovingBlocker.png': (44, 44, hedgehog()),
    },
    'Boxes, one on the other': {
        **{f'Box{i}.png': (44, 44, box(i)) for i in (1, 2, 3, 4)},
        'Fireworks.png': (44, 44, rocket(0, 7.4, 29.4, -45, .92)),
    },
    'Moss and ice': {
        **{f'Moss{i + 1}.png': (48, 48, moss(i)) for i in (0, 1, 2)},
        'mcExplosion60.png': (65, 65, bush()),
        'Ice.png': (49, 49, ice()),
    },
    'Ways': {
        'PortalEnter.png': (44, 44, portal('in')),
        'PortalExit.png': (44, 44, portal('out')),
        **{f'walker_direction_{side}.png': (14, 14, way_mark(turn)) for side, turn in dict(d=90, u=270, l=180, r=0).items()},
        'LinkerArrow.png': (16, 16, link()),
    },
    'Saucers and rockets': {
        'OvniRuzu.png': (77, 46, put(5, 0, 'saucer', saucer('ruzu'), size=.42)),
        'OvniCoruja.png': (77, 46, put(5, 0, 'saucer', saucer('owl'), size=.42)),
        'OvniAnima1.png': (50, 43, light(1)),
        'OvniAnima2.png': (50, 43, light(2)),
        'Firework1.png': (40, 18, rocket(1)),
        'Firework2.png': (40, 18, rocket(2)),
        'particleStarMini.png': (9, 9, speck()),
    },
    'Machines': {
        **{f'machine{i}.png': (44, 34, machine(art)) for i, art in enumerate(SCREENS, 1)},
        'machine_screen.png': (44, 34, machine()),
    },
    'Power bar': {
        'PowersBGIphoneX.png': (405, 75, rect(0, 0, 405, 75, 26, '#0B4A4E', opacity=.5)
                                + rect(1, 1, 403, 73, 25, 'none', stroke='#D8F7C4', stroke_width=1.6, opacity=.4)),
        'PowerLocked.png': (47, 47, power_button(44, put(13.4, 2.4, 'lock', lock(), size=.32), 'grey')),
        **{f'Power{name}.png': (47, 47, power_button(44, colour=colour)) for name, (colour, _) in POWERS.items()},
        **{f'Power{name}-Icon.png': (34, 34, put(0, 0, 'icon', icon(), size=.6)) for name, (_, icon) in POWERS.items()},
        **{f'PowerQuantity{name}.png': (5 if name == 'Center' else 17, 34, badge_piece(side, 'blue', 2)) for name, side in SIDES.items()},
        **{f'PowerCost{name}.png': (5 if name == 'Center' else 17.9, 34, badge_piece(side, 'teal', 1.9)) for name, side in SIDES.items()},
        'PowerCostGold.png': (32.5, 20, gold(2.6, -5.2, .5)),
    },
    'Result window': RESULT,
}
LIGHTS = {
    'Light.png': (64, 64, dot(32, 32, 32, SOFT)),
    'Ring.png': (64, 64, dot(32, 32, 32, RING)),
    'Ray.png': (96, 24, path('M0 12Q10 0 48 0Q86 0 96 12Q86 24 48 24Q10 24 0 12z', RAY)),
    'Halo.png': (64, 64, halo()),
    'Band.png': (8, 16, rect(0, 0, 8, 16, 0, RAY)),
    'Petal.png': (64, 32, petal()),
    'Glint.png': (16, 16, path('M8 0Q9 7 16 8Q9 9 8 16Q7 9 0 8Q7 7 8 0z', '#fff')),
    'Puff.png': (24, 24, put(-21, -21, 'puff', cloud(10, 0, '#F8F6FB', '#DDD8E6', '#FFFFFF'))),
    'Leaf.png': (12, 8, leaf()),
    'Splinter.png': (14, 7, solid('M1 1.6L12 1L10.4 3.4L13 5.6L2 6L3 3.6z', PLANK, BARK, .5)),
}
SERIES = {       # prefix: (frames, width, height, drawing, what it is and how fast it runs)
    'ToExplode': (12, 48, 48, blast_mark, 'a tile that will be blasted; one pass a second'),
    'Spiral': (12, 44, 44, whirl, 'illusions; half a second, then it rests on the first frame'),
    'bombIdle': (6, 18, 14, spark, 'three passes a second, shown at 1.4'),
    'mcWalker': (10, 46, 14, conveyor, 'conveyor under a tile; 30 frames a second'),
    'caixa_': (10, 76, 76, breaking, 'a box breaks; a third of a second'),
    'mcExplosion': (60, 65, 65, explosion, 'a bomb goes off; 30 frames a second'),
}


def series(prefix):
    """The frames of a series by name, numbers padded so that they sort. Only the explosion ends where it does not begin."""
    count, w, h, draw, _ = SERIES[prefix]
    last = count - 1 if prefix == 'mcExplosion' else count
    return {f'{prefix}{i + 1:02}.png': (w, h, draw(i / last)) for i in range(count)}


def piece(x, y, name, w, h, art):
    """A picture of the atlas; the rectangle labelled `box` is its canvas."""
    return put(x, y, name, element('rect', label='box', width=w, height=h, fill='none'), art)


def atlas():
    """Every picture of the gameplay atlas: the group's name is the picture's, the rectangle `box` its canvas at 1x."""
    pictures = [list(group.items()) for group in PICTURES.values()] + [list(series(prefix).items()) for prefix in SERIES]
    pictures.append(list(LIGHTS.items()))
    art, y = '', 12
    for row in pictures:
        x = tall = 0
        for name, (w, h, drawing) in row:
            if name == 'mcExplosion60.png' and len(row) < 60:      # the thick moss has its place in the series
                continue
            if x + w > 640:
                x, y, tall = 0, y + tall + 8, 0
            art += piece(12 + x, round(y, 1), name, w, h, drawing)
            x, tall = x + math.ceil(w) + 8, max(tall, h)
        y += tall + 16
    return 664, y, rect(0, 0, 664, y, 0, '#17606C') + art


if __name__ == '__main__':
    about = 'The pictures of the board, one group each; "box" is the canvas.'
    save(sys.argv[1].removesuffix('.svg'), *atlas(), about, keep=['svg'])
