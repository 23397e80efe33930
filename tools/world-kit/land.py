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


def near(sm, x, y):
    return min(math.hypot(a - x, (b - y) / KY) for a, b in sm)


def scatter(T, sm, props, seed=1, n_tuft=70, n_flower=24, cols=('a1', 'a2', 'a3'), gap=37):
    # small life on the free ground: groups of tufts and single blossoms, never on the path or on a foot
    R = random.Random(seed)
    s = ''
    done = []

    def free(x, y, m):
        return (
            near(sm, x, y) > gap + m
            and all(
                math.hypot((x - q[0]) / max(q[2], 1), (y - q[1]) / max(q[2] * 0.5, 1)) > 1.08
                and (len(q) < 4 or not (abs(x - q[0]) < q[2] * 1 + 7 and q[1] - q[3] - 9 < y < q[1] + 4))
                for q in props
            )
            and all(math.hypot(x - a, y - b) > 14 for a, b in done)
        )

    items = []
    tries = 0
    while len(items) < n_tuft and tries < 4000:
        tries += 1
        cx, cy = R.uniform(14, 746), R.uniform(62, 528)
        for _ in range(R.choice((1, 2, 3))):
            x, y = cx + R.uniform(-22, 22), cy + R.uniform(-10, 10)
            if 8 < x < 752 and 58 < y < 532 and free(x, y, 0):
                done.append((x, y))
                items.append((y, tuft(T, x, y, R.uniform(0.55, 0.95), 'g2' if R.random() < 0.55 else 'g3')))
    k = 0
    tries = 0
    while k < n_flower and tries < 4000:
        tries += 1
        cx, cy = R.uniform(14, 746), R.uniform(62, 528)
        col = R.choice(cols)
        if not free(cx, cy, 4):
            continue
        for _ in range(R.choice((2, 3))):
            x, y = cx + R.uniform(-15, 15), cy + R.uniform(-8, 8)
            if 8 < x < 752 and 58 < y < 532 and free(x, y, 0):
                done.append((x, y))
                items.append((y, flower(T, x, y, R.uniform(1.9, 2.7), col, 'a3' if col != 'a3' else 'a1')))
        k += 1
    return g('$small-life', ''.join(i for _, i in sorted(items, key=lambda q: q[0])))


def path_life(T, sm, seed=1, w=50):
    # pebbles on the path, tufts that break its edge
    R = random.Random(seed)
    s = ''
    i = 30
    while i < len(sm) - 40:
        (x, y), (x2, y2) = sm[i], sm[i + 1]
        dx, dy = x2 - x, (y2 - y) / KY
        L = math.hypot(dx, dy) or 1
        nx, ny = -dy / L, dx / L
        o = R.uniform(-w * 0.32, w * 0.32)
        s += f'<ellipse cx="{n(x+nx*o)}" cy="{n(y+ny*o*KY)}" rx="{n(R.uniform(1.6,3.4))}" ry="{n(R.uniform(1,1.9))}" fill="{T["p3"]}" opacity=".8"/>'
        if R.random() < 0.42:
            e = R.choice((-1, 1)) * (w * 0.5 + 1)
            yy = y + ny * e * KY + 2
            if 66 < yy < 536:
                s += tuft(T, x + nx * e, yy, R.uniform(0.6, 0.9), 'g3')
        i += R.randint(5, 11)
    return g('$path-life', s)


LAKE = [
    (694, 310),
    (672, 232),
    (570, 196),
    (430, 206),
    (290, 196),
    (150, 212),
    (78, 300),
    (130, 396),
    (250, 430),
    (400, 442),
    (540, 432),
    (656, 398),
]


def closed(pts):
    m = len(pts)
    d = f'M{n(pts[0][0])} {n(pts[0][1])}'
    for i in range(m):
        p0, p1, p2, p3 = pts[i - 1], pts[i], pts[(i + 1) % m], pts[(i + 2) % m]
        d += f'C{n(p1[0]+(p2[0]-p0[0])/6)} {n(p1[1]+(p2[1]-p0[1])/6)} {n(p2[0]-(p3[0]-p1[0])/6)} {n(p2[1]-(p3[1]-p1[1])/6)} {n(p2[0])} {n(p2[1])}'
    return d + 'Z'


def in_lake(x, y):
    return ((x - 380) / 300) ** 2 + ((y - 312) / 124) ** 2 < 1


def open_lake(T, pts, mirror=False):
    # open water in the middle; the path runs through it on a grassy dam
    o = closed([((760 - x) if mirror else x, y) for x, y in LAKE])
    d = d_of(catmull([(x, y / KY) for x, y in pts]))
    k = f'scale(1 {KY})'
    cl = f'<clipPath id="{T.name}-lake"><path d="{o}"/></clipPath>'
    s = (
        cl
        + S(o, T['g3'], 9, 0.3)
        + S(o, T['g2'], 5)
        + P(o, T['c1'])
        + f'<g clip-path="url(#{T.name}-lake)"><g transform="translate(0 7)">{P(o,T["c0"])}</g><g transform="translate(0 12)">{P(o,T["w3"])}</g><g transform="translate(0 15.5)">{P(o,T["w2"])}</g><g transform="translate(0 23)">{P(o,T["w0"])}</g>{S(o,T["w3"],5)}'
    )
    for x, y, w in (
        (200, 300, 40),
        (300, 330, 30),
        (450, 296, 44),
        (560, 322, 34),
        (250, 418, 30),
        (420, 414, 36),
        (520, 404, 26),
        (330, 206, 28),
        (480, 204, 30),
        (590, 296, 28),
    ):
        s += S(f'M{x} {y}q{w/4} -3 {w/2} 0t{w/2} 0', T['w1'], 3, 0.9)
    s += f'<g transform="translate(0 13) {k}">{S(d,T["w2"],88,.45)}</g><g transform="translate(0 9) {k}">{S(d,T["w3"],87)}</g><g transform="translate(0 7) {k}">{S(d,T["c0"],84)}</g><g transform="translate(0 3) {k}">{S(d,T["c1"],83)}</g><g transform="{k}">{S(d,T["g3"],84)}</g><g transform="translate(0 -2) {k}">{S(d,T["g0"],82)}</g></g>'
    return g('$lake', s)
