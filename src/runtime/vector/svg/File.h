#pragma once
#include <memory>
#include <set>

#include "runtime/vector/svg/ClipModel.h"
#include "runtime/vector/svg/Styles.h"

namespace svg {

// One opened SVG file and the clips in it. Knows the part of SVG that our drawings use; whatever else it meets, it complains about once.
class File {
public:
    using Complain = Document::Complain;

    // None, and a complaint, when the file is missing or broken.
    static std::unique_ptr<File> open(const std::string& file, Complain complain);

    std::vector<std::string> clips() const;
    // A clip by its name, or the whole sheet by the name of the file.
    Ref<const ClipModel> read(const std::string& clip);

private:
    struct Words {  // a line of a text, or a piece of one in another look
        std::string text;
        Style style;
        std::optional<double> x, y;
        double dx = 0, dy = 0;
    };

    File(const std::string& path, Complain complain) : document(path, std::move(complain)) {}
    void findClips(Node node);

    // Building clips.
    void fill(ClipModel& model, Node node, const Matrix& matrix, const Style& style, int frame);
    void addPart(ClipModel& model, Node child, const Matrix& matrix, const Style& style, int frame);
    void addClip(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame);
    void addText(ClipModel& model, Node child, const Matrix& matrix, const Style& outer, int frame);
    void addDrawing(ClipModel& model, const Ref<const Art>& art, const Matrix& matrix, int frame);
    void cut(ClipModel& model, const std::string& clipPath, const Matrix& matrix);
    bool isAlive(Node node);
    Place placeOf(const Matrix& matrix, const std::string& what);

    // Building drawings. None for what is not seen.
    Ref<const Art> art(Node node, const Style& outer);
    Ref<Art> content(Node node, const Style& style, double opacity);
    Ref<const Art> copyOf(Node used, const Style& style);
    Ref<Art> words(Node node, const Style& style, double opacity);
    Ref<const Art> viewport(Node node);
    std::vector<Words> wordsOf(Node node, const Style& style);
    Ref<const Art> clipPath(const std::string& id);
    void checkFont(const Font& font);

    Document document;
    Shapes shapes{document};
    Styles styles{document, shapes};
    std::vector<std::pair<std::string, Node>> found;
    std::unordered_map<size_t, std::pair<Style, Ref<const Art>>> copies;  // by node: how it was last used
    std::unordered_map<size_t, bool> alive;                               // by node
    std::set<std::string> fonts;                                          // those that were looked for
    int depth = 0;                                                        // of uses in uses
};

}
