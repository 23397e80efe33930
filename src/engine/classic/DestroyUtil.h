#pragma once

class Container;

class DestroyUtil {
public:
    // Takes a classic display apart, with everything in it and in all its frames.
    static void removeAndDestroyAll(Container* container);
};
