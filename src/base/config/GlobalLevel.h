#pragma once

struct GlobalLevel {
    static inline int MAX_LEVEL_AVAILABLE = -1;  // buttons above it open a web page instead of their level; -1: there is no such limit
    static inline bool isRestart = false;        // the next level details close at once
};
