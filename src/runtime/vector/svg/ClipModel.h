#pragma once
#include <optional>
#include <string>
#include <vector>

#include "runtime/vector/svg/Letters.h"

namespace svg {

// Where a part of a clip lies when it is new.
struct Place {
    double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
    bool visible = true;
};

// A text as the artist left it. Its own coordinates begin at the corner of its box.
struct TextModel {
    std::string name;
    Place place;
    double width = 0, height = 0;  // of the box
    bool hasBox = false;           // else the words may be as long as they like
    double anchor = 0;             // the point that stays when words change: 0 their left end, 0.5 the middle, 1 the right end …
    double anchorX = 0;            // … and where it lies
    double baseline = 0;           // of the middle line
    double lineHeight = 1.25;      // times the size
    Font font;
    Brush brush;
    std::string words;
};

// A clip as its file has it: new instances are made from this.
struct ClipModel {
    struct Part {  // one of the three
        Ref<const Art> drawing;
        Ref<const ClipModel> clip;
        Ref<const TextModel> text;
        int frame = 0;  // an index in `frames` counted from 1; 0: always there
    };
    struct Frame {
        int number;  // shows from this number on until the next one's
        std::string label;
    };

    std::string name;    // empty for groups that only cut or fade what is in them
    std::string origin;  // for the log: "store.svg: mcStore.$buy"
    Place place;
    std::optional<Rect> clipRect;
    std::vector<Part> parts;  // from below
    std::vector<Frame> frames;
};

}
