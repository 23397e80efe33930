/*
 * Builds the event's window from the controller's records: the level buttons row by row, the
 * progress bar and the countdown. Being open puts the game into season mode; closing it or running
 * out of time switches back to map mode. Both ways lead through the controller's hide to the
 * popup, whose closing calls destroy.
 */
#include "meta/mode/season/ChristmasEventView.h"

#include "base/config/LevelMode.h"
#include "base/language/LanguageData.h"
#include "base/language/LanguageKey.h"
#include "engine/device/Settings.h"
#include "engine/resource/Resource.h"
#include "engine/resource/ResourceManager.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/mode/season/ChristmasEventLevelButton.h"
#include "meta/mode/season/SeasonCountdown.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"

void ChristmasEventView::build() {
    LevelMode::enter(LevelMode::season);
    content = ResourceManager::getInstance().getDisplayObjectFromResource(Resource::CHRISTMAS_CHALLENGE, "mcChallengeChristmas");
    content->text("$title").setText(LanguageData::localize(LanguageKey::CHRISTMAS_TITLE));
    content->text("$description").setText(LanguageData::localize(LanguageKey::CHRISTMAS_DESCRIPTION));
    popup = Popup::live(content, {.onClosed = {this, &ChristmasEventView::destroy}});
    popup->addButton(content->clip("$close"), {this, &ChristmasEventView::onClose});
    countdown = make<SeasonCountdown>(content->text("$timer"), SeasonCountdown::daysAndHours, Callback{this, &ChristmasEventView::onClose});

    // With all 20 won this is 21, so no button is the current one and the progress reads 20/20.
    const int current = std::clamp(ChristmasEventController::getInstance().model->getMaxLevel(), 1, ChristmasEventModel::LEVELS + 1);
    // The first row waits two steps, and each row then schedules the next.
    delayedCall(2 * Settings::TIME_STEP, {this, [=, this] { addLevelRow(1, current); }});
    showProgress(current - 1);
}

// One row in each step while the window slides in, so that no frame is late.
void ChristmasEventView::addLevelRow(int first, int current) {
    constexpr int COLUMNS = 5;
    using State = ChristmasEventLevelButton::State;
    for (int number = first; number < first + COLUMNS; number++) {
        const auto state = number < current ? State::won : number == current ? State::current : State::locked;
        const auto button = make<ChristmasEventLevelButton>(number, state);
        // Level 7 has index 6, so column 1 and row 1: x is 116 and y is 259.
        button->content->x = 36 + 80 * ((number - 1) % COLUMNS);
        button->content->y = 197 + 62 * ((number - 1) / COLUMNS);
        content->addChild(button->content);
        // Locked levels get no click handler; the button itself is the callback's owner.
        if (state != State::locked) popup->addButton(*button->content, {button, &ChristmasEventLevelButton::onClick});
    }
    // Rows start at 1, 6, 11 and 16; after 16 the next would be 21, so it stops.
    if (first + COLUMNS <= ChristmasEventModel::LEVELS)
        delayedCall(Settings::TIME_STEP, {this, [=, this] { addLevelRow(first + COLUMNS, current); }});
}

void ChristmasEventView::showProgress(int won) {
    content->text("$progress").setText(Text::join(won, "/", ChristmasEventModel::LEVELS));
    auto& mask = content->child("$bar.$mask");
    mask.scaleX = 0;
    // The bar grows from nothing to the share that is won: 5 of 20 ends at a scale of 0.25.
    tween(refTo(&mask), 0.4).delay(0.5).to(Prop::scaleX, double(won) / ChristmasEventModel::LEVELS).ease(Ease::linear);
}

// The player leaves the event: the map is an ordinary one again.
void ChristmasEventView::onClose() {
    // A click and the countdown's end can both come here; the second must not switch the mode
    // again.
    if (popup->isClosing) return;
    LevelMode::enter(LevelMode::map);
    ChristmasEventController::getInstance().hide();
}

void ChristmasEventView::destroy() {
    // The popup reports its closing to this method, so destroying it below may lead back here.
    if (hasEnded()) return;
    // Keeps the view alive while the controller's reference to it is dropped.
    const auto self = refTo(this);
    end();
    if (countdown) std::exchange(countdown, nullptr)->end();
    popup->destroy();
    auto& open = ChristmasEventController::getInstance().view;
    // After a hide the member is empty or may already hold a newer window, which has to stay.
    if (open == self) open = nullptr;
}
