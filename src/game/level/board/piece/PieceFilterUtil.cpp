/*
 * Gives letters their outlines, from a list of glows that is built once for each colour.
 */
#include "game/level/board/piece/PieceFilterUtil.h"

#include <map>

#include "runtime/vector/ClipText.h"

const std::vector<PieceFilterUtil::Glow>& PieceFilterUtil::getFilter(uint32_t color) {
    static std::map<uint32_t, std::vector<Glow>> filters;
    // Builds a list of one glow only for a new colour. Entries of a map stay in place, so the
    // reference remains valid.
    return filters.try_emplace(color, 1, Glow{color}).first->second;
}

void PieceFilterUtil::apply(ClipText& text, const std::vector<Glow>& filters) {
    for (const auto& glow : filters) text.setOutline(glow.color, glow.blur);
}
