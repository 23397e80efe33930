"""The ground of a section: hills, path, brook, bridge, light and small life."""
from props import *

W, H = 760, 600
SEAM_X = 380  # the bridge, the same in every section


def catmull(pts, closed=False):
    # cubic segments through the points
    segs = []
    m = len(pts)
    for i in range(m - 1):
        p0 = pts[max(i - 1, 0)]
        p1 = pts[i]
        p2 = pts[i + 1]
        p3 = pts[min(i + 2, m - 1)]
        c1 = (p1[0] + (p2[0] - p0[0]) / 6, p1[1] + (p2[1] - p0[1]) / 6)
        c2 = (p2[0] - (p3[0] - p1[0]) / 6, p2[1] - (p3[1] - p1[1]) / 6)
        segs.append((p1, c1, c2, p2))
    return segs


def d_of(segs):
    return f'M{n(segs[0][0][0])} {n(segs[0][0][1])}' + ''.join(
        f'C{n(a[0])} {n(a[1])} {n(b[0])} {n(b[1])} {n(c[0])} {n(c[1])}' for _, a, b, c in segs
    )


def sample(segs, k=24):
    out = []
    for a, b, c, d in segs:
        for i in range(k):
            t = i / k
            u = 1 - t
            out.append(tuple(u * u * u * a[j] + 3 * u * u * t * b[j] + 3 * u * t * t * c[j] + t * t * t * d[j] for j in (0, 1)))
    out.append(segs[-1][3])
    return out


def along(samples, dists):
    acc = [0]
    for i in range(1, len(samples)):
        acc.append(acc[-1] + math.dist(samples[i - 1], samples[i]))
    res = []
    for q in dists:
        i = next((i for i, a in enumerate(acc) if a >= q), len(acc) - 1)
        res.append(samples[i])
    return res, acc[-1]


KY = 0.72  # foreshortening: the world is seen from above at an angle, circles on the ground are ellipses 1 : 0.72


def mound(T, cx, top, w, h, skew=0):
    # soft hill: a lit crest that fades into the ground below it, a breath of shade behind the crest
    x0, x1 = cx - w / 2, cx + w / 2
    m = cx + skew
    y = top + h
    d = f'M{n(x0)} {n(y)}C{n(x0+w*.1)} {n(top+h*.42)} {n(m-w*.26)} {n(top)} {n(m)} {n(top)}C{n(m+w*.26)} {n(top)} {n(x1-w*.1)} {n(top+h*.42)} {n(x1)} {n(y)}Z'
    return f'<g transform="translate(0 -3.5)">{P(d,T.u("crest"))}</g>' + P(d, T.u('mound'))


MOUNDS = (
    (120, 70, 420, 120, -20),
    (600, 64, 460, 130, 30),
    (360, 150, 420, 120, 0),
    (40, 190, 360, 140, 10),
    (700, 232, 420, 150, -20),
    (330, 282, 520, 130, -30),
    (90, 372, 420, 150, 0),
    (600, 398, 460, 150, 20),
    (300, 470, 420, 110, -20),
)


def ground(T, mounds=MOUNDS):
    s = f'<rect y="24" width="{W}" height="530" fill="{T["g0"]}"/>'
    for m in mounds:
        s += mound(T, *m)
    return g('$ground', s)


def path_art(T, pts, w=50):
    segs = catmull([(x, y / KY) for x, y in pts])
    d = d_of(segs)
    k = f'scale(1 {KY})'
    s = f'<g transform="translate(3 7) {k}">{S(d,T["sh"],w+4,.2)}</g>'
    s += f'<g transform="translate(0 2) {k}">{S(d,T["p2"],w+5)}</g><g transform="translate(0 -1) {k}">{S(d,T["p3"],w+3)}</g><g transform="translate(0 -1) {k}">{S(d,T["p0"],w-2)}{S(d,T["p1"],w-20,.6)}</g>'
    return g('$path', s)


