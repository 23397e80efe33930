/*
 * Compares sentences the game builds from pieces of text and amounts with expected ones, in each
 * supported language. write() feeds sample goals, rewards and prices to the game's own text
 * functions and joins what they return into one text, a row per line; RIGHT holds the expected
 * text of each language in the same order. The test sets the language, calls write() and compares
 * the two as a whole. A row added to write() or moved there therefore has to be added or moved in
 * the block of every language.
 */
#include <gtest/gtest.h>

#include "base/config/LevelGoalType.h"
#include "base/language/LanguageController.h"
#include "base/language/LanguageData.h"
#include "game/level/display/LevelGoalUtil.h"
#include "game/level/result/LevelResultContinueData.h"
#include "game/level/rules/LevelChallengeType.h"
#include "game/level/rules/LevelModel.h"
#include "meta/reward/RewardType.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/store/transaction/TransactionWarning.h"
#include "runtime/core/Text.h"
#include "runtime/storage/Files.h"

namespace {

using Type = LevelGoalType;

// A letter of 0 stands for a goal that names no letter. The least length of a word is not part of
// the goal; write() sets it on the level.
LevelGoalModel goal(std::string_view type, int amount, char letter = 0) {
    LevelGoalModel made;
    made.type = type;
    made.amount = amount;
    made.letter = letter;
    return made;
}

// What the game puts together from several texts or from a text and a number, a row each.
std::string write() {
    // One level serves all the rows that need one. Its goals are replaced before each use.
    const auto level = std::make_shared<LevelModel>();
    // The raw strings in RIGHT have a line break right behind their opening bracket, so this text
    // has to begin with one too.
    std::string text = "\n";
    const auto row = [&](const std::vector<std::string>& sentences) {
        // The last sentence is recognised by its address and not by its words, so an equal one
        // earlier in the row does not end the line. That needs the loop to go by reference, since
        // a copy would have an address of its own. "a" and "b" become "a | b" and a line break; an
        // empty row adds nothing, not even the break.
        for (const auto& sentence : sentences) text += sentence + (&sentence == &sentences.back() ? "\n" : " | ");
    };

    // A goal, then how much of it is left when the moves are over. Only some are ever asked for once.
    const struct {
        std::string_view type;
        // The smallest amount for which the goal itself is put into words; the message about what
        // is left is written for 1 and 2 in any case. {Type::WORDS, 1} gives "Find one word",
        // "Find 2 words" and two messages, four sentences in all, while {Type::CHARS, 2} gives
        // three.
        int fewest;
        char letter = 0;
        // Goes to the level and not into the goal. {Type::WORDS, 2, 0, 5} names no letter and
        // gives "Find 2 words of 5+ letters".
        int wordSize = 0;
    } goals[] = {
        {Type::CHARS, 2}, {Type::CHARS, 2, 'S'}, {Type::VOGAL, 2}, {Type::CONSONANT, 2}, {Type::WORDS, 1},        {Type::WORDS, 2, 0, 5},
        {Type::BOXES, 2}, {Type::MOSS, 2},       {Type::HOLES, 1}, {Type::MUTATOR, 1},   {Type::BLUE_SPECIAL, 1}, {Type::GREEN_SPECIAL, 1},
    };
    // The twelve goals make the first twelve rows of each block in RIGHT, in this order.
    for (const auto& [type, fewest, letter, wordSize] : goals) {
        std::vector<std::string> asked, left;
        // Set for every goal, even to 0, so that the 5 of the long words does not linger on the
        // level when the boxes follow.
        level->wordSize = wordSize;
        for (const int amount : {1, 2}) {
            // The list is replaced and not added to. With two goals on the level the texts would
            // be joined by an "and", as they are after this loop.
            level->vGoals = {goal(type, amount, letter)};
            if (amount >= fewest) asked.push_back(LevelGoalUtil::getTextByGoalType(*level));
            // The amount of the goal is what this message calls left: 2 boxes give "Only 2 boxes
            // to go!".
            left.push_back(LevelResultContinueData::getMessageByLevel(*level));
        }
        // The row reads from the goal to what is left of it, with the smaller amount first in both
        // halves.
        asked.insert(asked.end(), left.begin(), left.end());
        row(asked);
    }
    // Two goals share a sentence, and the second starts with a small letter: "Score 2000 points
    // and bring down the top hat". The points have no thousands separator, unlike the gold further
    // down.
    level->vGoals = {goal(Type::POINTS, 2000), goal(Type::HOLES, 1)};
    row({LevelGoalUtil::getTextByGoalType(*level)});
    // Each noun follows its own amount, as in "Only 1 moss patch and 2 boxes to go!". The verb
    // does not follow the first one: Portuguese has "faltam" and Spanish "faltan", although the
    // moss is just 1.
    level->vGoals = {goal(Type::MOSS, 1), goal(Type::BOXES, 2)};
    row({LevelResultContinueData::getMessageByLevel(*level)});

    // With true the text is for a single play, without it for several: "play left", then "plays
    // left". The number is not part of either.
    row({LevelChallengeType::getTextByType(LevelChallengeType::PLAYS, true), LevelChallengeType::getTextByType(LevelChallengeType::PLAYS)});
    // Gold and lives are written for one and for many. The rainbow is counted as "2x RAINBOW", so
    // one amount stands for it.
    row({RewardType::getAmountText(1, RewardType::GOLD), RewardType::getAmountText(2, RewardType::GOLD),
         RewardType::getAmountText(1, RewardType::LIFE), RewardType::getAmountText(2, RewardType::LIFE),
         RewardType::getAmountText(2, RewardType::RAINBOW)});

    // What the player lacks gold for.
    const auto localize = LanguageData::localize;
    // The kind of purchase settles the ending by itself here, so the last argument is empty: "1
    // more gold bar to UNLOCK MORE LEVELS".
    row({TransactionWarning::getText(1, Transaction::FRIENDS, "")});
    // 1500 is large enough to show the separator of thousands: 1,500 in English, 1.500 in
    // Portuguese, Spanish and German, 1 500 in French.
    row({TransactionWarning::getText(1500, Transaction::HEARTS, "")});
    // Both powers are written because the article depends on the name: Portuguese has "a VARINHA"
    // but "o MARTELO", Spanish "la VARITA" but "el MARTILLO".
    row({TransactionWarning::getText(2, "power", localize(LanguageKey::POWER_WAND))});
    row({TransactionWarning::getText(2, "power", localize(LanguageKey::POWER_HAMMER))});
    // The 3 is filled in before the call, so the warning receives finished words and adds just the
    // amount of gold.
    row({TransactionWarning::getText(2, "continue", Text::replace(localize(LanguageKey::X_PLAYS), "[number]", "3"))});
    // The same kind as the row above, but other words lead up to the text: "to get 3 PLAYS"
    // against "to CONTINUE". In French the colon disappears as well.
    row({TransactionWarning::getText(2, "continue", localize(LanguageKey::TO_CONTINUE))});
    // French has blanks at which no line ends.
    for (size_t at; (at = text.find("\u00a0")) != std::string::npos;) text.replace(at, 2, " ");
    // The no-break blanks, two bytes each in UTF-8, are single plain blanks by now, so the text
    // can be compared byte by byte.
    return text;
}

// Each block has 22 rows: twelve goals, two pairs of goals, the plays, the rewards and six
// warnings. They are compared exactly as they stand, so a tag counts as text, and blanks at either
// end of a row would make the test fail. The blank before a French exclamation mark has to be a
// plain one, because write() replaces the no-break kind.
const std::map<std::string_view, std::string> RIGHT = {
    {"pt", R"(
Jogue 2 peças | Só falta 1 letra! | Só faltam 2 letras!
Jogue 2 peças S | Só falta 1 letra S! | Só faltam 2 letras S!
Combine 2 vogais | Só falta 1 vogal! | Só faltam 2 vogais!
Combine 2 consoantes | Só falta 1 consoante! | Só faltam 2 consoantes!
Encontre uma palavra | Encontre 2 palavras | Só falta 1 palavra! | Só faltam 2 palavras!
Encontre 2 palavras de 5 letras ou mais | Só falta 1 palavra de pelo menos 5 letras! | Só faltam 2 palavras de pelo menos 5 letras!
Elimine as caixas | Só falta 1 caixa! | Só faltam 2 caixas!
Remova todas as peças<br>com musgo | Só falta 1 musgo! | Só faltam 2 musgos!
Colete a cartola | Colete 2 cartolas | Só falta 1 cartola! | Só faltam 2 cartolas!
Remova uma ilusão | Remova 2 ilusões | Só falta 1 ilusão! | Só faltam 2 ilusões!
Remova uma peça azul | Remova 2 peças azuis | Só falta 1 letra azul! | Só faltam 2 letras azuis!
Remova uma peça verde | Remova 2 peças verdes | Só falta 1 letra verde! | Só faltam 2 letras verdes!
Obtenha 2000 pontos e colete a cartola
Só faltam 1 musgo e 2 caixas!
jogada restante | jogadas restantes
1 barra de ouro | 2 barras de ouro | 1 Vida | 2 Vidas | 2x ARCO-ÍRIS
Você precisa de apenas mais 1 barra de ouro para LIBERAR MAIS FASES.
Você precisa de apenas mais 1.500 barras de ouro para GANHAR MAIS VIDAS.
Você precisa de apenas mais 2 barras de ouro para usar a VARINHA.
Você precisa de apenas mais 2 barras de ouro para usar o MARTELO.
Você precisa de apenas mais 2 barras de ouro para ganhar 3 JOGADAS.
Você precisa de apenas mais 2 barras de ouro para CONTINUAR.
)"},
    {"en", R"(
Collect 2 letters | Only 1 letter to go! | Only 2 letters to go!
Collect the letter S 2 times | Only 1 S tile to go! | Only 2 S tiles to go!
Collect 2 vowels | Only 1 vowel to go! | Only 2 vowels to go!
Collect 2 consonants | Only 1 consonant to go! | Only 2 consonants to go!
Find one word | Find 2 words | Only 1 word to go! | Only 2 words to go!
Find 2 words of 5+ letters | Only 1 word of at least 5 letters to go! | Only 2 words of at least 5 letters to go!
Break the boxes | Only 1 box to go! | Only 2 boxes to go!
Remove all the moss | Only 1 moss patch to go! | Only 2 moss patches to go!
Bring down the top hat | Bring down 2 top hats | Only 1 top hat to go! | Only 2 top hats to go!
Clear an illusion | Clear 2 illusions | Only 1 illusion to go! | Only 2 illusions to go!
Clear a blue letter | Clear 2 blue letters | Only 1 blue letter to go! | Only 2 blue letters to go!
Clear a green letter | Clear 2 green letters | Only 1 green letter to go! | Only 2 green letters to go!
Score 2000 points and bring down the top hat
Only 1 moss patch and 2 boxes to go!
play left | plays left
1 gold bar | 2 gold bars | 1 Life | 2 Lives | 2x RAINBOW
You only need 1 more gold bar to UNLOCK MORE LEVELS.
You only need 1,500 more gold bars to GET MORE LIVES.
You only need 2 more gold bars to use the WAND.
You only need 2 more gold bars to use the HAMMER.
You only need 2 more gold bars to get 3 PLAYS.
You only need 2 more gold bars to CONTINUE.
)"},
    {"es", R"(
Reúne 2 letras | ¡Solo falta 1 letra! | ¡Solo faltan 2 letras!
Reúne 2 letras S | ¡Solo falta 1 letra S! | ¡Solo faltan 2 letras S!
Reúne 2 vocales | ¡Solo falta 1 vocal! | ¡Solo faltan 2 vocales!
Reúne 2 consonantes | ¡Solo falta 1 consonante! | ¡Solo faltan 2 consonantes!
Encuentra una palabra | Encuentra 2 palabras | ¡Solo falta 1 palabra! | ¡Solo faltan 2 palabras!
Encuentra 2 palabras de 5 letras o más | ¡Solo falta 1 palabra de al menos 5 letras! | ¡Solo faltan 2 palabras de al menos 5 letras!
Rompe las cajas | ¡Solo falta 1 caja! | ¡Solo faltan 2 cajas!
Quita todo el musgo | ¡Solo falta 1 musgo! | ¡Solo faltan 2 musgos!
Baja el sombrero | Baja 2 sombreros | ¡Solo falta 1 sombrero! | ¡Solo faltan 2 sombreros!
Elimina una ilusión | Elimina 2 ilusiones | ¡Solo falta 1 ilusión! | ¡Solo faltan 2 ilusiones!
Elimina una letra azul | Elimina 2 letras azules | ¡Solo falta 1 letra azul! | ¡Solo faltan 2 letras azules!
Elimina una letra verde | Elimina 2 letras verdes | ¡Solo falta 1 letra verde! | ¡Solo faltan 2 letras verdes!
Consigue 2000 puntos y baja el sombrero
¡Solo faltan 1 musgo y 2 cajas!
jugada restante | jugadas restantes
1 barra de oro | 2 barras de oro | 1 Vida | 2 Vidas | 2x ARCO IRIS
Solo necesitas 1 barra de oro más para DESBLOQUEAR MÁS NIVELES.
Solo necesitas 1.500 barras de oro más para CONSEGUIR MÁS VIDAS.
Solo necesitas 2 barras de oro más para usar la VARITA.
Solo necesitas 2 barras de oro más para usar el MARTILLO.
Solo necesitas 2 barras de oro más para conseguir 3 JUGADAS.
Solo necesitas 2 barras de oro más para CONTINUAR.
)"},
    {"fr", R"(
Récolte 2 lettres | Plus que 1 lettre ! | Plus que 2 lettres !
Récolte 2 fois la lettre S | Plus que 1 fois la lettre S ! | Plus que 2 fois la lettre S !
Récolte 2 voyelles | Plus que 1 voyelle ! | Plus que 2 voyelles !
Récolte 2 consonnes | Plus que 1 consonne ! | Plus que 2 consonnes !
Trouve un mot | Trouve 2 mots | Plus que 1 mot ! | Plus que 2 mots !
Trouve 2 mots de 5 lettres ou plus | Plus que 1 mot d'au moins 5 lettres ! | Plus que 2 mots d'au moins 5 lettres !
Brise les caisses | Plus que 1 caisse ! | Plus que 2 caisses !
Nettoie toute la mousse | Plus que 1 touffe de mousse ! | Plus que 2 touffes de mousse !
Fais descendre le chapeau | Fais descendre 2 chapeaux | Plus que 1 chapeau ! | Plus que 2 chapeaux !
Enlève une illusion | Enlève 2 illusions | Plus que 1 illusion ! | Plus que 2 illusions !
Enlève une lettre bleue | Enlève 2 lettres bleues | Plus que 1 lettre bleue ! | Plus que 2 lettres bleues !
Enlève une lettre verte | Enlève 2 lettres vertes | Plus que 1 lettre verte ! | Plus que 2 lettres vertes !
Marque 2000 points et fais descendre le chapeau
Plus que 1 touffe de mousse et 2 caisses !
coup restant | coups restants
1 lingot d'or | 2 lingots d'or | 1 Vie | 2 Vies | 2x ARC-EN-CIEL
Il te manque 1 lingot d'or POUR DÉBLOQUER D'AUTRES NIVEAUX
Il te manque 1 500 lingots d'or POUR AVOIR PLUS DE VIES
Il te manque 2 lingots d'or pour : BAGUETTE
Il te manque 2 lingots d'or pour : MARTEAU
Il te manque 2 lingots d'or pour : 3 COUPS
Il te manque 2 lingots d'or POUR CONTINUER
)"},
    {"de", R"(
Sammle 2 Buchstaben | Nur noch 1 Buchstabe! | Nur noch 2 Buchstaben!
Sammle 2-mal das S | Nur noch 1 Mal das S! | Nur noch 2 Mal das S!
Sammle 2 Vokale | Nur noch 1 Vokal! | Nur noch 2 Vokale!
Sammle 2 Konsonanten | Nur noch 1 Konsonant! | Nur noch 2 Konsonanten!
Finde ein Wort | Finde 2 Wörter | Nur noch 1 Wort! | Nur noch 2 Wörter!
Finde 2 Wörter ab 5 Buchstaben | Nur noch 1 Wort ab 5 Buchstaben! | Nur noch 2 Wörter ab 5 Buchstaben!
Knacke die Kisten | Nur noch 1 Kiste! | Nur noch 2 Kisten!
Räum das ganze Moos weg | Nur noch 1 Moosfeld! | Nur noch 2 Moosfelder!
Bring den Hut nach unten | Bring 2 Hüte nach unten | Nur noch 1 Hut! | Nur noch 2 Hüte!
Entferne eine Illusion | Entferne 2 Illusionen | Nur noch 1 Illusion! | Nur noch 2 Illusionen!
Entferne einen blauen Buchstaben | Entferne 2 blaue Buchstaben | Nur noch 1 blauer Buchstabe! | Nur noch 2 blaue Buchstaben!
Entferne einen grünen Buchstaben | Entferne 2 grüne Buchstaben | Nur noch 1 grüner Buchstabe! | Nur noch 2 grüne Buchstaben!
Erziele 2000 Punkte und bring den Hut nach unten
Nur noch 1 Moosfeld und 2 Kisten!
Zug übrig | Züge übrig
1 Goldbarren | 2 Goldbarren | 1 Leben | 2 Leben | 2x REGENBOGEN
Dir fehlt noch 1 Goldbarren FÜR WEITERE LEVEL
Dir fehlen noch 1.500 Goldbarren FÜR MEHR LEBEN
Dir fehlen noch 2 Goldbarren für: ZAUBERSTAB
Dir fehlen noch 2 Goldbarren für: HAMMER
Dir fehlen noch 2 Goldbarren für: 3 ZÜGE
Dir fehlen noch 2 Goldbarren ZUM WEITERSPIELEN
)"},
};

}

TEST(Sentences, AreRightForOneAndForMany) {
    Files::package = "build/package";
    for (const auto language : LanguageData::SUPPORTED_LANGUAGES) {
        // Has to come before write(), whose texts depend on the language in force.
        LanguageController::init(std::string(language));
        // at() throws for a language without a block, so a newly supported one fails here until
        // its rows are written. A plain mismatch lets the loop go on to the next language.
        EXPECT_EQ(write(), RIGHT.at(language));
    }
}
