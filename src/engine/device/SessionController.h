#pragma once
#include <string>

// Ids that nobody else has.
class SessionController {
public:
    static SessionController& getInstance();

    std::string getLocalInstanceId() const;  // another one at each call

    void init() { current = getLocalInstanceId(); }
    std::string current;  // the same for a whole session; empty before init
};