def water_top(T):
    # lower half of the brook that the section above shows too: y = 0 is plain water from edge to edge
    segs = catmull([(-10, 30), (70, 35), (165, 28), (262, 36), (340, 40), (430, 40), (520, 33), (615, 38), (700, 29), (770, 32)])
    d = d_of(segs)
    s = P(d + 'V-10H-10Z', T['w0'])
    s += f'<g transform="translate(0 -4)">{S(d,T["w1"],11,.7)}</g>' + f'<g transform="translate(0 -1)">{S(d,T["w3"],3.4)}</g>'
    for x, y, w in ((28, 13, 30), (120, 18, 20), (232, 11, 28), (500, 12, 30), (585, 20, 18), (668, 12, 26)):
        s += S(f'M{x} {y}q{w/4} -2.6 {w/2} 0t{w/2} 0', T['w1'], 2.8, 0.95)
    s += f'<g transform="translate(0 1.5)">{S(d,T["g1"],4)}</g>'
    return g('$brook-top', s)


def water_bottom(T):
    # upper half of the next brook: the far bank shows its earth; y = 600 is plain water from edge to edge
    segs = catmull([(-10, 546), (80, 541), (180, 549), (285, 546), (345, 552), (420, 552), (510, 545), (600, 551), (690, 543), (770, 547)])
    d = d_of(segs)
    s = P(d + f'V{H}H-10Z', T['w0'])
    s += f'<g transform="translate(0 21)">{S(d,T["w2"],12,.5)}</g><g transform="translate(0 16)">{S(d,T["w3"],3.4)}</g>'
    s += f'<g transform="translate(0 7.5)">{S(d,T["c0"],16)}</g><g transform="translate(0 4)">{S(d,T["c1"],8)}</g><g transform="translate(0 -2.5)">{S(d,T["g3"],8)}</g><g transform="translate(0 -5.5)">{S(d,T["g2"],7)}</g>'
    for x, y, w in ((60, 586, 28), (176, 589, 20), (282, 583, 24), (478, 587, 28), (566, 591, 18), (660, 584, 30)):
        s += S(f'M{x} {y}q{w/4} -2.6 {w/2} 0t{w/2} 0', T['w1'], 2.8, 0.95)
    return g('$brook-bottom', s)


def bridge(cy):
    # 92 long, 62 wide, the same wood in every region; cy = 0 or 600 puts its middle on the seam
    L = 46
    x0 = SEAM_X - 27
    s = ''
    s += f'<path d="M{x0+8} {cy-L+14}H{x0+70}V{cy+L-6}H{x0+8}Z" fill="#14607E" opacity=".35"/>'
    s += f'<rect x="{x0-3}" y="{cy-L}" width="60" height="{2*L}" rx="4" fill="#6E3F22"/>'
    k = 0
    y = cy - L + 1
    while y < cy + L - 1:
        s += f'<rect x="{x0}" y="{n(y)}" width="54" height="8" rx="2" fill="{("#D9A066","#CF935A","#E2AC72")[k%3]}"/><rect x="{x0+2}" y="{n(y+1)}" width="50" height="1.8" rx=".9" fill="#F3C990" opacity=".8"/>'
        y += 9
        k += 1
    for x in (x0 - 7, x0 + 54):
        s += f'<rect x="{x}" y="{cy-L-6}" width="7" height="{2*L+8}" rx="3.5" fill="#6E3F22"/><rect x="{x+1}" y="{cy-L-6}" width="4" height="{2*L+6}" rx="2" fill="#C98B52"/>'
        for yy in (cy - L - 8, cy - L + 22, cy + L - 42, cy + L - 14):
            s += f'<rect x="{x-2}" y="{yy}" width="11" height="19" rx="4" fill="#6E3F22"/><rect x="{x-.6}" y="{yy+1}" width="8.2" height="14" rx="3" fill="#DDA468"/><rect x="{x+.6}" y="{yy+2}" width="2.6" height="9" rx="1.3" fill="#F9D9A6"/>'
    return g('$bridge', s)


