"""Composes one map section, 760 x 600, and writes it as SVG to the standard output.

  python3 compose.py 37               section 37 of the map
  python3 compose.py 37 buttons       the same with its ten level buttons, to look at
  python3 compose.py 37 places        the centres of the ten buttons as JSON
  python3 compose.py forest C2 12     region, layout and seed of your choice (also with "buttons" or "places")
"""
import sys, json
from land import *
from figures import *
from regions import PAL, LAYOUTS, FILL

ORDER = 'meadow forest lake autumn highland desert snow night stars'.split()
TURN = 'A B2 C A2 B C2'.split()
FLAT = 'pond lily lilypad sandripple drift leaves sprinkles wheat heather bedpink bedgold bedviolet grasspatch stones fireflies'.split()


def plan(number):
    """region, layout and seed of a map section: five sections to a region, six layouts in turn"""
    return ORDER[(number - 1) // 5 % len(ORDER)], TURN[(number - 1) % len(TURN)], number


def places(layout):
    """the path as points, and the centres of the ten level buttons on it"""
    path = sample(catmull(LAYOUTS[layout]['path']))
    _, length = along(path, [0])
    return path, along(path, [140 + i * (length - 330) / 9 for i in range(10)])[0]


def box(name, x, y, k):
    """what a prop covers, without its shadow: left, top, right, foot"""
    b = BOX[name]
    w = min(-b[0], b[2]) * k
    return x - w, y + b[1] * k, x + w, y


def hides(name, x, y, k, path, buttons, gap=0):
    """does the prop cover the path, or stand behind a button?"""
    if name in FLAT:
        return False
    l, t, r, f = box(name, x, y, k)
    if any(l - gap + 4 < a < r + gap - 4 and t - gap * 0.6 + 10 < c < f + gap * 0.9 + 6 for a, c in path):
        return True
    return any(
        min(r, bx + 31 + gap * 0.2) - max(l, bx - 31 - gap * 0.2) > 5 - gap * 0.2
        and min(f, by + 38 + gap * 0.4) - max(t, by - (88 if i == 9 else 38) - gap * 0.3) > 8 - gap * 0.3
        for i, (bx, by) in enumerate(buttons)
    )


def section(region, layout='A', seed=1):
    """returns the colours, the picture and the centres of the buttons"""
    T = Theme(region, **PAL[region][1])
    L = LAYOUTS[layout]
    F = FILL[region]
    R = random.Random(seed * 7 + 1)
    path, buttons = places(layout)
    lake = region == 'lake' and layout[0] == 'A'  # the open water was drawn for layout A; elsewhere the region has a pond
    things = []
    feet = [(x, y - (30 if i == 9 else 0), 34, 30) for i, (x, y) in enumerate(buttons)]

    def put(name, x, y, k=1, free=False):
        while not free and hides(name, x, y, k, path, buttons):  # too big for its place: a size smaller, or nothing
            k *= 0.88
            if k < 0.42:
                return
        b = BOX[name]
        w = (b[2] - b[0]) * 0.42 * k
        flat = name in FLAT
        feet.append((x, y, w * 1.1) if flat else (x, y, w, -b[1] * k))
        art = PROPS[name](T, R.choice('RUNEMADOW')) if name in ('runestone', 'lettertile') else PROPS[name](T)
        things.append((y - 12 if flat else y, g('$' + name, art, t=f'translate({n(x)} {n(y)})' + (f' scale({n2(k)})' if k != 1 else ''))))

    for role in 'Ttbsf':
        names = F[role].split()
        for i, q in enumerate(L[role]):
            name = names[i % len(names)]
            if lake and in_lake(*q[:2]):
                if role in 'Tt':
                    continue
                name = 'lily' if role == 's' else 'lilypad'
            put(name, *q)
    x, y, k = L['H']
    put(F['H'], x, y, k * F.get('HS', 1))
    kx, ky, kk = L['K']
    landmark, left, right, low = F['K'].split()
    things.append((ky - 30, g('$knoll', knoll(T), t=f'translate({n(kx)} {n(ky)}) scale({n2(kk)})')))
    feet.append((kx, ky + 12, 122 * kk))
    put(landmark, kx, ky - 0.5, F['KS'] * kk / 0.88, True)
    put(left, kx - 62, ky + 2, 0.6 * kk, True)
    put(right, kx + 60, ky + 3, 0.58 * kk, True)
    put(low, kx - 34, ky + 13, 0.5, True)
    ox, oy, ok = L['O']
    if lake:
        for q in (
            ('boat', ox - 30, oy + 6, 0.95),
            ('boat', ox + 112, oy - 2, 0.66),
            ('lily', ox - 112, oy + 14, 0.9),
            ('lilypad', ox - 134, oy + 4, 0.8),
            ('lilypad', ox + 74, oy + 14, 0.9),
        ):
            put(*q, True)
    else:
        things.append((oy - 22, g('$pond', pond(T), t=f'translate({n(ox)} {n(oy)}) scale({n2(ok)})')))
        feet.append((ox, oy, 92 * ok))
        for name, dx, dy in zip(F['O'].split(), (-22, 26), (2, 8)):
            put(name, ox + dx * ok, oy + dy * ok, ok, True)
    # the free ground fills up by itself
    keep = [
        (x - 52 * k, y - 96 * k, x + 56 * k, y + 8),
        (kx - 114 * kk, ky - 100 * kk, kx + 118 * kk, ky + 62 * kk),
        (ox - 84 * ok, oy - 30 * ok, ox + 86 * ok, oy + 28 * ok),
    ]
    if lake:
        keep.append((70, 190, 690, 440))
    names = F['X'].split()
    want = F['N']
    for _ in range(6000):
        if not want:
            break
        name = R.choice(names)
        b = BOX[name]
        k = R.uniform(0.5, 0.72) * (1.25 if -b[1] < 40 else 1)
        x, y = R.uniform(20, 740), R.uniform(96, 534)
        l, t, r, f = box(name, x, y, k)
        w = (b[2] - b[0]) * 0.42 * k
        if t < 46 or hides(name, x, y, k, path, buttons, 24) or near(path, x, y) < 46:
            continue
        if any(l < c and r > a and t < d and f + 4 > e for a, e, c, d in keep):
            continue
        if any(
            abs(x - q[0]) < (w + q[2]) * 0.78 and -(q[3] if len(q) > 3 else q[2] * 0.45) * 0.55 - 8 < y - q[1] < -b[1] * k * 0.55 + 8
            for q in feet
        ):
            continue
        put(name, x, y, k)
        want -= 1
    if lake:
        feet.append((380, 312, 330))
    hills = [(cx + R.uniform(-50, 50), top + R.uniform(-6, 6), w, h, skew) for cx, top, w, h, skew in MOUNDS]
    s = ground(T, hills) + light(T) + (open_lake(T, L['path'], L.get('mirrored')) if lake else '') + water_top(T) + water_bottom(T)
    s += (
        path_art(T, L['path'])
        + path_life(T, path, seed)
        + scatter(T, path, feet, seed, n_flower=F.get('flowers', 24))
        + bridge(0)
        + bridge(600)
    )
    if region == 'night':
        s += f'<rect inkscape:label="$dusk" width="{W}" height="44" fill="url(#dusk-top)"/><rect inkscape:label="$dusk" y="546" width="{W}" height="54" fill="url(#dusk-bottom)"/>\n'
    return T, s + g('$props', ''.join(q for _, q in sorted(things, key=lambda q: q[0]))), buttons


COLOUR = 'yellow green violet blue pink orange'.split()


def level_buttons(centres, first=1, current=6, stars=(3, 2, 3, 1, 2)):
    """the ten buttons of a section as the game would show them"""
    s = ''
    for i, (x, y) in enumerate(centres):
        num = first + i
        if i == 9:
            s += g('$level-10', boss_button(num), t=f'translate({x-46:.0f} {y-92:.0f})')
            continue
        st = stars[i] if i + 1 < current else 0
        k = 'locked' if i + 1 > current else 'gold' if st == 3 else COLOUR[i % 6]
        s += g(f'$level-{i+1}', level_button(None if k == 'locked' else num, k, st), t=f'translate({x-38:.0f} {y-40:.0f})')
    x, y = centres[current - 1]
    return g('$buttons', s + g('$current', arrow(), t=f'translate({x-22:.0f} {y-90:.0f})'))


DUSK = ''.join(
    f'<linearGradient id="dusk-{k}" x1="0" y1="0" x2="0" y2="1">'
    + ''.join(f'<stop offset="{o}" stop-color="#16306A" stop-opacity="{a}"/>' for o, a in st)
    + '</linearGradient>\n'
    for k, st in (('top', ((0, 0), ('.14', 0), ('.75', '.55'), (1, '.1'))), ('bottom', ((0, 0), ('.4', '.5'), ('.88', 0), (1, 0))))
)
FIGURE_DEFS = CHAR_DEFS + OWL_DEFS + SAU_DEFS + LB_DEFS + TILE_DEFS


def page(w, h, defs, body, about=''):
    """a whole SVG file; everything is cut at its frame"""
    note = f'<!-- {about} -->\n' if about else ''
    used = set(re.findall(r'url\(#([^)]+)\)', body))
    defs = re.sub(
        r'<(linearGradient|radialGradient) id="([^"]+)".*?</\1>\n?',
        lambda m: m.group(0).rstrip() + '\n' if m.group(2) in used else '',
        defs,
        flags=re.S,
    )
    defs = re.sub(r'\n\s*\n+', '\n', re.sub(r'<!--.*?-->', '', defs)).lstrip()
    return tidy(
        f'<svg {NS} width="{w}" height="{h}" viewBox="0 0 {w} {h}">\n{note}<defs>\n{defs}<clipPath id="frame"><rect width="{w}" height="{h}"/></clipPath>\n</defs>\n<g clip-path="url(#frame)">\n{body}</g>\n</svg>\n'
    )


if __name__ == '__main__':
    a = sys.argv[1:]
    if not a:
        sys.exit(__doc__)
    what = a.pop() if a[-1] in ('buttons', 'places') else ''
    region, layout, seed = plan(int(a[0])) if a[0].isdigit() else (a[0], (a + ['A'])[1], int((a + [0, 1])[2] if len(a) > 2 else 1))
    T, art, centres = section(region, layout, seed)
    if what == 'places':
        print(json.dumps([[round(x), round(y)] for x, y in centres]))
    else:
        print(
            page(
                W,
                H,
                T.defs() + PROP_DEFS + DUSK + (FIGURE_DEFS if what else TILE_DEFS),
                art + (level_buttons(centres, (seed - 1) * 10 + 1) if what else ''),
                f'{PAL[region][0]}, layout {layout}, seed {seed}',
            ),
            end='',
        )
