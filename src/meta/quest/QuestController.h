#pragma once
#include <array>
#include <optional>

#include "base/net/SyncController.h"
#include "meta/quest/QuestManager.h"
#include "meta/quest/QuestModel.h"

class QuestButton;
class QuestItemView;
class QuestView;
class QuestWinView;

// Runs the quests: loads their list, counts what happens on the board, pays their prizes and keeps their views up to date. The device knows
// the progress of whoever plays. An account's is on the server, too, whose list holds once it has heard all that was done here.
class QuestController : public Owner {
public:
    static QuestController& getInstance() { return single<QuestController>(); }

    // At the start and on every map: asks for the list or, once it is there, chooses the slots anew.
    void init();
    // Asks again, for another player.
    void rebuild();
    // At an account's first connect: it takes over what was done on this device.
    void reportGuestProgress();

    bool isActive = true;  // the feature switch
    bool hasData = false;  // the server has answered
    std::optional<QuestModel> model;

    // The level stages each event as it happens, by its QuestType; the board commits them when the move is over.
    void stageActiveQuest(std::string_view type, int amount);
    void commitActiveQuests();

    int amountToCollect() const { return model ? model->amountToCollect() : 0; }
    bool isTutorialComplete() const { return model && model->isTutorialComplete(); }

    // Pays the prize of the finished quest in this slot, and gives the slot to the next quest.
    void collectQuest(std::string_view id, int slot);
    // Whether this device has paid the player the quest's prize, whatever a list says.
    static bool isPaid(std::string_view id);

    // The model tells of a quest that has got a slot, and of one that is finished.
    void activateQuest(std::string_view id);
    void completedMessage(const Ref<QuestItemModel>& quest);

    Ref<QuestButton> buttonView;
    Ref<QuestView> view;
    std::array<Ref<QuestItemView>, QuestModel::SLOTS> itemViews;
    Ref<QuestWinView> winView;

    void updateButtonText();
    void initItemViews();  // in `view`
    void destroyItemViews();

private:
    void onArrival(bool isOwner);
    void load();
    void onRetrieveQuests(const Value& reply, SyncController::Stamp stamp);
    QuestManager& store();
    void getNextQuest(int slot);
    bool showSlot(int slot, double delay);  // false when it is empty

    Ref<QuestManager> manager;
    std::map<std::string, int, std::less<>> currentQuestsMap;  // staged
    Ref<Owner> loading;                                        // hears the list, and when to ask for it again; each load() has a new one
};
