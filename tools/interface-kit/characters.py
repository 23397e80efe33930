"""Ruzu, the owl, their saucers and the props of the landscape, drawn by the world kit beside this one."""
import os
import re
import sys

from basics import DEFS, fade, put, shared

sys.path.append(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'world-kit'))
import figures
import props


def _keep(gradients):
    """Puts gradients given as SVG text among the defs."""
    DEFS.update((found[2], found[0] + '\n') for found in re.findall(r'(<(\w+Gradient) id="([^"]+)".*?</\2>)', gradients))


for _name, _defs in [*vars(figures).items(), *vars(props).items()]:
    if _name.endswith('_DEFS'):
        _keep(_defs)


RED_BAND = fade('band-red', '#FF7F78', '#DE2F4B', '#A0143F', along=(0, 0, 1, 0))


def _plain(art):
    """One element a line; inner groups lose their $, which is for what the game reaches for."""
    art = re.sub(r'(\d)\.0+(?![\d.])', r'\1', art)
    return re.sub(r'>\s*<', '>\n<', art.replace('inkscape:label="$', 'inkscape:label="')).strip() + '\n'


def ruzu(mood='neutral'):
    """Ruzu in a box of 140 x 140: neutral, greeting, happy, blink, sad, pointing, amazed, letter."""
    return _plain(dict(figures.RUZU)[mood]())


def owl(mood='calm', big=False):
    """The owl in a box of 176 x 188: calm, blinking, hit, worried, beaten, triumphant, greeting, vain."""
    return dressed(_plain(dict(figures.OWL)[mood]()), big)


def dressed(art, big=True):
    """The big owl, who waits on every twentieth level, wears red."""
    return art.replace('url(#hatband)', RED_BAND).replace('#8FF0E0', '#FFC9B8') if big else art


def owl_head(big=False):
    """The owl's head alone, 120 x 124, for small places."""
    art = dressed(_plain(figures.owl_head()), big)
    return f'<svg width="120" height="124" viewBox="20 8 120 124">\n{art}</svg>\n'


def ruzu_head(eye='open', mouth='open'):
    """Ruzu's head alone, 110 x 124, for small places."""
    return put(-15, -4, 'head', _plain(figures.ruzu_head(eye=eye, mo=mouth)))


def saucer(whose='ruzu'):
    """A saucer in a box of 160 x 112, of 'ruzu' or the 'owl'."""
    return _plain(figures.saucer_ruzu() if whose == 'ruzu' else figures.saucer_owl())


def theme(name, **colours):
    """The colours of a region for `prop`; those not named are the spring meadow's."""
    colours = props.Theme(name, **colours)
    _keep(colours.defs())
    return colours


def prop(x, y, name, colours, size=1):
    """A tree, house or plant of the world kit that stands at x, y; `size` may be (across, down), where -1 mirrors."""
    return put(x, y, name, shared(f'{name}-{colours.name}', _plain(props.PROPS[name](colours))), size=size)
