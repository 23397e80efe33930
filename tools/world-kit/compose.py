"""Composes the map: a sheet for each region with its five sections and their boards' backgrounds, and the places of the levels.

  python3 compose.py            writes all of assets/art/map and assets/json/sections
  python3 compose.py 3 17       only the third and the seventeenth region

What stands in a section is drawn by lot, the same each time: first the landmark, homes and other large things where the road leaves room, then
trees along the sides, groves, single things, flowers. Nothing covers the road, a level, or the pictures of players beside it.
"""
import glob
import sys

import boards
from land import *
from landmarks import *
from figures import TILE_DEFS
from regions import DAILY, GROWTH, REGIONS, colours
from roads import beside, road

HOME = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'assets')
CELL = 8
FLAT = '''pond lily lilypad sandripple drift leaves sprinkles wheat heather bedpink bedgold bedviolet grasspatch stones fireflies vines tulipfield
    field'''.split()
AFLOAT = 'ferry shipwreck boat swan'.split()


def marked(svg):
    """With a warning below its first line, for whoever opens it in an editor."""
    return svg.replace('\n', "\n<!-- Made by tools/world-kit/compose.py: don't edit, the next run overwrites it. -->\n", 1)


class Taken:
    """Which parts of a section are taken, in squares."""

    def __init__(self):
        self.rows = [0] * (H // CELL + 1)

    def squares(self, left, top, right, bottom):
        first, last = int(left // CELL) + 64, int(right // CELL) + 64
        mask = ((1 << max(last - first + 1, 0)) - 1) << first
        return [(row, mask) for row in range(max(int(top // CELL), 0), min(int(bottom // CELL), len(self.rows) - 1) + 1)]

    def take(self, *area):
        for row, mask in self.squares(*area):
            self.rows[row] |= mask

    def is_free(self, *area):
        return not any(self.rows[row] & mask for row, mask in self.squares(*area))

    def is_full(self, *area):
        return all(self.rows[row] & mask == mask for row, mask in self.squares(*area))


def body(name, x, y, k):
    """What a thing covers, without its shadow."""
    left, top, right, _ = BOX[name]
    half = min(-left, right) * k
    return x - half, y + top * k, x + half, y


class Section:
    def __init__(self, theme, region, number, attempt):
        self.theme, self.region, self.number = theme, region, number
        self.dice = random.Random(number * 7 + 1 + 10000 * attempt)
        self.growth = {**GROWTH[region['land']], **region}
        self.points, self.line, self.centres = road(number)
        self.things, self.low = [], []  # (y, art), and what lies flat on the ground
        self.way, self.large, self.feet, self.wet = Taken(), Taken(), Taken(), Taken()
        for x, y in self.line:
            self.way.take(x - 27, y - 19, x + 27, y + 19)
        for centre in self.centres:
            for area in beside(centre):
                self.way.take(*area)
        self.pools = self.dig_lake() if str((number - 1) % 5 + 1) in region.get('water', '') else []

    # ---- water

    def dig_lake(self):
        """Pools between the road, and room for trees behind them. Sometimes the water runs out of the picture."""
        small = 0.72 if len(self.region['water']) < 5 else 1
        middle, wide = self.dice.choice(((380, 300 * small), (40, 430 * small), (720, 430 * small)))
        high = self.dice.uniform(140, 175)
        wave = self.dice.uniform(0, 6)
        wet = set()
        for row in range(12, 64):
            for column in range(-6, W // CELL + 6):
                x, y = column * CELL + 4, row * CELL + 4
                a = math.atan2((y - 300) / high, (x - middle) / wide)
                reach = 1 + 0.09 * math.sin(3 * a + wave) + 0.05 * math.sin(5 * a + 2 * wave)
                if math.hypot((x - middle) / wide, (y - 300) / high) < reach and near(self.line, x, y) > 44:
                    wet.add((column, row))
        around = [(a, b) for a in range(-3, 4) for b in range(-3, 4) if a * a + b * b < 11]
        deep = {(x, y) for x, y in wet if all((x + a, y + b) in wet for a, b in around)}  # nothing narrow
        wet, pools = {(x + a, y + b) for x, y in deep for a, b in around}, []
        while wet:
            water, edge = set(), [wet.pop()]
            while edge:
                x, y = edge.pop()
                water.add((x, y))
                for next_to in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)):
                    if next_to in wet:
                        wet.remove(next_to)
                        edge.append(next_to)
            if len(water) > 90:
                pools += shores(water, CELL)
                for x, y in water:
                    self.wet.take(x * CELL, y * CELL, x * CELL + 1, y * CELL + 1)
        return pools

    # ---- finding places

    def stands(self, name, x, y, k, room=0):
        left, top, right, foot = body(name, x, y, k)
        lies = name in FLAT
        if top < (62 if lies else 50) or foot + (BOX[name][3] * k if lies else 0) > 536:
            return False
        if lies:
            top, foot = y - 14 * k, y + 14 * k
        if not self.way.is_free(left + 3 - room, top + 5 - room, right - 3 + room, foot + room * 0.6):
            return False
        if not self.large.is_free(left + 4, top + 6, right - 4, foot):
            return False
        if name in AFLOAT:  # clear of the far bank
            return self.wet.is_full(left - 4, foot - 34, right + 4, foot + 10)
        return self.wet.is_free(left - 6, foot - 14, right + 6, foot + 12)

    def put(self, name, x, y, k=1):
        letter = self.dice.choice('RUNEMADOW') if name in ('runestone', 'lettertile', 'iceletter') else ''
        size = f' scale({n2(k)})' if abs(k - 1) > 0.005 else ''
        art = f'<use xlink:href="#{name}{letter}" transform="translate({n(x)} {n(y)}){size}"/>\n'
        (self.low if name in FLAT else self.things).append((y, art))
        left, top, right, foot = body(name, x, y, k)
        if name in FLAT:
            self.feet.take(left, y - 12 * k, right, y + 12 * k)
        else:
            self.feet.take(left * 0.6 + right * 0.4, foot - 8, left * 0.4 + right * 0.6, foot + 4)
            self.feet.take(left + 4, top + (foot - top) * 0.1, right - 4, foot - (foot - top) * 0.22)

    def has_room(self, name, x, y, k, raised):
        """For something large; `raised` is the size of the knoll under it, 0 when it stands on the ground."""
        left, top, right, foot = body(name, x, y, k)
        if left < 4 or right > W - 4 or top < 52:
            return False
        if not all(taken.is_free(left, top, right, foot + 4) for taken in (self.way, self.large, self.feet)):
            return False
        if not raised:
            return self.stands(name, x, y, k)
        hill = x - 104 * raised, y - 30 * raised, x + 104 * raised, y + 50 * raised
        inner = x - 96 * raised, y - 40 * raised, x + 96 * raised, y + 54 * raised
        on_map = hill[0] > 6 and hill[2] < W - 6 and hill[3] < 532
        land_or_island = self.wet.is_free(*hill) or self.wet.is_full(*inner)
        return on_map and land_or_island and self.way.is_free(*hill) and self.large.is_free(*hill)

    def settle(self, word, sizes=(1, 0.92, 0.84, 0.76, 0.68, 0.6, 0.52), on_knoll=False):
        """Puts something large where there is room for it, as large as it can be, and returns the place."""
        name, _, size = word.partition(':')
        for k in sizes:
            k *= float(size or 1)
            raised = k * 0.86 if on_knoll else 0
            for _ in range(500):
                x, y = self.dice.uniform(60, W - 60), self.dice.uniform(100, 532)
                if self.has_room(name, x, y, k, raised):
                    if raised:
                        self.raise_knoll(name, x, y, k, raised)
                    else:
                        self.put(name, x, y, k)
                        left, top, right, foot = body(name, x, y, k)
                        self.large.take(left - 6, top - 4, right + 8, max(foot + 10, y + BOX[name][3] * k))
                    return x, y
        return None

    def raise_knoll(self, name, x, y, k, raised):
        hill = x - 108 * raised, y - 34 * raised, x + 108 * raised, y + 56 * raised
        if not self.wet.is_free(*hill):  # an island
            foam = f'<ellipse cx="{n(x)}" cy="{n(y+24*raised)}" rx="{n(119*raised)}" ry="{n(38*raised)}" fill="{self.theme["w3"]}"'
            self.things.append((y - 32, foam + ' fill-opacity=".85"/>\n'))
        self.things.append((y - 31, f'<use xlink:href="#knoll" transform="translate({n(x)} {n(y)}) scale({n2(raised)})"/>\n'))
        self.put(name, x, y - 1, k)
        plants = self.growth['grove'].split()
        half = (body(name, x, y, k)[2] - x) + 16
        for side in (-1, 1):
            if half < 86 * raised:
                self.put(self.dice.choice(plants), x + side * max(half, 62 * raised), y + 3 + side, 0.56 * raised)
        self.put(self.growth['low'].split()[0], x - 34 * raised, y + 15 * raised, 0.5)
        self.large.take(*hill)
        left, top, right, foot = body(name, x, y, k)
        self.large.take(left - 6, top - 12, right + 6, foot)

    # ---- planting

    def plant_sides(self):
        """Large trees frame the road."""
        trees = self.growth['trees'].split()
        for side in (0, 1):
            y = self.dice.uniform(112, 130)
            while y < 534:
                name, k = self.dice.choice(trees), self.dice.uniform(0.86, 1.14)
                x = self.dice.uniform(-4, 34)
                while k > 0.5 and not self.stands(name, W - x if side else x, y, k):
                    k, x = k * 0.9, x - 2
                if k > 0.5:
                    self.put(name, W - x if side else x, y, k)
                y += self.dice.uniform(22, 46)

    def plant_groves(self):
        """Two or three together look planted, one alone looks lost."""
        trees, low = self.growth['grove'].split(), self.growth['low'].split()
        grown = 0
        for _ in range(900):
            x, y = self.dice.uniform(50, W - 50), self.dice.uniform(104, 530)
            name, k = self.dice.choice(trees), self.dice.uniform(0.58, 0.78) * self.growth.get('tall', 1)
            left, top, right, foot = body(name, x, y, k)
            inner = (right - left) * 0.2, (foot - top) * 0.35  # crowns may touch
            if not self.stands(name, x, y, k, 4) or not self.feet.is_free(left + inner[0], top + inner[1], right - inner[0], foot):
                continue
            self.put(name, x, y, k)
            for dx, dy in self.dice.sample(((-24, 6), (25, 4), (-19, -8), (21, -9)), 2):
                other, size = self.dice.choice(trees + low), k * self.dice.uniform(0.7, 0.88)
                if self.stands(other, x + dx, y + dy, size, 3):
                    self.put(other, x + dx, y + dy, size)
            grown += 1
            if grown == self.growth['groves']:
                break

    def scatter(self, names, want, sizes, room):
        self.dice.shuffle(names)
        for _ in range(700):
            name, k = names[want % len(names)], self.dice.uniform(*sizes)
            x, y = self.dice.uniform(24, W - 24), self.dice.uniform(84, 530)
            left, top, right, foot = body(name, x, y, k)
            if self.stands(name, x, y, k, room) and self.feet.is_free(left - 5, min(top, y - 10) - 4, right + 5, foot + 6):
                self.put(name, x, y, k)
                want -= 1
                if not want:
                    break

    def sow(self):
        """Tufts and blossoms on what is left of the ground, in small groups."""
        grass, blossoms = [], []
        free = (
            lambda x, y, m: 58 < y < 532
            and 6 < x < W - 6
            and all(t.is_free(x - m, y - m, x + m, y + m * 0.4) for t in (self.way, self.feet, self.large, self.wet))
        )
        for _ in range(400):
            x, y = self.dice.uniform(10, W - 10), self.dice.uniform(60, 530)
            for _ in range(self.dice.choice((1, 2, 3))):
                x, y = x + self.dice.uniform(-20, 20), y + self.dice.uniform(-9, 9)
                if len(grass) < 90 and free(x, y, 5):
                    grass.append((y, self.dice.choice('123'), x))
                    self.feet.take(x, y, x, y)
        for _ in range(400):
            x, y, kind = self.dice.uniform(10, W - 10), self.dice.uniform(60, 530), self.dice.choice('123')
            for _ in range(self.dice.choice((2, 3))):
                x, y = x + self.dice.uniform(-15, 15), y + self.dice.uniform(-8, 8)
                if len(blossoms) < 2 * self.growth['flowers'] and free(x, y, 5):
                    blossoms.append((y, kind, x))
                    self.feet.take(x, y, x, y)
        use = lambda name, places: ''.join(f'<use xlink:href="#{name}{kind}" x="{x:.0f}" y="{y:.0f}"/>\n' for y, kind, x in sorted(places))
        return use('tuft', grass) + use('blossom', blossoms)

    # ---- all of it

    def settle_landmark(self):
        """False when road and water leave no room for it."""
        kind = self.region['marks'].split()[(self.number - 1) % 5]
        name, _, size = kind.partition(':')
        wide = (body(name, 0, 0, float(size or 1))[2]) > 62
        on_knoll = not wide and name not in AFLOAT and self.settle(kind, (1, 0.92, 0.84, 0.76), on_knoll=True)
        return bool(on_knoll or self.settle(kind))

    def compose(self):
        homes = self.region['homes'].split()
        self.settle(homes[self.number % len(homes)], (1.1, 1, 0.9, 0.8, 0.7))
        if self.pools and self.growth['pond']:
            for word in ('boat', 'boat:.8', 'swan:.8'):
                self.settle(word, (1, 0.8, 0.6))
        elif self.growth['pond'] and not self.pools:
            place = self.settle('pond', (1.05, 0.9, 0.75, 0.6))
            if place:
                for floating, dx, dy in zip(self.growth['pond'].split(), (-20, 24), (1, 6)):
                    self.low.append(
                        (
                            place[1] + 1,
                            f'<use xlink:href="#{floating}" transform="translate({n(place[0]+dx)} {n(place[1]+dy)}) scale(.8)"/>\n',
                        )
                    )
        more = self.region.get('also', '').split()
        self.settle(more[self.number % len(more)], (1, 0.9, 0.8, 0.7))
        self.plant_sides()
        if self.number % 2:
            self.settle(homes[(self.number + 1) % len(homes)], (0.85, 0.75, 0.65))
        if len(more) > 1:
            self.settle(more[(self.number + 1) % len(more)], (0.8, 0.7, 0.6))
        self.plant_groves()
        self.scatter(self.growth['small'].split(), 9, (0.72, 0.92), 2)
        self.scatter(self.growth['cover'].split(), 5, (0.62, 0.85), 8)
        self.scatter(self.growth['low'].split(), 7, (0.6, 0.82), 2)
        small_life = self.sow()
        T = self.theme
        hills = [(x + self.dice.uniform(-60, 60), y + self.dice.uniform(-8, 8), w, h, skew) for x, y, w, h, skew in MOUNDS]
        art = ground(T, hills) + light(T) + ''.join(pool(T, shore, f'pool-{self.number}-{i}') for i, shore in enumerate(self.pools))
        art += '<use xlink:href="#brook"/>\n' + path_art(T, self.points) + pebbles(T, self.line, self.dice) + small_life
        art += ''.join(thing for _, thing in sorted(self.low)) + '<use xlink:href="#bridge"/>\n<use xlink:href="#bridge" y="600"/>\n'
        return art + ''.join(thing for _, thing in sorted(self.things))


def plain(art):
    """One element a line, without the names that only the kit needs."""
    art = re.sub(r' inkscape:label="[^"]*"', '', art)
    return re.sub(r'>\s*<', '>\n<', tidy(art)).strip() + '\n'


def shared_shapes(art, prefix):
    """Long outlines that are painted more than once become one, with its paints referring to it."""
    outlines = re.findall(r'<path d="([^"]{150,})"', art)
    shapes = ''
    for i, d in enumerate(dict.fromkeys(d for d in outlines if outlines.count(d) > 1)):
        shapes += f'<path id="{prefix}-{i}" d="{d}"/>\n'
        art = art.replace(f'<path d="{d}"', f'<use xlink:href="#{prefix}-{i}"')
    return art, shapes


def definition(theme, name):
    """The shared drawing of a prop, or of a letter on a stone."""
    if name == 'brook':
        dusk = '<rect width="760" height="44" fill="url(#dusk-top)"/><rect y="546" width="760" height="54" fill="url(#dusk-bottom)"/>'
        art = water_top(theme) + water_bottom(theme) + (dusk if theme.name == 'night' else '')
    elif name == 'bridge':
        art = bridge(0)
    elif name[:4] == 'tuft':
        art = tuft(theme, 0, 0, (0.6, 0.75, 0.92)[int(name[4]) - 1], ('g3', 'g2', 'g3')[int(name[4]) - 1])
    elif name[:7] == 'blossom' and name != 'blossom':
        art = flower(theme, 0, 0, 2.3, 'a' + name[7], 'a1' if name[7] == '3' else 'a3')
    elif name in PROPS:
        art = PROPS[name](theme)
    else:
        art = PROPS[name[:-1]](theme, name[-1])
    return f'<g id="{name}">\n{plain(art)}</g>\n'


DUSK = ''.join(
    f'<linearGradient id="dusk-{edge}" x1="0" y1="0" x2="0" y2="1">'
    + ''.join(f'<stop offset="{at}" stop-color="#16306A" stop-opacity="{o}"/>' for at, o in stops)
    + '</linearGradient>\n'
    for edge, stops in (('top', ((0, 0), ('.14', 0), ('.75', '.55'), (1, '.1'))), ('bottom', ((0, 0), ('.4', '.5'), ('.88', 0), (1, 0))))
)


def document(theme, region, art, shapes, wide, high):
    """A whole SVG file with all that its art refers to."""
    shared, wanted = {}, re.findall(r'xlink:href="#([^"]+)"', art)
    for name in wanted:
        if name not in shared and f'id="{name}"' not in shapes:
            shared[name] = boards.tree(theme, name) if name in boards.TREES else definition(theme, name)
    gradients = theme.defs() + PROP_DEFS + TILE_DEFS + DUSK + ''.join(MIXED.values()) + boards.defs(theme, region)
    used = set(re.findall(r'url\(#([^)]+)\)', art + ''.join(shared.values())))
    gradients = [found[0] for found in re.findall(r'(<(\w+Gradient) id="([^"]+)".*?</\2>)', gradients, re.S) if found[2] in used]
    frame = lambda name, w, h: f'<clipPath id="{name}"><rect width="{w}" height="{h}"/></clipPath>\n'
    frames = frame('section', W, H) + frame('game', boards.WIDE, boards.HIGH)
    defs = frames + '\n'.join(gradients) + '\n' + ''.join(shared[name] for name in sorted(shared)) + shapes
    size = f'width="{wide}" height="{high}" viewBox="0 0 {wide} {high}"'
    return f'<svg {NS} {size}>\n<!-- {region["name"]} -->\n<defs>\n{defs}</defs>\n{art}</svg>\n'


def sheet(index):
    """The whole file of a region, and the centres of its levels by section."""
    region = REGIONS[index]
    theme = Theme(region['land'], **colours(region))
    art, shapes, places = '', '', {}
    for row in range(5):
        number = index * 5 + row + 1
        section = next(filter(Section.settle_landmark, (Section(theme, region, number, attempt) for attempt in range(50))))
        places[number] = section.centres
        picture, outlines = shared_shapes(plain(section.compose()), f'shape-{number}')
        shapes += outlines
        y = (4 - row) * H
        art += f'<g inkscape:label="section_{number:02}" transform="translate(0 {y})" clip-path="url(#section)">\n{picture}</g>\n'
        x, y = W + 20 + row % 2 * 500, (4 - row) // 2 * 660
        view = plain(boards.view(theme, region, number))
        art += f'<g inkscape:label="game_{number}" transform="translate({x} {y})" clip-path="url(#game)">\n{view}</g>\n'
    return document(theme, region, art, shapes, W + 1000, 5 * H), places


def daily():
    """The view behind the board of the daily challenge."""
    theme = Theme(DAILY['land'], **colours(DAILY))
    art = f'<g inkscape:label="daily_challenge" clip-path="url(#game)">\n{plain(boards.holiday(theme, DAILY))}</g>\n'
    return document(theme, DAILY, art, '', boards.WIDE, boards.HIGH)


def levels(number, centres):
    """The file that tells the game where the levels of a section lie: the corner of each button, from the middle of its disc."""
    places = [dict(id=level, number=level, posX=x - 29, posY=y - 33) for level, (x, y) in enumerate(centres, number * 10 - 9)]
    start = json.dumps(
        dict(id=number, background_url=f'section/section_{number:02}.svg', background_y=0, background_height=str(H)), indent=2
    )
    return start[:-2] + ',\n  "levels": [\n' + ',\n'.join('    ' + json.dumps(place) for place in places) + '\n  ]\n}\n'


if __name__ == '__main__':
    chosen = [int(word) - 1 for word in sys.argv[1:]] or range(len(REGIONS))
    os.makedirs(f'{HOME}/art/map', exist_ok=True)
    os.makedirs(f'{HOME}/json/sections', exist_ok=True)
    for index in chosen:
        art, places = sheet(index)
        name = re.sub(r'\W+', '-', REGIONS[index]['name'].lower()).strip('-')
        for old in glob.glob(f'{HOME}/art/map/{index + 1:02}-*.svg'):
            os.remove(old)
        with open(f'{HOME}/art/map/{index + 1:02}-{name}.svg', 'w') as file:
            file.write(marked(art))
        for number, centres in places.items():
            with open(f'{HOME}/json/sections/section_{number:02}.json', 'w') as file:
                file.write(levels(number, centres))
    with open(f'{HOME}/art/map/daily-challenge.svg', 'w') as file:
        file.write(marked(daily()))
