"""Palette, gradients, shapes, texts and files: what every other module draws with.

All functions return SVG text in their own coordinates: origin at the top left, nothing left of or above it.
"""
import html
import math
import os
import re
import subprocess
from collections import namedtuple

# ---------------------------------------------------------------- palette
Colour = namedtuple('Colour', 'ink lip top bottom edge')  # outline, lower lip, face from top to bottom, edge light
COLOURS = dict(
    green=Colour('#1B5417', '#2F8A1B', '#AEE83C', '#58B91F', '#F0FFB8'),   # go on, play, yes
    blue=Colour('#123F73', '#1B6DB0', '#73D5F6', '#2B98DB', '#D6F8FF'),    # second choice, settings, counts
    gold=Colour('#854004', '#DB7D0A', '#FFE552', '#FFB01F', '#FFFCD6'),    # buy, chosen
    grey=Colour('#4C4463', '#857D99', '#E0DCE8', '#B1AAC0', '#FFFFFF'),    # later, locked, off
    red=Colour('#6E1216', '#B3261F', '#FF8D69', '#E5402F', '#FFD9C8'),     # close, leave, danger
    violet=Colour('#2E1650', '#53308C', '#BE97EE', '#7B4CC0', '#EEDDFF'),  # the owl, magic
    teal=Colour('#0A3F50', '#0C6876', '#49D0BF', '#15929B', '#CBFCEE'),    # titles
)
SHADOW = '#2B1B4D'   # every shadow
BARK = '#54270F'     # outline of wooden parts
BROWN = '#6B3A18'    # running text
NUMBER = '#804317'   # outline of numbers on cream
DEEP = '#072F3C'     # outline of live values (gold, lives, the word)
BRASS = '#8A4303'    # outline of stars and gold


# ---------------------------------------------------------------- numbers and elements
def n(value, places=2):
    """A number as SVG wants it: few decimals, no needless zeros."""
    if not isinstance(value, float):
        return str(value)
    text = f'{round(value, places) + 0:.{places}f}'
    return text.rstrip('0').rstrip('.') if '.' in text else text


def element(tag, content=None, label=None, **attributes):
    """One element on a line of its own; stroke_width=2 becomes stroke-width="2", None leaves an attribute out."""
    named = f' inkscape:label="{label}"' if label else ''
    named += ''.join(f' {key.replace("_", "-")}="{n(value)}"' for key, value in attributes.items() if value is not None)
    return f'<{tag}{named}/>\n' if content is None else f'<{tag}{named}>{content}</{tag}>\n'


def shape(tag, geometry, fill, opacity=None, **style):
    """A painted element. Where it has one paint only, that carries the opacity: many times quicker to draw."""
    kind = 'stroke_opacity' if fill == 'none' else 'opacity' if style.get('stroke') else 'fill_opacity'
    return element(tag, **geometry, fill=fill, **style, **{kind: opacity})


def rect(x, y, w, h, r, fill, **more):
    return shape('rect', dict(x=x or None, y=y or None, width=w, height=h, rx=max(r, 0) or None), fill, **more)


def dot(x, y, r, fill, **more):
    return shape('circle', dict(cx=x, cy=y, r=r), fill, **more)


def oval(x, y, rx, ry, fill, **more):
    return shape('ellipse', dict(cx=x, cy=y, rx=rx, ry=ry), fill, **more)


def path(d, fill, **more):
    return shape('path', dict(d=d), fill, **more)


def line(d, colour, width, **more):
    """An open stroke with round ends."""
    return path(d, 'none', stroke=colour, stroke_width=width, stroke_linecap='round', stroke_linejoin='round', **more)


def solid(d, fill, ink, width=2.5, **more):
    """A closed shape with its outline around it, `width` thick."""
    return path(d, fill, stroke=ink, stroke_width=2 * width, stroke_linejoin='round', paint_order='stroke', **more)


def soft(d, colour, width, **more):
    """A closed shape whose corners are rounded by a stroke in its own colour."""
    return path(d, colour, stroke=colour, stroke_width=width, stroke_linejoin='round', **more)


def cast(d, x=1, y=3, width=2.5, opacity=.25):
    """The shadow of a shape that has an outline `width` thick."""
    return soft(moved(d, x, y), SHADOW, 2 * width, opacity=opacity)


def shadow(w, h, r, near=3, far=6):
    """The shadow of a box: two copies, down and a little to the right."""
    return rect(2, far, w, h, r, SHADOW, opacity=.14) + rect(1, near, w, h, r, SHADOW, opacity=.22)


# ---------------------------------------------------------------- paths
def pair(x, y):
    return f'{n(float(x), 1)} {n(float(y), 1)}'


