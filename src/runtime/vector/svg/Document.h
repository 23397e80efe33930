#pragma once
#include <functional>
#include <string>
#include <unordered_map>

#include "runtime/vector/svg/Node.h"

namespace svg {

// The elements of one SVG file, and what is wrong with them.
class Document {
public:
    using Complain = std::function<void(const std::string&)>;

    // Without a root, and with a complaint, when the file is missing or broken.
    Document(const std::string& path, Complain complain);

    const std::string name;  // "store.svg"
    std::string reading;     // for complaints: the clip

    Node root() const { return file.child("svg"); }
    std::unordered_map<std::string, Node> ids;
    Node target(Node use);  // what a copy is of

    void report(const std::string& what);

private:
    bool index(Node node, int level = 0);  // false when groups lie in groups without end

    const Complain complain;
    pugi::xml_document file;
};

}
