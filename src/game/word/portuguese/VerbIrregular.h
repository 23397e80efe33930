/*
 * Holds a fixed list of infinitives and searches it from front to back for an exact match.
 */
#pragma once
#include <algorithm>
#include <array>
#include <string_view>

// Portuguese verbs that VerbUtil leaves out.
struct VerbIrregular {
    // The size must equal the number of names: a larger one would leave empty entries, which an
    // empty verb would match.
    static constexpr std::array<std::string_view, 33> VERBS = {
        "ESTAR", "TRANCAR", "FREAR", "LARGAR", "ODIAR", "COROAR", "DAR",     "SER",  "TER",    "HAVER",    "DIZER",
        "FAZER", "TRAZER",  "CABER", "SABER",  "VER",   "PROVER", "PODER",   "CRER", "QUERER", "REQUERER", "PERDER",
        "CAIR",  "IR",      "VIR",   "RIR",    "OUVIR", "MEDIR",  "DIRIGIR", "POR",  "REPOR",  "SUPOR",    "COMPOR"};

    static bool isIrregular(std::string_view verb) { return std::find(VERBS.begin(), VERBS.end(), verb) != VERBS.end(); }
};
