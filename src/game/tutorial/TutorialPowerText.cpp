/*
 * Chooses a line of advice for a goal type and returns it in the player's language. Two constant
 * tables hold the lines, one on how to play and one on powers. getText() decides in which order
 * they are searched, and find() picks among the rows of one table that suit both the goal and the
 * player's progress.
 */
#include "game/tutorial/TutorialPowerText.h"

#include <array>
#include <span>
#include <vector>

#include "base/language/LanguageData.h"
#include "game/power/PowersLevel.h"
#include "runtime/core/Random.h"

namespace {

// One piece of advice in three languages, shared by up to three goal types. The views point at
// string literals, so the tables own no memory and stay valid for the whole run.
struct Row {
    std::array<std::string_view, 3> goals;
    std::string_view en, pt, es;
    std::string_view power = {};  // that it names
};

// Each goal type stands in one row here, so chance has no say in this table. The order matters for
// the first row alone, as getText() falls back on it; a new row belongs further down.
constexpr Row HOW_TO_PLAY[] = {
    {{"chars", "consonant", "vogal"},
     "Try to find longer words and use colored letters to beat the level!",
     "Tente encontrar palavras grandes e utilize as letras coloridas para passar de fase!",
     "¡Trata de encontrar palabras largas y usa letras coloridas para ganar el nivel!"},
    {{"points"},
     "Try to find longer words and use letters with small numbers to beat the level!",
     "Encontre palavras grandes e use as peças com números para passar de fase!",
     "¡Trata de encontrar palabras largas y usa letras con números para ganar el nivel!"},
    {{"blue_special"},
     "Find words with exactly 4 letters and you'll create a Blue Letter!",
     "Encontre palavras com exatamente 4 letras para criar uma Letra Azul!",
     "¡Encuentra palabras con exactamente 4 letras para crear una Letra Azul!"},
    {{"green_special"},
     "Find words with 5 or more letters and you'll create a Green Letter!",
     "Encontre palavras com 5 letras, ou mais, para criar uma Letra Verde!",
     "¡Encuentra palabras con 5 o más letras para crear una Letra Verde!"},
    {{"words"},
     "Find words before you run out of plays and you'll beat the level!",
     "Para vencer essa fase, encontre palavras antes que as jogadas acabem!",
     "¡Para ganar el nivel, encuentra palabras antes de que se acaben las jugadas!"},
    {{"mutator"},
     "Try to find words that use as many purple letters as you can to beat the level!",
     "Procure encontrar palavras utilizando o maior número de peças roxas para passar de fase!",
     "¡Encuentra palabras con muchas letras de color púrpura para ganar el nivel!"},
    {{"boxes"},
     "Find words using the letters that are beside the boxes to beat the level!",
     "Encontre palavras utilizando as peças que estão ao lado das caixas para passar de fase!",
     "¡Encuentra palabras con las letras que están al lado de las cajas para ganar el nivel!"},
    {{"remove", "moss_over"},
     "Try to find words that use as many letters with moss as you can to beat the level!",
     "Encontre palavras que utilizem as peças com musgo para passar de fase!",
     "¡Encuentra palabras con la mayor cantidad posible de letras con musgo para ganar el nivel!"},
    {{"holes"},
     "Find words using letters that are below the top hats to bring them to the bottom and beat the level!",
     "Encontre palavras abaixo das cartolas para trazê-las para a última linha do tabuleiro e passe de fase!",
     "¡Encuentra palabras con las letras que están debajo de los sombreros para llevarlos hasta abajo y ganar el nivel!"},
};

// A goal type may stand in several rows: "holes" gets either the hammer or the shuffle, while
// "words" has the shuffle alone. "blue_special" has no row, so its players get the advice on how
// to play at any level. A row must carry the power that its text names, since find() filters by
// that field and not by the text.
constexpr Row POWERS[] = {
    {{"chars", "consonant", "vogal"},
     "Use the WAND to remove many letters at once!",
     "Utilize a VARINHA para eliminar várias letras de uma só vez!",
     "¡Usa la VARITA para eliminar muchas letras a la vez!",
     PowerNames::SPECIAL_PIECE},
    {{"points"},
     "Use the WAND to score many points at once!",
     "Utilize a VARINHA para fazer mais pontos de uma só vez!",
     "¡Usa la VARITA para conseguir más puntos a la vez!",
     PowerNames::SPECIAL_PIECE},
    {{"green_special"},
     "Use the WAND to create Green Letters!",
     "Utilize a VARINHA para criar letras verdes!",
     "¡Usa la VARITA para crear Letras Verdes!",
     PowerNames::SPECIAL_PIECE},
    {{"mutator"},
     "Use the HAMMER to remove purple letters!",
     "Utilize o MARTELO para remover as peças roxas!",
     "¡Usa el MARTILLO para eliminar letras de color púrpura!",
     PowerNames::HAMMER},
    {{"boxes"},
     "Use the HAMMER to break the boxes!",
     "Utilize o MARTELO para quebrar as caixas!",
     "¡Usa el MARTILLO para romper las cajas!",
     PowerNames::HAMMER},
    {{"remove", "moss_over"},
     "Use the HAMMER to remove the letters with moss!",
     "Utilize o MARTELO para remover as peças com musgo!",
     "¡Usa el MARTILLO para quitar las letras con musgo!",
     PowerNames::HAMMER},
    {{"holes"},
     "Use the HAMMER to remove letters below the top hats!",
     "Utilize o MARTELO para remover as peças debaixo das cartolas!",
     "¡Usa el MARTILLO para quitar letras debajo de los sombreros!",
     PowerNames::HAMMER},
    {{"holes", "words"},
     "Use SHUFFLE to renew the board and get new play options!",
     "Utilize o EMBARALHAR para mais opções de jogadas!",
     "¡Usa BARAJAR para renovar el tablero y obtener nuevas opciones de juego!",
     PowerNames::SHUFFLE},
};

// By chance one of those for the goal; never one about a power that the player doesn't have yet.
const Row* find(std::span<const Row> rows, std::string_view goal, int maxLevel) {
    // Pointers into the constant tables, which outlive this list; the caller may keep the one it
    // gets.
    std::vector<const Row*> found;
    for (const auto& row : rows) {
        const bool isAboutGoal = std::find(row.goals.begin(), row.goals.end(), goal) != row.goals.end();
        // The power is checked before the draw and not after it, so a row that is ruled out
        // doesn't use up the choice. With "holes" and only one of its two powers valid, that one
        // is certain to be picked.
        if (isAboutGoal && PowersLevel::isPowerValid(maxLevel, row.power)) found.push_back(&row);
    }
    // An empty list gives null, which tells getText() to try its next source.
    return found.empty() ? nullptr : found[size_t(Random::looks().below(int(found.size())))];
}

}

std::string TutorialPowerText::getText(std::string_view goal, int maxLevel) {
    // From level 21 on powers come first: "boxes" then gives the hammer if it is valid, and at
    // level 10 the advice to use letters beside the boxes. Null here means too low a level, no row
    // for the goal, or no valid power, and each leads on to the next table.
    const Row* row = maxLevel >= 21 ? find(POWERS, goal, maxLevel) : nullptr;
    if (!row) row = find(HOW_TO_PLAY, goal, maxLevel);
    if (!row) row = find(POWERS, goal, maxLevel);
    if (!row) row = &HOW_TO_PLAY[0];  // it is true of every level
    // Any language other than Portuguese and Spanish reads English, so a further one needs both a
    // field in Row and a case here. The text is copied into a string of the caller's own.
    return std::string(LanguageData::LANGUAGE == "pt" ? row->pt : LanguageData::LANGUAGE == "es" ? row->es : row->en);
}
