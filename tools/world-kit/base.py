"""Drawing helpers of the world kit: everything returns SVG text."""
import math, re

NS = 'xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" xmlns:inkscape="http://www.inkscape.org/namespaces/inkscape"'


def n(v):
    s = f'{v:.1f}'
    return s[:-2] if s.endswith('.0') else s


def n2(v):
    return f'{v:.2f}'.rstrip('0').rstrip('.')


def tidy(s):
    # shorten numbers such as 18.50 to 18.5
    s = re.sub(r'(\.\d*?[1-9])0+(?![\d])', r'\1', s)
    return re.sub(r'(\d)\.0+(?![\d.])', r'\1', s)


def star(cx, cy, R, r, rot=-90):
    p = []
    for i in range(10):
        a = math.radians(rot + i * 36)
        q = R if i % 2 == 0 else r
        p.append(f'{n(cx+q*math.cos(a))} {n(cy+q*math.sin(a))}')
    return 'M' + 'L'.join(p) + 'Z'


def g(label, *inner, t=None, extra=''):
    tr = f' transform="{t}"' if t else ''
    return f'<g inkscape:label="{label}"{tr}{extra}>' + ''.join(inner) + '</g>\n'


def text(x, y, s, size, fill='#fff', out=None, w=0, anchor='middle', fam='Dosis', weight=800, extra=''):
    o = f' stroke="{out}" stroke-width="{n(w)}" stroke-linejoin="round" paint-order="stroke"' if out else ''
    return f'<text x="{n(x)}" y="{n(y)}" font-family="{fam}" font-weight="{weight}" font-size="{n(size)}" text-anchor="{anchor}" fill="{fill}"{o}{extra}>{s}</text>'


def scallop(pts, b=0.6, close=True):
    # closed outline of outward arcs through the points (clockwise)
    s = f'M{n(pts[0][0])} {n(pts[0][1])}'
    q = pts[1:] + ([pts[0]] if close else [])
    px, py = pts[0]
    for x, y in q:
        r = math.hypot(x - px, y - py) * b
        s += f'A{n(r)} {n(r)} 0 0 1 {n(x)} {n(y)}'
        px, py = x, y
    return s + ('Z' if close else '')


def scaled(pts, k, dx=0, dy=0, c=None):
    cx, cy = c or (sum(x for x, _ in pts) / len(pts), sum(y for _, y in pts) / len(pts))
    return [(cx + (x - cx) * k + dx, cy + (y - cy) * k + dy) for x, y in pts]


def P(d, fill, extra=''):
    return f'<path d="{d}" fill="{fill}"{extra}/>'


def S(d, col, w, o=None):
    return (
        f'<path d="{d}" fill="none" stroke="{col}" stroke-width="{n(w)}" stroke-linecap="round" stroke-linejoin="round"'
        + (f' opacity="{o}"' if o else '')
        + '/>'
    )
