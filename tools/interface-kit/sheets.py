"""Sheets to look at while drawing:  python3 sheets.py FOLDER [kit|tiles|characters|props|level ...]

They show every part, piece, pose and prop with the name of its function or picture, and a level in play.
"""
import os
import sys

from characters import figures, owl, prop, props, ruzu, saucer, theme
from meadow import meadow
from pieces import *

PAGE = fade('page', '#1A6975', '#0D3F4D')
MINT = fade('mint', '#A9DDC3', '#6DB3A6')


def caption(x, y, words, size=9, colour='#C9F0E6'):
    """A few words around x, their middle at y."""
    return note(None, words, (x - 100, y - size, 200, 2 * size), size, colour)


# ---------------------------------------------------------------- kit
def kit():
    """Every part with the name of its function."""
    signs = dict(close='red', settings='blue', back='blue', pause='blue', check='green', plus='green', help='gold', up='blue', down='blue',
                 next='blue', minus='gold', music='blue', sound='blue', mail='blue', leave='red', restart='green')
    signs = [round_button(46, colour, sign) for sign, colour in signs.items()]
    stars = ''.join(put(x, 0, 'star', star(38, lit=lit)) for x, lit in ((60, True), (116, True), (172, False)))
    words = note('$text', 'Whoo! Six letters\nor more, please.', (10, 6, 194, 54))
    power = put(0, 6, 'button', power_button(74, put(11, 6, 'icon', shuffle(), size=.92), 'green')) + put(52, 0, 'count', badge(4))
    icons = dict(heart=heart(), gold=gold(), star=star(56), lock=lock(), gift=gift(), hint=hint(), shuffle=shuffle(), hammer=hammer(),
                 wand=wand(), swap=swap(), rainbow=rainbow(), extra_moves=extra_moves(), extra_time=extra_time(), special_tiles=special_tiles('blue'),
                 calm_bombs=calm_bombs(), seal=put(11, 11, 'seal', seal()), plate=put(0, 12, 'plate', plate(56, 30)),
                 leaves=leaves((29, 40, 27, -172, -1), (26, 36, 36, -104), (30, 42, 25, -14), flower=(28, 37, 1.15)))
    rows = [     # height, things (x, y, art), captions {x: words}
        (60, [(14, 0, counter(140, heart(), '5')), (166, 0, counter(164, gold(), '1,250')), (342, 0, counter(124, star(56), '164', more=False))],
         {240: 'counter'}),
        (84, [(14, 0, button(222, 68, 'green', 'Play', 40)), (246, 0, button(220, 68, 'blue', 'Invite', 40))], {}),
        (80, [(14, 0, button(144, 54, 'gold', 'Buy')), (168, 0, button(144, 54, 'grey', 'Later')), (322, 0, button(144, 54, 'red', 'Leave'))],
         {240: 'button: green goes on, blue does something else, gold costs, grey waits, red ends'}),
        (72, [(14, 0, button(112, 46, 'green', 'Play', pressed=True)), (136, 0, button(112, 46, 'blue', 'Invite', pressed=True)),
              (258, 0, button(112, 46, 'gold', 'Buy', pressed=True)), (384, 2, round_button(42, 'red', pressed=True)),
              (430, 4, round_button(36, 'green', 'plus', pressed=True))], {240: 'the same, pressed'}),
        (56, [(14 + 58 * i, 0, art) for i, art in enumerate(signs[:8])], {}),
        (72, [(14 + 58 * i, 0, art) for i, art in enumerate(signs[8:])], {240: 'round_button, with any sign of GLYPHS'}),
        (62, [(14, 7, badge(3)), (48, 7, badge(12, 'green')), (84, 7, badge('+90', 'gold')), (134, 7, badge('!', 'red')),
              (184, 0, check_box(True)), (236, 0, check_box(False)), (300, 0, switch(True)), (390, 0, switch(False))],
         {86: 'badge', 230: 'check_box', 382: 'switch'}),
        (58, [(14, 8, bar(214, 24, .56)), (246, 0, put(0, 8, 'bar', bar(220, 24, .68, 'gold')) + stars)], {120: 'bar', 356: 'bar and star'}),
        (86, [(8, 0, ribbon(230, 'Daily gift', size=29)), (242, 0, ribbon(230, 'Owl dare', 'violet', 29))],
         {240: 'ribbon: teal for all windows, violet for the owl'}),
        (110, [(14, 6, slot(80, icon=put(12, 10, 'icon', hammer())) + put(58, 58, 'count', badge(3))),
               (112, 6, slot(80, 'chosen', put(12, 11, 'icon', wand()))), (210, 6, slot(80, 'locked', put(16, 14, 'icon', lock(), size=.86))),
               (308, 0, power), (394, 6, power_button(74, put(11, 6, 'icon', hint(), size=.92)))],
         {152: 'slot: free, chosen, locked', 388: 'power_button'}),
        (112, [(14, 0, panel(216, 172)), (250, 0, bubble(210, 62) + words)], {340: 'bubble'}),
        (92, [(250, 0, inner_panel(214, 70))], {122: 'panel', 357: 'inner_panel'}),
        (106, [(12, 0, tabs(452, 84, ('Gifts', 'Friends', 'News')))], {240: 'tabs'}),
    ]
    items = list(icons.items())
    for start in (0, 6, 12):
        rows.append((80, [(20 + 76.8 * i, 0, art) for i, (_, art) in enumerate(items[start:start + 6])],
                     {48 + 76.8 * i: name for i, (name, _) in enumerate(items[start:start + 6])}))
    rows.append((78, [(12 + 77 * i, 0, put(0, 0, 'heap', heap(i + 1), size=.66)) for i in range(6)], {240: 'heap: gold packages 1 to 6'}))
    art, y = '', 12
    for tall, things, captions in rows:
        art += ''.join(put(x, y + down, 'part', thing) for x, down, thing in things)
        y += tall
        art += ''.join(caption(x, y - 9, words, 8.5, '#0A4A50') for x, words in captions.items())
    return 480, y + 4, rect(0, 0, 480, y + 4, 0, MINT) + art


