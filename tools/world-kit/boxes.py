"""Measures every prop around its foot and writes boxes.json:  python3 boxes.py (after a prop was added or changed)."""
import ctypes

from figures import TILE_DEFS
from landmarks import *


class Box(ctypes.Structure):
    _fields_ = [(side, ctypes.c_double) for side in ('x', 'y', 'w', 'h')]


SIZE, MIDDLE = 480, 240


def painted(pixels, row):
    """The box around what is not clear: left, top, right, bottom."""
    rows = [pixels[y * row : y * row + SIZE] for y in range(SIZE)]
    filled = [y for y, line in enumerate(rows) if max(line) > 40]
    columns = [x for x in range(SIZE) if any(rows[y][x] > 40 for y in filled)]
    return columns[0], filled[0], columns[-1] + 1, filled[-1] + 1


def main():
    theme = Theme('box')
    glow = re.compile(r'<circle[^>]*url\(#lampglow\)[^>]*/>')  # light takes no room
    art = ''.join(f'<g id="{name}" transform="translate({MIDDLE} {MIDDLE})">{glow.sub("", PROPS[name](theme))}</g>' for name in PROPS)
    defs = theme.defs() + PROP_DEFS + TILE_DEFS + ''.join(MIXED.values())
    text = f'<svg {NS} width="{SIZE}" height="{SIZE}"><defs>{defs}</defs>{art}</svg>'.encode()
    rsvg, cairo = ctypes.CDLL('librsvg-2.so.2'), ctypes.CDLL('libcairo.so.2')
    for call in (rsvg.rsvg_handle_new_from_data, cairo.cairo_image_surface_create, cairo.cairo_create, cairo.cairo_image_surface_get_data):
        call.restype = ctypes.c_void_p
    handle = ctypes.c_void_p(rsvg.rsvg_handle_new_from_data(text, ctypes.c_size_t(len(text)), None))
    page, boxes = Box(0, 0, SIZE, SIZE), {}
    for name in PROPS:
        surface = ctypes.c_void_p(cairo.cairo_image_surface_create(2, SIZE, SIZE))  # 2: opacity only
        context = ctypes.c_void_p(cairo.cairo_create(surface))
        rsvg.rsvg_handle_render_layer(handle, context, f'#{name}'.encode(), ctypes.byref(page), None)
        cairo.cairo_surface_flush(surface)
        row = cairo.cairo_image_surface_get_stride(surface)
        pixels = ctypes.string_at(cairo.cairo_image_surface_get_data(surface), row * SIZE)
        boxes[name] = [value - MIDDLE for value in painted(pixels, row)]
        cairo.cairo_destroy(context)
        cairo.cairo_surface_destroy(surface)
    with open(os.path.join(os.path.dirname(os.path.abspath(__file__)), 'boxes.json'), 'w') as file:
        file.write('{\n' + ',\n'.join(f'"{name}":{json.dumps(box)}' for name, box in boxes.items()) + '\n}\n')


if __name__ == '__main__':
    main()