def moved(d, x=0, y=0, turn=0, size=1, flip=1):
    """The path `d` flipped (-1: upside down), sized, turned (degrees) and moved: new numbers instead of a transform."""
    cos, sin = math.cos(math.radians(turn)) * size, math.sin(math.radians(turn)) * size
    out, at, start = '', (0, 0), (0, 0)
    for command, numbers in re.findall(r'([A-Za-z])([^A-Za-z]*)', d):
        values = [float(v) for v in re.findall(r'-?(?:\d+\.?\d*|\.\d+)', numbers)]
        kind = command.upper()
        if kind == 'Z':
            out, at = out + 'z', start
        per = dict(H=1, V=1, A=7, C=6, S=4, Q=4).get(kind, 2)
        for i in range(0, len(values), per):
            part, (ox, oy) = values[i:i + per], at if command.islower() else (0, 0)
            if kind in 'HV':
                points = [(part[0] + ox, at[1]) if kind == 'H' else (at[0], part[0] + oy)]
            else:
                pairs = part[5:] if kind == 'A' else part
                points = [(a + ox, b + oy) for a, b in zip(pairs[::2], pairs[1::2])]
            out += 'L' if kind in 'HV' or (kind == 'M' and i) else kind
            if kind == 'A':      # radii, turn, long way round, clockwise
                clockwise = part[4] if flip > 0 else 1 - part[4]
                out += f'{pair(part[0] * size, part[1] * size)} {n(part[2] + turn, 0)} {n(part[3])} {n(clockwise)} '
            out += ' '.join(pair(x + px * cos - py * flip * sin, y + px * sin + py * flip * cos) for px, py in points)
            at = points[-1]
            start = at if kind == 'M' and not i else start
    return out


def compass(x, y, turn=0, flat=1):
    """compass(x, y)(angle, r) is the point at that angle (degrees, clockwise from the right) and distance."""
    return lambda angle, r: (x + r * math.cos(math.radians(angle + turn)), y + flat * r * math.sin(math.radians(angle + turn)))


def polygon(points):
    return 'M' + 'L'.join(pair(*p) for p in points) + 'z'


def burst(x, y, points, inner, outer, turn=-90, flat=1):
    """A star with many points around x, y."""
    around = compass(x, y, turn, flat)
    return polygon([around(180 / points * i, inner if i % 2 else outer) for i in range(2 * points)])


def discs(circles, more=0):
    """One path of circles (x, y, r), each `more` larger."""
    rings = ((x, y, r + more) for x, y, r in circles)
    return ''.join(f'M{pair(x - r, y)}a{pair(r, r)} 0 1 1 {pair(2 * r, 0)}a{pair(r, r)} 0 1 1 {pair(-2 * r, 0)}z' for x, y, r in rings)


def smooth(points):
    """A closed curve that runs close to the points."""
    halves = [((x0 + x1) / 2, (y0 + y1) / 2) for (x0, y0), (x1, y1) in zip(points, points[1:] + points[:1])]
    return 'M' + pair(*halves[-1]) + ''.join(f'Q{pair(*p)} {pair(*half)}' for p, half in zip(points, halves)) + 'z'


# ---------------------------------------------------------------- gradients: a name means the same in every file
DEFS = {}


def fade(name, *stops, along=(0, 0, 0, 1)):
    """A straight gradient; a stop is a colour or (place, colour, opacity). Returns the fill."""
    x1, y1, x2, y2 = along
    return _gradient('linearGradient', name, stops, x1=x1, y1=y1, x2=x2, y2=y2)


def glow(name, *stops, cx=.5, cy=.5, r=.5):
    """A round gradient, from the middle outwards."""
    return _gradient('radialGradient', name, stops, cx=cx, cy=cy, r=r)


def _gradient(tag, name, stops, **places):
    content = ''
    for i, stop in enumerate(stops):
        place, colour, opacity = (i / (len(stops) - 1), stop, 1) if isinstance(stop, str) else (*stop, 1)[:3]
        content += element('stop', offset=place, stop_color=colour, stop_opacity=None if opacity == 1 else opacity).strip()
    DEFS[name] = element(tag, content, id=name, **places)
    return f'url(#{name})'


for _name, _c in COLOURS.items():
    fade(_name, _c.top, _c.bottom)
    fade(_name + '-edge', _c.edge, (.5, _c.edge, .15), (1, _c.edge, .45))
GLOSS = fade('gloss', (0, '#FFFFFF', .45), (1, '#FFFFFF', 0))
WOOD = fade('bark', '#D08F50', '#B06D35', '#94552A')
WOOD_EDGE = fade('bark-edge', '#FFDFA8', (.4, '#FFDFA8', .25), (1, '#FFDFA8', .4))
CREAM = fade('cream', '#FFFAEB', '#FDEBC6')
GOLD = fade('metal', '#FFF08A', '#FFD02E', '#FFA51A', along=(.2, 0, .8, 1))
PALETTE = list(DEFS)    # written into every file, used or not


