#include "meta/store/transaction/TransactionWarning.h"

#include "base/language/LanguageData.h"
#include "base/player/UserDataController.h"
#include "engine/sound/SoundController.h"
#include "engine/util/StageUtil.h"
#include "engine/window/WindowScale.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/core/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipLibrary.h"
#include "runtime/vector/ClipText.h"

namespace {

constexpr double SECONDS_TO_READ = 4;

Ref<Clip> banner;
TimedCall leaving;

std::string getActionText(std::string_view action, const std::string& label) {
    using namespace LanguageKey;
    if (action == "friends") return LanguageData::localize(GOLD_WARNING_FRIENDS);
    if (action == "hearts") return LanguageData::localize(GOLD_WARNING_HEARTS);
    const auto use = LanguageData::localize(GOLD_WARNING_CONTINUE);
    const bool hasGenders = LanguageData::LANGUAGE == "pt" || LanguageData::LANGUAGE == "es";
    if (action != "power" || !hasGenders) return use + label;
    return Text::join(use.substr(0, use.find(' ')), " ", LanguageData::localize(label.ends_with('A') ? ARTICLE_FEMALE : ARTICLE_MALE), " ",
                      label);
}

}

std::string TransactionWarning::getText(int missing, std::string_view action, const std::string& label) {
    auto text = Text::replace(LanguageData::localize(LanguageKey::GOLD_WARNING_TEXT), "[number]", std::to_string(missing));
    text = Text::replace(text, "[action]", getActionText(action, Text::upper(label)));
    while (text.find("<br>") != text.npos) text = Text::replace(text, "<br>", " ");
    return text;
}

void TransactionWarning::addGoldWarning(int cost, std::string_view action, const std::string& label) {
    const int missing = cost - UserDataController::getInstance().model.coins;
    if (missing <= 0) return;
    destroyGoldWarning();  // every refusal is seen to be answered
    banner = ClipLibrary::app().create("mcMobileGoldWarning");
    banner->name = "goldWarning";
    banner->text("$text").setText(getText(missing, action, label));
    banner->touchable = false;
    banner->setScale(getWindowScale());
    StageUtil::centerX(*banner);
    Stage::get().classic->addChild(banner);

    const double place = UserInterfaceController::getInstance().height();
    banner->y = place - banner->height() / 2;
    banner->alpha = 0;
    tween(banner, 0.6).to(Prop::y, place).ease(Ease::elasticOut);
    tween(banner, 1).to(Prop::alpha, 1).ease(Ease::quintOut);
    SoundController::getInstance().playSoundFX("sWordError");
    leaving = delayedCall(SECONDS_TO_READ, {banner, &destroyGoldWarning});
}

void TransactionWarning::destroyGoldWarning() {
    const auto shown = std::exchange(banner, nullptr);
    if (!shown) return;
    leaving.cancel();
    tween(shown, 0.2).to(Prop::alpha, 0).then({shown, &Clip::destroy});
}
