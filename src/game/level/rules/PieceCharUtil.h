#pragma once

struct PieceCharUtil {
    // Y is a consonant in every language.
    static constexpr bool isVogal(char letter) {
        switch (letter & ~0x20) {
            case 'A':
            case 'E':
            case 'I':
            case 'O':
            case 'U': return true;
            default: return false;
        }
    }
};
