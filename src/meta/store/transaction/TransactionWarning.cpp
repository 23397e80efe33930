/*
 * Tells the player how much gold is missing, in a banner at the lower edge of the stage. A request
 * that finds neither the store nor the lives window on view puts itself off by a tenth of a
 * second, again and again, until one is there, the gold suffices or the warning is destroyed.
 * Banner and timer are shared by all callers, so a newer request takes the place of one that
 * waits, but not of a banner that is already shown.
 */
#include "meta/store/transaction/TransactionWarning.h"

#include "base/language/LanguageData.h"
#include "base/language/LanguageGenderUtil.h"
#include "base/language/LanguageKey.h"
#include "base/player/UserDataController.h"
#include "engine/util/NumberUtil.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "game/level/result/LevelResultController.h"
#include "meta/heart/HeartsOverController.h"
#include "meta/store/StoreController.h"
#include "meta/store/transaction/Transaction.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Tween.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

struct Warning : Owner {
    Ref<Clip> banner;
    TimedCall nextTry;
};

Warning& warning() { return single<Warning>(); }

// The label arrives in capitals from getText, which is why the text it is compared with is put in
// capitals too.
std::string getActionText(std::string_view action, const std::string& label) {
    using namespace LanguageKey;
    if (action == Transaction::FRIENDS) return LanguageData::localize(GOLD_WARNING_FRIENDS);
    if (Transaction::isHearts(action)) return LanguageData::localize(GOLD_WARNING_HEARTS);
    if (action == "continue") {  // after a bomb the offer is the verb itself
        const bool isVerb = label == Text::upper(LanguageData::localize(TO_CONTINUE));
        return isVerb ? LanguageData::localize(GOLD_WARNING_GO_ON) : LanguageData::localize(GOLD_WARNING_GET) + label;
    }
    const auto use = LanguageData::localize(GOLD_WARNING_CONTINUE);
    if (LanguageData::LANGUAGE != "pt" && LanguageData::LANGUAGE != "es") return use + label;
    // In these two languages the article must agree with the label, so just the first word of the
    // text is kept: from "A B " come "A", the article and the label.
    const auto article = LanguageData::localize(LanguageGenderUtil::isMale(label) ? ARTICLE_MALE : ARTICLE_FEMALE);
    return Text::join(use.substr(0, use.find(' ')), " ", article, " ", label);
}

}

std::string TransactionWarning::getText(int missing, std::string_view action, const std::string& label) {
    auto text = LanguageData::localize(missing == 1 ? LanguageKey::GOLD_WARNING_TEXT_ONE : LanguageKey::GOLD_WARNING_TEXT);
    text = Text::replace(text, "[number]", NumberUtil::round(std::to_string(missing)));
    text = Text::replace(text, "[action]", getActionText(action, Text::upper(label)));
    while (text.find("<br>") != text.npos) text = Text::replace(text, "<br>", " ");
    return text;
}

void TransactionWarning::addGoldWarning(int cost, std::string_view action, const std::string& label) {
    auto& banner = warning().banner;
    // Worked out anew at each try, so gold that came in during the wait counts. A cost of 450 with
    // 300 coins leaves 150 missing; with 500 coins the wait ends here without a banner.
    const int missing = cost - UserDataController::getInstance().model.coins;
    if (banner || missing < 0) return;
    if (!StoreController::getInstance().view && !HeartsOverController::getInstance().view) return addGoldWarningSoon(cost, action, label);

    const double scale = getWindowScale();
    banner = ClipLibrary::app().create("mcMobileGoldWarning");
    banner->name = "goldWarning";
    banner->text("$text").setText(getText(missing, action, label));
    banner->touchable = false;
    banner->setScale(scale);
    banner->y = std::round(UserInterfaceController::getInstance().height() - banner->height() / 10 + scale);
    StageUtil::centerX(*banner);
    Stage::get().classic->addChild(banner);
    banner->alpha = 0;
    tween(banner, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
}

void TransactionWarning::addGoldWarningSoon(int cost, std::string_view action, const std::string& label) {
    // The timer outlives the caller's strings, so it gets copies. They are made before the cancel
    // because on a repeated try the arguments belong to the very call that is being replaced.
    const auto add = [cost, action = std::string(action), label] { addGoldWarning(cost, action, label); };
    warning().nextTry.cancel();
    warning().nextTry = delayedCall(0.1, {&warning(), add});
}

void TransactionWarning::destroyGoldWarning() {
    warning().nextTry.cancel();
    if (!warning().banner) return;
    // The field is emptied before the banner goes, so a new one can be added from then on. The
    // timer of the offer is refreshed only if a banner was really there.
    std::exchange(warning().banner, nullptr)->destroy();
    LevelResultController::getInstance().refreshContinuerTimer();
}