# ---------------------------------------------------------------- tiles
def stack(*parts, x=0, y=0, name='tile', size=1):
    """A tile at x, y and what the game lays on it; a part is art, or (right, down, art, size) from the tile's corner."""
    left, above, art = 12, 26, ''       # room for what hangs over the edges
    for part_ in parts:
        right, down, drawing, k = (*((0, 0, part_) if isinstance(part_, str) else part_), 1)[:4]
        art += put(left + right, above + down, 'layer', drawing, size=k)
    return put(x - left * size, y - above * size, name, art, size=size)


def lit_bomb(char, count, kind='plain'):
    """A bomb with its letter, spark and count."""
    number = title(None, count, (27.4, 4, 24, 16), 15, '#A81E14', outline=5)
    return (-5, -5, bomb(kind), 1.1), letter(char, 'bomb', x=24, middle=22.6), (-6, 0, spark(.2), 1.4), number


def pink_arrows(lines):
    """The arrows of a pink tile: h, v or both."""
    places = dict(h=((39, 21.5, 0), (4, 21.5, 180)), v=((22, 39.5, 90), (22, 3.5, 270)))
    return ''.join(arrow(x, y, 6.6, KINDS['pink'].ink, turn, 1.7) for way in lines for x, y, turn in places[way])


def tiles():
    """Tiles and pieces as the game puts them together, then the letters."""
    plain, faint = lambda char, kind='plain', body=tile: body(kind) + letter(char, kind), veil(.5, tile())
    five = title(None, '5', (26, 26, 15, 15), 10, KINDS['plain'].outline, KINDS['plain'].letter, outline=2)
    looks = {
        'plain': [plain('R')],
        'blue special': [plain('E', 'blue', special)],
        'green special': [plain('A', 'green', special)],
        'pink special': [plain('M', 'pink', special), pink_arrows('hv')],
        'valid word': [plain('S', 'gold')],
        **{f'illusion {i}': [shown(i), letter('UNO'[i - 1], f'illusion{i}')] for i in (1, 2, 3)},
        'bomb': lit_bomb('K', 5),
        'illusion bomb': lit_bomb('P', 9, 'illusion'),
        'top hat': [hat()],
        'rock': [rock()],
        'blocker': [hedgehog()],
        'will be blasted': [plain('C'), (-2, -2, blast_mark(.3))],
        'conveyor': [plain('E'), (-1, 32, conveyor(0)), way_mark(0)],
        'multiplier': [plain('G'), five],
        **{f'box {i}': [boxed(i)] for i in (1, 2, 3, 4)},
        'fireworks': [boxed(1), PICTURES['Boxes, one on the other']['Fireworks.png'][2]],
        'ice': [plain('L'), (-3.5, -3.5, ice())],
        'portal in': [plain('H'), (-.5, 20.5, portal('in'))],
        'portal out': [plain('T'), (-.5, -23.5, portal('out'))],
        'moss below': [(-2, -2, moss(0)), faint, letter('T')],
        'moss bare': [(-2, -2, moss(0))],
        'moss 1': [faint, (-2.5, -2.5, moss(1)), letter('H')],
        'moss 2': [faint, (-2.5, -2.5, moss(1) + moss(2)), letter('D')],
        'moss 3, 4': [(-11, -11, bush())],
        'machine': [plain('B'), (0, -25, machine(special('green')))],
        'touched': [tile(), rect(.5, 0, 43, 42.5, 10.5, '#000', opacity=.2), letter('I')],
        'arrow to the next': [plain('W', 'gold'), (36, 11, link())],
    }
    art = ''
    for i, (name, parts) in enumerate(looks.items()):
        x, y = 18.5 + i % 8 * 57, (26, 106, 190, 290)[i // 8]
        art += rect(x - .8, y - .8, 45.6, 45.6, 11, '#2F8790', opacity=.5)
        art += stack(*parts, x=x, y=y, name=name) + caption(x + 22, y + 60, name, 7.8)
    return 480, 484, rect(0, 0, 480, 484, 0, PAGE) + art + put(12, 366, 'letters', alphabet())


def alphabet():
    """The letters and their colours, 456 x 107."""
    plain = KINDS['plain']
    art = rect(0, 3, 456, 104, 16, DEEP, opacity=.45) + rect(0, 0, 456, 104, 16, '#FFFAEB')
    art += title(None, ' '.join('ABCDEFGHIJKLMNOPQRSTUVWXYZ'), (0, 8, 456, 34), 22, plain.outline, plain.letter, outline=3.4)
    art += caption(228, 49, 'Letters: Dosis 800, size 30, outline 4.3, middle of the capitals 19.4 below the top of the tile', 8.5, BROWN)
    for i, kind in enumerate(('plain', 'blue', 'green', 'pink', 'gold', 'illusion2', 'bomb')):
        k, x, ink = KINDS[kind], 10 + i * 63, '#2B1B4D' if i < 5 else '#FFFFFF'
        art += rect(x, 62, 58, 32, 9, k.bottom) + letter('A', kind, size=23, x=x + 14, middle=78)
        art += caption(x + 41, 73, k.letter, 6.2, ink) + caption(x + 41, 83, k.outline, 6.2, ink)
    return art


# ---------------------------------------------------------------- characters and props
def in_cells(things, w, h, columns):
    """Things as (name, art) in cells of w x h, with their names."""
    art, rows = '', math.ceil(len(things) / columns)
    for i, (name, drawing) in enumerate(things):
        x, y = 12 + i % columns * (w + 8), 12 + i // columns * (h + 8)
        art += rect(x, y, w, h, 12, '#A3D85A') + put(x, y, name, drawing) + caption(x + w / 2, y + h - 9, name, 10, '#17452E')
    wide, high = 16 + columns * (w + 8), 16 + rows * (h + 8)
    return wide, high, rect(0, 0, wide, high, 0, PAGE) + art


def characters():
    """Ruzu, the owl and their saucers in every pose."""
    poses = [('ruzu ' + mood, put(22, 20, 'pose', ruzu(mood))) for mood, _ in figures.RUZU]
    poses += [('owl ' + mood, put(14, 4, 'pose', owl(mood), size=.9)) for mood, _ in figures.OWL]
    return in_cells(poses + [('saucer ' + whose, put(12, 40, 'pose', saucer(whose))) for whose in ('ruzu', 'owl')], 184, 190, 5)


def all_props():
    """Everything that grows or stands on the map, in the colours of the spring meadow."""
    meadow_colours, things = theme('meadow'), []
    for name in props.PROPS:
        left, top, right, foot = props.BOX.get(name, (-50, -100, 50, 10))
        k = min(1, 100 / (right - left), 96 / (foot - top))
        things.append((name, prop(58 - (left + right) / 2 * k, 108 - foot * k, name, meadow_colours, k)))
    return in_cells(things, 116, 130, 8)


# ---------------------------------------------------------------- level
def display():
    """The strip at the top of a level, in its own units: 480 wide, shown at 1.2, so 40 are hidden on either side."""
    def counter_(x, icon, done, words):
        end = pair(*compass(31, 31, 90)(360 * done, 26.4))
        art = dot(32, 34, 30, SHADOW, opacity=.22) + dot(31, 31, 30, BARK) + dot(31, 31, 27.6, '#E2BD84') + dot(31, 31.8, 26.4, CREAM)
        art += path(f'M31 31V57.4A26.4 26.4 0 {int(done > .5)} 1 {end}z', '#9BD63C')
        return put(x, 1, 'goal', art, put(13.4, 7.4, 'icon', icon, size=.7), title(None, words, (1, 43, 60, 21), 15))

    art = rect(0, 3, 480, 66, 0, SHADOW, opacity=.2) + rect(0, 0, 480, 64, 0, BARK) + rect(0, 0, 480, 61.5, 0, WOOD)
    art += line('M40 59.6H440', '#FFDFA8', 1.6, opacity=.4)
    art += line('M44 10H200M282 14H436M60 52H190M300 52H440', '#6B3516', 1.5, stroke_dasharray='34 16 9 46 22 12', opacity=.5)
    art += counter_(54, goal('remove'), .42, '5/12') + counter_(124, goal('boxes'), .25, '2/8')
    moves = dot(241.4, 41, 37, SHADOW, opacity=.25) + dot(240, 37, 37, BARK) + dot(240, 37, 34.6, WOOD)
    moves += dot(240, 37, 33.4, 'none', stroke=WOOD_EDGE, stroke_width=2)
    moves += dot(240, 37, 28.8, BARK) + dot(240, 37, 27, '#E2BD84') + dot(240, 38.2, 25.8, CREAM)
    moves += title(None, '21', (206, 11, 68, 32), 29) + note(None, 'moves', (206, 41, 68, 13), 9.5) + note(None, '-57-', (206, 51, 68, 12), 8)
    stars = ''.join(put(3 + 80 * at, 1, 'star', star(20, lit=at < .6)) for at in (.5, .7, .9))
    score = put(10.8, 15.8, 'bar', bar(84.4, 16.4, .58)) + stars + title(None, '12480', (0, 33, 106, 20), 15)
    return art + put(0, 0, 'moves', moves) + put(310, 5, 'score', score)


ROWS = 'TERLAIN', 'OLPECUH', 'AMISGRE', 'IBLOOMT', 'NCVATES', 'KEHRIUD', 'WASLEON', 'PUTIRAG'
LOOKS = {(0, 0): 'moss2', (1, 0): 'moss2', (0, 1): 'moss1', (1, 1): 'moss1', (2, 7): 'box2', (3, 7): 'box3', (4, 7): 'box2', (3, 6): 'box1',
         (0, 5): 'blue', (5, 5): 'pink', (2, 1): 'green', (4, 1): 'bomb', **{(c, 3): 'gold' for c in range(1, 6)}}


def level():
    """A level in play, 480 x 853.33, with everything where the game puts it."""
    bodies = dict(plain=tile(), gold=tile('gold'), blue=special('blue'), green=special('green'), pink=special('pink'), faint=veil(.5, tile()),
                  moss1=moss(1), moss2=moss(1) + moss(2), box1=boxed(1), box2=boxed(2), box3=boxed(3))
    bodies = {name: shared('tile-' + name, art) for name, art in bodies.items()}
    cells = ''
    for r, row in enumerate(ROWS):
        for c, char in enumerate(row):
            look = LOOKS.get((c, r), 'plain')
            if look == 'bomb':
                parts = lit_bomb(char, 7)
            elif look.startswith('moss'):
                parts = bodies['faint'], (-2.5, -2.5, bodies[look]), letter(char)
            else:
                parts = [bodies[look] + (letter(char, look) if look in KINDS else '') + (pink_arrows('h') if look == 'pink' else '')]
            cells += stack(*parts, x=18 + 64 * c, y=202 + 64 * r, size=4 / 3)
    links = ''.join(put(4.6 + 64 * c, 410, 'link', link(), size=4 / 3) for c in range(2, 6))
    art = put(0, 0, 'meadow', meadow()) + put(0, 184, 'board', board(['#' * 7] * 8), size=4 / 3) + put(0, 0, 'tiles', cells, links)
    art += element('svg', '\n' + put(0, 0, 'display', display()), width=480, height=100, viewBox='40 0 400 83.33')
    word = plate(450, 44) + title(None, 'BLOOM', (0, 0, 298, 44), 34, KINDS['gold'].outline, KINDS['gold'].letter, outline=5)
    word += title(None, '90', (376, 0, 74, 44), 24, DEEP, outline=4) + put(322, 6, 'reward', special('green') + letter('M', 'green'), size=.72)
    powers = PICTURES['Power bar']
    art += put(14, 98, 'word', word) + put(75, 788, 'strip', powers['PowersBGIphoneX.png'][2])
    art += put(14, 794, 'settings', round_button(50, 'blue', 'settings'))
    for i, (name, count) in enumerate(zip(POWERS, (4, 2, 3, 1))):
        face, icon = powers[f'Power{name}.png'][2], powers[f'Power{name}-Icon.png'][2]
        art += put(120 + 80 * i, 769, 'power', put(0, 7, 'face', face, size=1.38), put(11, 15, 'icon', icon, size=1.2),
                   put(44, 0, 'count', badge(count, r=11)))
    return 480, 853.33, art


SHEETS = dict(kit=kit, tiles=tiles, characters=characters, props=all_props, level=level)
if __name__ == '__main__':
    folder, names = sys.argv[1], sys.argv[2:] or SHEETS
    os.makedirs(folder, exist_ok=True)
    for name in names:
        save(os.path.join(folder, name), *SHEETS[name](), keep=['png'])
