#pragma once

class PieceView;

// The rocket that flies out of a broken box, to where it is needed most.
struct PieceFireworksUtil {
    static void activate(PieceView& fireworks);
};
