#pragma once
#include <functional>
#include <memory>
#include <pugixml.hpp>
#include <set>
#include <string>
#include <unordered_map>

#include "runtime/vector/svg/ClipModel.h"

namespace svg {

// One opened SVG file and the clips in it. Knows the part of SVG that our drawings use; whatever else it meets, it complains about once.
class File {
public:
    using Complain = std::function<void(const std::string&)>;

    // None, and a complaint, when the file is missing or broken.
    static std::unique_ptr<File> open(const std::string& file, Complain complain);

    const std::string name;  // "store.svg"
    std::vector<std::string> clips() const;
    // A clip by its name, or the whole sheet by the name of the file.
    Ref<const ClipModel> read(const std::string& clip);

private:
    struct Style {  // what an element hands down to those inside
        Brush brush;
        Font font;
        double anchor = 0;
        uint32_t color = 0;
        bool clipEvenOdd = false;

        bool operator==(const Style&) const = default;
    };
    struct Own {  // what is an element's alone
        double opacity = 1;
        bool hidden = false;
        std::string clip;  // the id of its clip path
    };
    struct Words {  // a line of a text, or a piece of one in another look
        std::string text;
        Style style;
        std::optional<double> x, y;
        double dx = 0, dy = 0;
    };

    File(std::string name, Complain complain) : name(std::move(name)), complain(std::move(complain)) {}
    void index(pugi::xml_node node);
    void findClips(pugi::xml_node node);

    // Building clips.
    void fill(ClipModel& model, pugi::xml_node node, const Matrix& matrix, const Style& style, int frame);
    void addPart(ClipModel& model, pugi::xml_node child, const Matrix& matrix, const Style& style, int frame);
    void addClip(ClipModel& model, pugi::xml_node child, const Matrix& matrix, const Style& outer, int frame);
    void addText(ClipModel& model, pugi::xml_node child, const Matrix& matrix, const Style& outer, int frame);
    void addDrawing(ClipModel& model, const Ref<const Art>& art, const Matrix& matrix, int frame);
    void cut(ClipModel& model, const std::string& clipPath, const Matrix& matrix);
    bool isAlive(pugi::xml_node node);
    Place placeOf(const Matrix& matrix, const std::string& what);

    // Building drawings. None for what is not seen.
    Ref<const Art> art(pugi::xml_node node, const Style& outer);
    Ref<Art> content(pugi::xml_node node, const Style& style, double opacity);
    Ref<const Art> copyOf(pugi::xml_node used, const Style& style);
    Ref<Art> words(pugi::xml_node node, const Style& style, double opacity);
    Ref<const Art> viewport(pugi::xml_node node);
    std::vector<Words> wordsOf(pugi::xml_node node, const Style& style);
    bool outline(pugi::xml_node node, Path& path);
    Path pathData(const char* data);
    Matrix transform(const char* text);
    Matrix transformOf(pugi::xml_node node);
    Ref<const Art> clipPath(const std::string& id);
    Ref<const Gradient> gradient(const std::string& id);
    Paint paint(std::string_view value, const Style& style);
    Style styleOf(pugi::xml_node node, const Style& outer, Own& own);
    void set(Style& style, Own& own, std::string_view property, std::string_view value);
    pugi::xml_node target(pugi::xml_node use);
    void checkFont(const Font& font);
    void report(const std::string& what);

    Complain complain;
    pugi::xml_document document;
    std::unordered_map<std::string, pugi::xml_node> ids;
    std::vector<std::pair<std::string, pugi::xml_node>> found;
    std::unordered_map<std::string, Ref<const Gradient>> gradients;
    std::unordered_map<size_t, std::pair<Style, Ref<const Art>>> copies;  // by node: how it was last used
    std::unordered_map<size_t, bool> alive;                               // by node
    std::set<std::string> fonts;                                          // those that were looked for
    std::string reading;                                                  // for complaints: the clip
    int depth = 0;                                                        // of uses in uses
};

}
