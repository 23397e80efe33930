/*
 * Joins the server's list, the device's table and the quests in memory. A load asks the server,
 * writes the reply into the table and fills the model from what the table then holds, so that
 * progress made here survives an older reply. Events are staged by type during a move, and reach
 * the model, the table and the server at the commit. Collecting goes from the claim through the
 * payment to the row, and then frees the slot.
 */
#include "meta/quest/QuestController.h"

#include "base/config/FeatureUtil.h"
#include "base/net/GameRequestController.h"
#include "base/player/Ledger.h"
#include "engine/storage/DatabaseManager.h"
#include "meta/account/AccountRecord.h"
#include "meta/quest/QuestButton.h"
#include "meta/quest/QuestItemView.h"
#include "meta/quest/QuestView.h"
#include "meta/quest/QuestWinView.h"
#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"

namespace {

// The ledger's key for a quest's single payment: "q7" gives "quest:q7". Collecting, isPaid() and
// the guest's report must agree on it, or a paid quest would look unpaid.
std::string claimOf(std::string_view id) { return Text::join("quest:", id); }

Prize prizeOf(const QuestItemModel& quest) {
    if (quest.reward.id == QuestItemModel::COIN) return {.gold = quest.reward.quantity, .reason = "Quest"};
    return {.items = {{quest.reward.id, quest.reward.quantity}}, .reason = "Quest"};
}

}

void QuestController::init() {
    AccountRecord::getInstance().onArrival.add({this, &QuestController::onArrival});
    isActive = FeatureUtil::isFeatureActive(FeatureKey::QUESTS);
    if (!isActive) return;
    // onRetrieveQuests() uses the model without a check, so it has to exist before load().
    if (!model) model.emplace();
    if (!hasData) return load();
    // The player may have passed more levels since the last map, which opens further quests.
    model->initActive();
    updateButtonText();
}

// The server may know more now. Until it has told, the owner goes on with the list that is there.
void QuestController::onArrival(bool isOwner) {
    if (isOwner && hasData) return load();
    rebuild();
}

void QuestController::rebuild() {
    // Until the new list is there, commits throw their events away instead of counting them for
    // the wrong player.
    hasData = false;
    model.emplace();
    load();
}

void QuestController::reportGuestProgress() {
    auto& server = GameRequestController::getInstance();
    // `stored` is declared in the loop's head because the list belongs to it and must live as long
    // as the loop.
    for (const auto stored = store().getQuests(); const auto& record : stored["quests"].list()) {
        QuestItemModel quest;
        quest.deserialize(record);
        if (!quest.isSound()) continue;
        if (quest.progress.quantity > 0) server.saveQuests(quest.id, quest.progress.quantity);
        if (quest.isComplete()) server.saveQuestComplete(quest.id);
        // The claim counts even where the row has no flag yet, for the row is written after the
        // payment.
        if (quest.isCollected() || Ledger::isClaimed(claimOf(quest.id))) server.saveQuestCollect(quest.id);
    }
}

void QuestController::load() {
    // Each request has its own owner. Ending the last one keeps its late reply from being taken
    // for the new one.
    if (loading) loading->end();
    loading = make<Owner>();
    // The stamp is taken as the request goes out, so that the reply can be judged by what has
    // happened since.
    const auto onReply = [this, stamp = SyncController::getInstance().getStamp()](const Value& reply) { onRetrieveQuests(reply, stamp); };
    GameRequestController::getInstance().getQuests({loading, onReply});
}

void QuestController::onRetrieveQuests(const Value& reply, SyncController::Stamp stamp) {
    auto& queue = SyncController::getInstance();
    const auto account = Ledger::getAccount();
    const bool isSignedIn = !account.empty() && queue.getOpenAccount() == account;
    // Only a current reply for the open account may replace the rows. Any other could wipe out
    // progress that the server hasn't heard of, so it just adds new quests, and a signed-in
    // player's list is asked for again once the queue has settled.
    if (isSignedIn && queue.isCurrent(stamp, account)) {
        store().replaceQuests(reply);
    } else {
        store().addQuests(reply);
        if (isSignedIn) queue.onSettled.add({loading, [this] { load(); }});
    }
    hasData = true;
    const auto stored = store().getQuests();
    // When the table can't be read, the reply itself has to do, with the progress it brings.
    model->deserialize(stored.isNull() ? reply : stored);
    if (view) initItemViews();
    updateButtonText();
}

QuestManager& QuestController::store() {
    if (!manager) manager = make<QuestManager>(make<DatabaseManager>());
    return *manager;
}

void QuestController::stageActiveQuest(std::string_view type, int amount) {
    // Amounts add up by type: 2 and then 3 become one commit of 5, with one write and one message
    // for each quest concerned.
    if (isActive && model) currentQuestsMap[std::string(type)] += amount;
}

void QuestController::commitActiveQuests() {
    if (!isActive || !model) return;
    // Taken out before the check for data, so events staged before the list came are dropped, not
    // counted later.
    const auto staged = std::exchange(currentQuestsMap, {});
    if (!hasData) return;
    for (const auto& [type, amount] : staged) model->updateActiveQuest(type, amount, &store());
}

void QuestController::activateQuest(std::string_view id) {
    GameRequestController::getInstance().saveQuestActive(id);
    // A quest that keeps its slot comes here again whenever the slots are chosen. The table leaves
    // a flag alone that is already set.
    store().activateQuest(id);
}

bool QuestController::isPaid(std::string_view id) { return Ledger::isClaimed(claimOf(id)); }

void QuestController::collectQuest(std::string_view id, int slot) {
    const auto quest = model ? model->getQuest(slot) : nullptr;
    // The id guards against a view whose slot has gone to another quest in the meantime.
    if (!quest || quest->id != id || !quest->isComplete()) return;
    quest->progress.collected = true;
    // False when the prize was paid before. Then nothing is paid or reported again, but the row is
    // still marked and the slot still moves on.
    if (Ledger::claim(claimOf(id))) {
        Ledger::credit(prizeOf(*quest));
        // The gold rises from the view's button, so this must come before getNextQuest() destroys
        // the view.
        if (const auto& item = itemViews[size_t(slot)]) item->showPayment();
        GameRequestController::getInstance().saveQuestCollect(id);
    }
    // The row follows the prize: the other way round, a kill between the two would lose it.
    Ledger::whenSaved({this, [this, quest] { store().collectQuest(quest->id); }});
    getNextQuest(slot);
}

void QuestController::getNextQuest(int slot) {
    model->getNextActive(slot);
    if (const auto old = std::exchange(itemViews[size_t(slot)], nullptr)) old->destroy();
    if (view) showSlot(slot, 0.8);  // the prize rises first
    updateButtonText();
}

void QuestController::initItemViews() {
    destroyItemViews();
    int shown = 0;
    // The delay counts filled slots only: with slot 1 empty, slots 0 and 2 enter after 0.1 and 0.2
    // seconds.
    for (int slot = 0; slot < QuestModel::SLOTS; slot++) shown += showSlot(slot, 0.1 * (shown + 1));
}

// Needs `view`. It overwrites the slot's old item view without destroying it, so both callers do
// that first.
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
        // One window at a time: a further quest tries again every 0.2 seconds until the place is
        // free.
        delayedCall(0.2, {this, [this, quest] { completedMessage(quest); }});
        return;
    }
    winView = make<QuestWinView>(quest);
    updateButtonText();
}

void QuestController::updateButtonText() {
    if (buttonView) buttonView->refreshText();
}
