"""The pictures of the window after a level. The game lays texts, stars and characters on them."""
from parts import *

WIDE, HIGH = 456, 452       # the window's body; its shadow reaches 4 and 9 further
GILT = Wood('#854004', fade('gilt', '#FFE552', '#FFB01F', '#F08F0E'), '#C96F06', fade('gilt-edge', '#FFFCD6', (.4, '#FFF3A0', .35), (1, '#FFFCD6', .5)),
            '', '', '', '')
SPOT = glow('spot', (0, '#FFFFFF', .9), (.6, '#FBF2FF', .5), (1, '#F3E6FF', 0))


def ring(outer, r, inner, small):
    """Between two rounded boxes, `outer` and `inner` away from the edge."""
    def box(i, r):
        right, foot = n(WIDE - i - r), n(HIGH - i - r)
        return (f'M{n(i + r)} {i}H{right}A{r} {r} 0 0 1 {n(WIDE - i)} {n(i + r)}V{foot}A{r} {r} 0 0 1 {right} {n(HIGH - i)}'
                f'H{n(i + r)}A{r} {r} 0 0 1 {i} {foot}V{n(i + r)}A{r} {r} 0 0 1 {n(i + r)} {i}z')
    return box(outer, r) + box(inner, small)


def result_frame(c):
    """The frame alone: what lies inside stays free."""
    art = path(ring(0, 28, 15, 16), c.ink, fill_rule='evenodd') + path(ring(2.5, 25.5, 12.6, 17.6), c.body, fill_rule='evenodd')
    for i, grain, opacity in ((6.4, '34 16 9 46 22 12 5 60', .55), (8.8, '12 58 28 20 6 40', .4)):
        art += rect(i, i, WIDE - 2 * i, HIGH - 2 * i, 28 - i, 'none', stroke=c.grain, stroke_width=1.5, stroke_linecap='round',
                    stroke_dasharray=grain, opacity=opacity)
    return art + rect(3.9, 3.9, WIDE - 7.8, HIGH - 7.8, 24.1, 'none', stroke=c.edge, stroke_width=2.4)


def wooden_frame():
    art = result_frame(LOOKS['meadow']) + put(0, 390, 'leaves', leaves((34, 51, 32, -176, -1), (30, 42, 42, -106), (42, 54, 44, -12), flower=(35, 45, 1.3)))
    return art + put(404, 414, 'leaves', leaves((34, 36, 34, -172, -1), (36, 35, 34, -76, -1)))


def golden_frame():
    """For three stars."""
    return result_frame(GILT) + put(0, 404, 'star', star(46, turn=-14)) + put(410, 404, 'star', star(46, turn=14))


def result_back(look='meadow'):
    """What lies inside the frame: the field, two hills, light where the stars and the characters are."""
    c, foot = LOOKS[look], HIGH - 13
    art = shadow(WIDE, HIGH, 28, 4, 9) + rect(6, 6, WIDE - 12, HIGH - 12, 24, c.shade) + rect(12, 18.4, WIDE - 24, foot - 18.4, 19, c.field)
    art += oval(228, 160, 205, 130, SUNNY if look == 'meadow' else SPOT)
    for colour, start, top, middle, end in ((c.far, 74, 118, 72, 92), (c.near, 34, 78, 40, 52)):
        crest = f'M12 {foot - start}Q114 {foot - top} 237 {foot - middle}T{WIDE - 12} {foot - end}'
        art += path(f'{crest}V{foot - 18}A18 18 0 0 1 {WIDE - 30} {foot}H30A18 18 0 0 1 12 {foot - 18}z', colour, opacity=.55)
    return art


def title_plate(boss=0):
    """A ribbon for the level's name; violet against the owl, with stars against the big one."""
    art = put(50, 0, 'ribbon', ribbon(380, colour='violet' if boss else 'teal'))
    return art + (put(54, 9, 'star', star(44, turn=-12)) + put(382, 9, 'star', star(44, turn=12)) if boss > 1 else '')


def points_plate():
    """A cream plate in a thin wooden frame."""
    art = shadow(216, 62, 20) + rect(0, 0, 216, 62, 20, BARK) + rect(2.5, 2.5, 211, 57, 17.5, WOOD)
    art += rect(3.7, 3.7, 208.6, 54.6, 16.3, 'none', stroke=WOOD_EDGE, stroke_width=2)
    return art + rect(6, 6, 204, 50, 14, '#E2BD84') + rect(6, 8.4, 204, 47.6, 14, CREAM)


def ranking_panel(look='meadow'):
    """Below a window, for friends, 470 x 133."""
    c = LOOKS[look]
    art = shadow(468, 130, 20, 2, 3) + rect(0, 0, 468, 130, 20, c.ink) + rect(2.5, 2.5, 463, 125, 17.5, c.body)
    return art + rect(3.7, 3.7, 460.6, 122.6, 16.3, 'none', stroke=c.edge, stroke_width=2.2) + rect(6.5, 6.5, 455, 117, 13.5, c.field)


RESULT = {      # name: (width, height, art)
    'LevelResultTitle.png': (480, 69, title_plate()),
    'LevelResultSectionTitle.png': (480, 69, title_plate(1)),
    'LevelResultChapterTitle.png': (480, 69, title_plate(2)),
    'LevelResultBackground.png': (WIDE + 4, HIGH + 9, result_back()),
    'LevelResultBossBackground.png': (WIDE + 4, HIGH + 9, result_back('owl')),
    'LevelResultFrame.png': (WIDE + 4, HIGH + 9, wooden_frame()),
    'LevelResultGoldFrame.png': (WIDE + 4, HIGH + 9, golden_frame()),
    'LevelResultContinue.png': (262, 64, button(260, 58)),
    'LevelResultTryAgain.png': (262, 64, button(260, 58)),
    'LevelResultClose.png': (48, 51, round_button(46)),
    'LevelResultPoints.png': (218, 68, points_plate()),
    'StarHole.png': (92, 92, star(91, lit=False)),
    'StarGold.png': (92, 92, star(91)),
}
