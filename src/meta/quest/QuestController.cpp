#include "meta/quest/QuestController.h"

#include "base/config/FeatureUtil.h"
#include "base/config/RankingGlobal.h"
#include "base/net/GameRequestController.h"
#include "base/net/SyncController.h"
#include "base/player/Ledger.h"
#include "engine/storage/DatabaseManager.h"
#include "meta/quest/QuestButton.h"
#include "meta/quest/QuestItemView.h"
#include "meta/quest/QuestView.h"
#include "meta/quest/QuestWinView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

constexpr double PATIENCE = 60;  // seconds

// Each player of a device has the prizes of their own: the account, or the guest, who has none.
std::string claimOf(std::string_view id, const std::string& account) {
    return Text::join("quest:", account, account.empty() ? "" : ":", id);
}

Prize prizeOf(const QuestItemModel& quest) {
    if (quest.reward.id == QuestItemModel::COIN) return {.gold = quest.reward.quantity, .reason = "Quest"};
    return {.items = {{quest.reward.id, quest.reward.quantity}}, .reason = "Quest"};
}

}

bool QuestController::areOnServer() { return RankingGlobal::hasFacebookData && !Ledger::getAccount().empty(); }

void QuestController::init() {
    isActive = FeatureUtil::isFeatureActive(FeatureKey::QUESTS);
    if (!isActive) return;
    if (!model) model.emplace();
    if (!hasData) return load();
    model->initActive();
    updateButtonText();
}

void QuestController::rebuild() {
    hasData = false;
    model.emplace();
    if (loading) loading->end();
    load();
}

void QuestController::reportGuestProgress() {
    auto& server = GameRequestController::getInstance();
    for (const auto stored = store().getQuests(); const auto& record : stored["quests"].list()) {
        QuestItemModel quest;
        quest.deserialize(record);
        if (!quest.isSound()) continue;
        if (quest.progress.quantity > 0) server.saveQuests(quest.id, quest.progress.quantity);
        if (quest.isComplete()) server.saveQuestComplete(quest.id);
        if (quest.isCollected() || Ledger::isClaimed(claimOf(quest.id, ""))) server.saveQuestCollect(quest.id);
    }
}

void QuestController::load() {
    if (!loading || loading->hasEnded()) loading = make<Owner>();
    const Callback ask(loading, [this] {
        GameRequestController::getInstance().getQuests({loading, [this](const Value& reply) { onRetrieveQuests(reply); }});
    });
    auto& queue = SyncController::getInstance();
    if (!areOnServer() || !queue.hasChanges(Ledger::getAccount())) return ask();
    // An account's list tells its progress only when the server has heard all of it. There may be a change on which it keeps failing.
    queue.onSettled.add(ask);
    delayedCall(PATIENCE, ask);
}

void QuestController::onRetrieveQuests(const Value& reply) {
    loading->end();  // a second answer would be older than the progress made meanwhile
    hasData = true;
    if (areOnServer()) {
        model->deserialize(reply);
    } else {
        store().addQuests(reply);
        const auto stored = store().getQuests();
        model->deserialize(stored.isNull() ? reply : stored);
    }
    if (view) initItemViews();
    updateButtonText();
}

QuestManager& QuestController::store() {
    if (!manager) manager.emplace(make<DatabaseManager>());
    return *manager;
}

void QuestController::stageActiveQuest(std::string_view type, int amount) {
    if (isActive && model) currentQuestsMap[std::string(type)] += amount;
}

void QuestController::commitActiveQuests() {
    if (!isActive || !model) return;
    const auto staged = std::exchange(currentQuestsMap, {});
    if (!hasData) return;
    const auto apply = [&](QuestManager* target) {
        for (const auto& [type, amount] : staged) model->updateActiveQuest(type, amount, target);
    };
    if (areOnServer()) return apply(nullptr);
    store().together([&] { apply(&store()); });
}

void QuestController::activateQuest(std::string_view id) {
    if (areOnServer()) {
        GameRequestController::getInstance().saveQuestActive(id);
    } else {
        store().activateQuest(id);
    }
}

bool QuestController::isPaid(std::string_view id) {
    // Until the account is signed in, its quests are the guest's.
    if (!areOnServer() && Ledger::isClaimed(claimOf(id, ""))) return true;
    return Ledger::isClaimed(claimOf(id, Ledger::getAccount()));
}

void QuestController::collectQuest(std::string_view id, int slot) {
    const auto quest = model ? model->getQuest(slot) : nullptr;
    if (!quest || quest->id != id || !quest->isComplete()) return;
    quest->progress.collected = true;
    if (Ledger::claim(claimOf(id, Ledger::getAccount()))) {
        Ledger::credit(prizeOf(*quest));
        GameRequestController::getInstance().saveQuestCollect(id);
    }
    // The row follows the prize: the other way round, a kill between the two would lose it.
    if (!areOnServer()) Ledger::whenSaved({this, [this, quest] { store().collectQuest(quest->id); }});
    getNextQuest(slot);
}

void QuestController::getNextQuest(int slot) {
    model->getNextActive(slot);
    if (const auto old = std::exchange(itemViews[size_t(slot)], nullptr)) old->destroy();
    if (view) showSlot(slot, 0);
    updateButtonText();
}

void QuestController::initItemViews() {
    destroyItemViews();
    int shown = 0;
    for (int slot = 0; slot < QuestModel::SLOTS; slot++) shown += showSlot(slot, 0.1 * (shown + 1));
}

bool QuestController::showSlot(int slot, double delay) {
    const auto quest = model ? model->getQuest(slot) : nullptr;
    view->showPlaceholder(slot, !quest);
    if (!quest) return false;
    auto& item = itemViews[size_t(slot)];
    item = make<QuestItemView>(*view->popup->container, view->popup->scale, quest, slot);
    item->enter(delay);
    return true;
}

void QuestController::destroyItemViews() {
    for (const auto& item : std::exchange(itemViews, {})) {
        if (item) item->destroy();
    }
}

void QuestController::completedMessage(const Ref<QuestItemModel>& quest) {
    if (!quest) return;
    if (winView) {
        delayedCall(0.2, {this, [this, quest] { completedMessage(quest); }});
        return;
    }
    winView = make<QuestWinView>(quest);
    updateButtonText();
}

void QuestController::updateButtonText() {
    if (buttonView) buttonView->refreshText();
}
