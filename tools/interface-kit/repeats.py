"""Keeps what a drawing shows more than once among the defs: loops of many frames stay small, and one change reaches them all."""
import re
from collections import Counter

from basics import DEFS, element

SHORT = 150     # a group with less in it is written out each time


class Node:
    """An element with its children, one a line."""
    def __init__(self, head):
        self.head, self.children, self.name = head, [], (re.search(r'inkscape:label="([^"]*)"', head) or ['', 'part'])[1]
        opens = None if head.endswith(('/>', '</g>')) else re.match(r'<(g|svg)\b', head)
        self.end = f'</{opens[1]}>\n' if opens else ''

    def inside(self):
        if not hasattr(self, 'text'):
            self.text = ''.join(child.whole() for child in self.children)
        return self.text

    def whole(self):
        return f'{self.head}\n{self.inside()}{self.end}'


def tree(art):
    root = Node('')
    path = [root]
    for row in art.strip().split('\n'):
        if re.match(r'</(g|svg)>', row):
            path.pop()
            continue
        path[-1].children.append(Node(row))
        if path[-1].children[-1].end:
            path.append(path[-1].children[-1])
    return root


def once(art):
    """`art` with its repeated groups in DEFS. Groups that hold texts, frames or what the game reaches for stay where they are."""
    root, seen, names = tree(art), Counter(), {}

    def count(node):
        if len(node.inside()) > SHORT and node.head.startswith('<g'):
            seen[node.inside()] += 1
        for child in node.children:
            count(child)

    def write(node):
        inside = node.inside()
        if seen[inside] < 2 or re.search(r'<text|inkscape:label="(\$|#|\d|box")', inside):
            return f'{node.head}\n' + ''.join(map(write, node.children)) + node.end
        if inside not in names:
            name = base = re.sub('[^a-z]+', '-', node.name.lower()).strip('-') or 'look'
            while name in DEFS:
                name = f'{base}-{int(name[len(base) + 1:] or 1) + 1}'
            names[inside], DEFS[name] = name, ''
            DEFS[name] = element('g', '\n' + ''.join(map(write, node.children)), id=name)
        use = f'<use xlink:href="#{names[inside]}"'
        if re.sub(r' (inkscape:label|transform)="[^"]*"', '', node.head) != '<g>' or re.match(r'[$#\d]', node.name):
            return f'{node.head}\n{use}/>\n</g>\n'
        return use + (re.search(r' transform="[^"]*"', node.head) or [''])[0] + '/>\n'

    count(root)
    return ''.join(map(write, root.children))