def light(T):
    # warm pool at the top left, cool shade at the bottom right; both end before the edges
    return g(
        '$light',
        f'<ellipse cx="230" cy="210" rx="330" ry="185" fill="{T.u("sun")}"/><ellipse cx="600" cy="410" rx="300" ry="150" fill="{T.u("cool")}"/>',
    )


def near(line, x, y):
    """How far it is to the road, measured on the ground."""
    return min(math.hypot(a - x, (b - y) / KY) for a, b in line)


def pebbles(T, line, dice, w=50):
    """On the road."""
    small = large = ''
    i = 30
    while i < len(line) - 40:
        (x, y), (x2, y2) = line[i], line[i + 1]
        dx, dy = x2 - x, (y2 - y) / KY
        length, off = math.hypot(dx, dy) or 1, dice.uniform(-w * 0.32, w * 0.32)
        dot = f'M{n(x-dy/length*off)} {n(y+dx/length*off*KY)}h{n(dice.uniform(1, 3))}'
        if dice.random() < 0.5:
            small += dot
        else:
            large += dot
        i += dice.randint(5, 11)
    return S(small, T['p3'], 2.2, 0.8) + S(large, T['p3'], 3.4, 0.8)


def closed(pts):
    m = len(pts)
    d = f'M{n(pts[0][0])} {n(pts[0][1])}'
    for i in range(m):
        p0, p1, p2, p3 = pts[i - 1], pts[i], pts[(i + 1) % m], pts[(i + 2) % m]
        d += f'C{n(p1[0]+(p2[0]-p0[0])/6)} {n(p1[1]+(p2[1]-p0[1])/6)} {n(p2[0]-(p3[0]-p1[0])/6)} {n(p2[1]-(p3[1]-p1[1])/6)} {n(p2[0])} {n(p2[1])}'
    return d + 'Z'


def shores(cells, size):
    """The outlines of the pools that a set of squares makes, rounded."""
    edges = {}
    for x, y in cells:  # clockwise around each square, inner edges left out
        for a, b, beyond in (
            ((x, y), (x + 1, y), (x, y - 1)),
            ((x + 1, y), (x + 1, y + 1), (x + 1, y)),
            ((x + 1, y + 1), (x, y + 1), (x, y + 1)),
            ((x, y + 1), (x, y), (x - 1, y)),
        ):
            if beyond not in cells:
                edges.setdefault(a, []).append(b)
    pools = []
    while edges:
        start = at = next(iter(edges))
        loop = []
        while at in edges:
            loop.append(at)
            to = edges[at].pop()
            if not edges[at]:
                del edges[at]
            at = to
        count = len(loop)
        soft = [tuple(sum(loop[(i + j) % count][k] for j in range(-4, 5)) / 9 * size for k in (0, 1)) for i in range(count)]
        pools.append(soft[::4] if at == start else soft)
    return pools


def pool(T, outline, name):
    """Still water with its banks."""
    d = closed(outline)
    s = (
        f'<clipPath id="{name}"><path d="{d}"/></clipPath>'
        + S(d, T['g3'], 10, 0.3)
        + S(d, T['g2'], 6)
        + P(d, T['c1'])
        + f'<g clip-path="url(#{name})">'
    )
    for down, colour in ((7, 'c0'), (12, 'q3'), (15.5, 'q2'), (23, 'q0')):
        s += f'<g transform="translate(0 {down})">{P(d, T[colour])}</g>'
    left, right = min(x for x, _ in outline), max(x for x, _ in outline)
    top, bottom = min(y for _, y in outline), max(y for _, y in outline)
    marks = ''.join(
        f'M{x+row%2*50} {y}q9 -3 18 0t18 0'
        for row, y in enumerate(range(int(top) + 44, int(bottom) - 8, 27))
        for x in range(int(left) + 14 + row * 31 % 40, int(right) - 30, 124)
    )
    return s + S(d, T['q3'], 5) + (S(marks, T['q1'], 3, 0.8) if marks else '') + '</g>'
