/*
 * Replaces a text by a fixed Russian or Japanese sentence for the level's first goal, with the
 * goal's amount filled in. It reads the first goal without a check, so in these languages the
 * level must have one.
 */
#include "game/level/display/LevelGoalForeignUtil.h"

#include "base/config/LevelGoalType.h"
#include "base/language/LanguageData.h"
#include "game/level/rules/LevelModel.h"
#include "runtime/core/Text.h"
#include "runtime/vector/ClipText.h"

void LevelGoalForeignUtil::checkForeign(ClipText& text, const LevelModel& level) {
    using Type = LevelGoalType;
    static constexpr struct {
        std::string_view type, russian, japanese;
    } SENTENCES[] = {
        {Type::POINTS, "Получите [number] очков", "[number]スコアを獲得しよう！"},
        {Type::BOXES, "Сломайте коробки", "ボックスを壊す"},
        {Type::HOLES, "Перенесите все цилиндры вниз", "ハットを全て画面下端まで移動させよう！"},
        {Type::WORDS, "Найдите [number] слов", "単語を[number]個見つけよう！"},
        {Type::CHARS, "Соберите [number] букв", "[number]文字をマッチさせよう！"},
        {Type::MOSS, "Очистите весь мох", "苔をクリアしよう！"},
        {Type::MOSS_OVER, "Очистите весь мох", "苔をクリアしよう！"},
        {Type::BLUE_SPECIAL, "Уберите все буквы синего цвета", "青文字を全てクリアしよう！"},
        {Type::GREEN_SPECIAL, "Уберите все буквы зеленого цвета", "緑文字を全てクリアしよう！"},
        {Type::MUTATOR, "Уберите [number] миражей", "イリュージョンを[number]個クリアしよう！"},
        {Type::VOGAL, "Соберите [number] гласных", "母音を[number]個マッチさせよう！"},
        {Type::CONSONANT, "Соберите [number] согласных", "子音を[number]個マッチさせよう！"},
    };
    const bool isRussian = LanguageData::LANGUAGE == "ru";
    // Leaves before the text is touched, so other languages keep what was there.
    if (!isRussian && LanguageData::LANGUAGE != "jp") return;

    const auto& goal = level.vGoals.front();
    // Stays empty for a type that has no row above, and the text then becomes empty too.
    std::string_view sentence;
    for (const auto& known : SENTENCES) {
        if (known.type == goal.type) sentence = isRussian ? known.russian : known.japanese;
    }
    // Comes after the search because POINTS has a row of its own, which a boss level overrides.
    if (goal.type == Type::POINTS && level.isBoss()) sentence = isRussian ? "Победите филина" : "フクロウに勝利しよう！";
    // WORDS with an amount of 12 gives "Найдите 12 слов" in Russian. Sentences without the
    // placeholder pass unchanged.
    text.setText(Text::replace(std::string(sentence), "[number]", std::to_string(goal.amount)));
}
