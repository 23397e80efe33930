#include "game/tutorial/TutorialPowerText.h"

#include <array>

#include "data/UserDataController.h"
#include "game/level/flow/LevelController.h"
#include "language/LanguageData.h"
#include "runtime/core/Random.h"

namespace {

// One text, or two that take turns by chance.
using Texts = std::array<std::string_view, 2>;

struct Row {
    std::array<std::string_view, 3> goals;
    Texts en, pt, es;
};

constexpr Row HOW_TO_PLAY[] = {
    {{"chars", "consonant", "vogal"},
     {"Try to find longer words and use colored letters to beat the level!"},
     {"Tente encontrar palavras grandes e utilize as letras coloridas para passar de fase!"},
     {"Trate de encontrar palabras largas y usar letras coloridas para ganar el nivel!"}},
    {{"points"},
     {"Try to find longer words and use letters with small numbers to beat the level!"},
     {"Encontre palavras grandes e use as peças com números para passar de fase!"},
     {"Trate de encontrar palabras largas y usar letras con números para ganar el nivel!"}},
    {{"blue_special"},
     {"Find words with exactly 4 letters and you'll create a Blue Letter!"},
     {"Encontre palavras com exatamente 4 letras para criar uma Letra Azul!"},
     {"Encontre palabras con exactamente 4 letras para crear una Letra Azul!"}},
    {{"green_special"},
     {"Find words with 5 or more letters and you'll create a Green Letter!"},
     {"Encontre palavras com 5 letras, ou mais, para criar uma Letra Verde!"},
     {"Encontre palabras con 5 o más letras para crear una Letra Verde!"}},
    {{"words"},
     {"Find words before time runs out and you'll beat the level!"},
     {"Para vencer essa fase, encontre palavras antes que o tempo acabe!"},
     {"Encontre palabras antes de que acabe el tiempo para ganar el nivel!"}},
    {{"mutator"},
     {"Try to find words that use as many purple letters as you can to beat the level!"},
     {"Procure encontrar palavras utilizando o maior número de peças roxas para passar de fase!"},
     {"Trate de encontrar las palabras que utilizan las letras de color púrpura para ganar el nivel!"}},
    {{"boxes"},
     {"Find words using the letters that are beside the boxes to beat the level!"},
     {"Encontre palavras utilizando as peças que estão ao lado das caixas para passar de fase!"},
     {"Encontre palabras usando las letras que se encuentran al lado de las cajas para ganar el nivel!"}},
    {{"remove", "moss_over"},
     {"Try to find words that use as many letters with moss as you can to beat the level!"},
     {"Encontre palavras que utilizem as peças com musgo para passar de fase!"},
     {"Encontre las palabras que utilizan la mayor cantidad de letras con el musgo para ganar el nivel!"}},
    {{"holes"},
     {"Find words using letters that are below the top hats to bring them to the bottom and beat the level!"},
     {"Encontre palavras abaixo das cartolas para trazê-las para a última linha do tabuleiro e passe de fase!"},
     {"Encontrar palabras usando las letras que están por debajo de los sombreros para llevarlos a la parte inferior y ganar el nivel!"}},
};

constexpr Row POWERS[] = {
    {{"chars", "consonant", "vogal"},
     {"Use the WAND to create colored letters and use them to remove many letters at once!"},
     {"Utilize a VARINHA para criar letras coloridas e eliminar mais letras de uma só vez!"},
     {"Usa la VARITA para crear letras coloridas para eliminar muchas letras a la vez!"}},
    {{"points"},
     {"Use the WAND to create colored letters and score more points in a single play!"},
     {"Utilize a Varinha mágica para criar letras coloridas e fazer mais pontos em uma jogada!"},
     {"Usa la VARITA para crear letras coloridas para conseguir más puntos!"}},
    {{"blue_special"},
     {"Use the WAND to create Blue Letters!", "Use the RAINBOW to blow all colored letters at once!"},
     {"Utilize a VARINHA para criar letras azuis!", "Utilize o ARCO-IRIS para explodir letras coloridas de uma só vez!"},
     {"Usa la VARITA para crear Letras Azules!", "Usa el ARCO IRIS para eliminar todas las letras coloridas a la vez!"}},
    {{"green_special"},
     {"Use the WAND to create Green Letters!", "Use the RAINBOW to blow all colored letters at once!"},
     {"Utilize a VARINHA para criar letras verdes!", "Utilize o ARCO-IRIS para explodir letras coloridas de uma só vez!"},
     {"Usa la VARITA para crear Letras Verdes!", "Usa el ARCO IRIS para eliminar todas las letras coloridas a la vez!"}},
    {{"words"},
     {"Use the HINT to find words more easily!"},
     {"Utilize a DICA para encontrar palavras mais facilmente!"},
     {"Usa la PISTA para encontrar palabras más fácilmente!"}},
    {{"mutator"},
     {"Use the HAMMER to remove purple letters!"},
     {"Utilize o MARTELO para remover as peças roxas!"},
     {"Usa el MARTILLO para eliminar letras púrpuras!"}},
    {{"boxes"},
     {"Use the HAMMER to break the boxes!"},
     {"Utilize o MARTELO para quebrar as caixas!"},
     {"Usa el MARTILLO para romper las cajas!"}},
    {{"remove", "moss_over"},
     {"Use the HAMMER to remove the letters with moss!"},
     {"Utilize o MARTELO para remover as peças com musgo!"},
     {"Usa el MARTILLO para quitar las letras con musgo!"}},
    {{"holes"},
     {"Use the HAMMER to remove letters below the top hats!", "Use SHUFFLE to renew the board and get new play options!"},
     {"Utilize o MARTELO para remover as peças de baixo da cartola!", "Utilize o EMBARALHAR para mais opções de jogadas!"},
     {"Usa el MARTILLO para quitar letras por debajo de los sombreros!",
      "Utilice BARAJAR para renovar el grid y obtener nuevas opciones de juego!"}},
};

std::string_view find(std::span<const Row> rows, std::string_view goal) {
    for (const auto& row : rows) {
        if (std::find(row.goals.begin(), row.goals.end(), goal) == row.goals.end()) continue;
        const auto& texts = LanguageData::LANGUAGE == "pt" ? row.pt : LanguageData::LANGUAGE == "es" ? row.es : row.en;
        return texts[texts[1].empty() ? 0 : size_t(Random::looks().below(2))];
    }
    return {};
}

}

std::string TutorialPowerText::getText() {
    const auto& goal = LevelController::getInstance().currLevelModel->vGoals.front().type;
    return std::string(UserDataController::getInstance().model.maxLevel < 21 ? find(HOW_TO_PLAY, goal) : find(POWERS, goal));
}
