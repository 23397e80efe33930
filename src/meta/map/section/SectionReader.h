#pragma once
#include <future>

#include "meta/map/section/SectionManager.h"

// Reads the picture of a section on a thread of its own, for that takes most of a frame. The thread shares nothing with the game, which
// collects its work after a fixed time: so the same touches lead to the same game, however fast the machine is.
class SectionReader : public Owner {
public:
    // The first of these files that holds a picture counts.
    SectionReader(std::vector<std::string> files, SectionManager::OnPicture then) : files(std::move(files)), then(std::move(then)) {}
    void build();

    // Begins to read before the section is asked for.
    static void readAhead(const std::vector<std::string>& files);
    // Lets go of what nobody has asked for since.
    static void forgetAhead();

    // Hands the picture over before its time, and waits for the thread if it must.
    void finish();

private:
    const std::vector<std::string> files;
    const SectionManager::OnPicture then;
    std::future<SectionManager::Picture> reading;  // none without a window, where nobody needs pixels
};