# ---------------------------------------------------------------- texts
def title(name, words, box, size, ink=NUMBER, fill='#fff', align='middle', outline=None):
    """Outlined text, centred in box = (x, y, width, height). A name such as '$title' lets the game fill it in."""
    outline = round(size * .23, 1) if outline is None else outline
    return _text(name, words, box, size, align, font_family='Dosis', font_weight=800, fill=fill, stroke=ink, stroke_width=outline,
                 stroke_linejoin='round', paint_order='stroke')


def note(name, words, box, size=15, fill=BROWN, align='middle'):
    """Running text without outline; \\n begins a new line."""
    return _text(name, words, box, size, align, font_family='Quicksand', font_weight=700, fill=fill)


def _text(name, words, box, size, align, **style):
    x, y, w, h = box
    frame = element('rect', label=name + '.box', x=x, y=y, width=w, height=h, fill='none') if name else ''
    x += dict(start=0, middle=w / 2, end=w)[align]
    lines = html.escape(str(words), quote=False).split('\n')
    feet = [y + h / 2 + size * .35 + size * 1.25 * (i - (len(lines) - 1) / 2) for i in range(len(lines))]
    if len(lines) > 1:
        lines = [element('tspan', text, x=x, y=foot).strip() for text, foot in zip(lines, feet)]
    return frame + element('text', ''.join(lines), label=name, x=x, y=feet[0], text_anchor=align, font_size=size, **style)


# ---------------------------------------------------------------- groups, clips, files
def put(x, y, name, *art, size=1, turn=None, hidden=False):
    """A named group at x, y; names with $ are those that the game reaches for.

    `turn` is (degrees, x, y of the pivot), `size` a number or (across, down), where -1 mirrors."""
    moves = [f'translate({n(x)} {n(y)})'] if x or y else []
    moves += [f'rotate({" ".join(map(n, turn))})'] if turn else []
    moves += [f'scale({" ".join(n(k, 5) for k in (size if isinstance(size, tuple) else [size]))})'] if size != 1 else []
    look = 'display:none' if hidden else None
    return element('g', '\n' + ''.join(art), label=str(name), transform=' '.join(moves) or None, style=look)


def veil(opacity, *art):
    """Art that shows what is below it."""
    return element('g', '\n' + ''.join(art), opacity=opacity)


def frames(x, y, name, *looks, show=1, always=''):
    """A clip with frames: groups labelled 1, 2, ... of which one is seen, and what all of them have."""
    return put(x, y, name, *(put(0, 0, i, look, hidden=i != show) for i, look in enumerate(looks, 1)), always)


def shared(name, art):
    """Keeps `art` once among the defs and returns what draws it, as often as needed."""
    DEFS[name] = element('g', '\n' + art, id=name)
    return f'<use xlink:href="#{name}"/>\n'


def hide(art, *names):
    """`art` with these children hidden, as the game hides them."""
    for name in names:
        art = art.replace(f'inkscape:label="{name}"', f'inkscape:label="{name}" display="none"')
    return art


SPACES = ('xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
          'xmlns:inkscape="http://www.inkscape.org/namespaces/inkscape"')


def document(width, height, art, words=''):
    """A whole SVG file: the palette, the gradients that `art` uses, then the art, indented by its groups."""
    used, new = set(PALETTE), {art}
    while new:      # gradients, and what shared pieces use in turn
        names = {name for text in new for name in re.findall(r'(?:url\(|href=")#([^)"]+)', text)} - used
        used |= names
        new = {DEFS[name] for name in names}
    defs = ''.join(DEFS[name] for name in DEFS if name in used)
    text = f'<svg {SPACES} width="{n(width)}" height="{n(height)}" viewBox="0 0 {n(width)} {n(height)}">\n'
    text += (f'<!-- {words} -->\n' if words else '') + f'<defs>\n{defs}</defs>\n{art}</svg>'
    depth, rows = 0, []
    for row in text.split('\n'):
        depth -= row.startswith('</')
        rows.append('  ' * depth + row)
        depth += bool(re.match(r'<(svg|defs|g)\b(?!.*(/>|</\1>)$)', row))
    return '\n'.join(rows) + '\n'


def save(file, width, height, art, words='', zoom=2.25, keep=('svg', 'png')):
    """Writes file.svg and, from it, file.png at `zoom` times its size."""
    with open(file + '.svg', 'w') as out:
        out.write(document(width, height, art, words))
    if 'png' in keep:
        subprocess.run(['rsvg-convert', '-z', str(zoom), file + '.svg', '-o', file + '.png'], check=True)
    if 'svg' not in keep:
        os.remove(file + '.svg')
