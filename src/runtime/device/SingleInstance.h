#pragma once
#include <filesystem>
#include <string>

#include "runtime/core/Owner.h"

// A phone runs an application once, and a link wakes the run that is there. So it is here: two runs on one folder would each save over
// what the other has saved.
class SingleInstance : public Owner {
public:
    explicit SingleInstance(const std::filesystem::path& folder);
    ~SingleInstance() override;
    void build();

    // Whether no other run has the folder. A run has it for as long as its process lives, however that ends.
    bool isAlone() const { return alone; }

    // To the run that has the folder, perhaps this one: Device::onLink tells it on a later step. False when it can't be passed on.
    bool passOn(const std::string& link) const;

private:
    void listen();

    int lock = -1, links = -1;  // open files
    bool alone = true;
};
