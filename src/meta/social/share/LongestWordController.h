#pragma once
#include "runtime/core/Owner.h"

// Holds the pictures of long words that the player could share. Only a game played with a mouse would make one: on a phone there are none
// to raise or to take away.
class LongestWordController : public Owner {
public:
    static LongestWordController& getInstance() { return single<LongestWordController>(); }

    int sharedWordSize = 0;  // letters of the longest word that was shared; never read

    void refreshIndex() {}  // when a level has ended
    void destroy() {}       // when its board goes
};
