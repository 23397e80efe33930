/*
 * Keeps the server's three lists and searches them as one. Lookups work on a joined copy, so what
 * they return stays valid when the lists are replaced.
 */
#include "meta/mode/versus/VersusModel.h"

#include <algorithm>

void VersusModel::deserialize(const Value& lists) {
    destroy();
    if (!lists["pending"].isList() || !lists["waiting"].isList() || !lists["complete"].isList()) return;
    // Each record of the list becomes a VersusItemModel through its constructor.
    const auto read = [&](const char* name) { return Challenges(lists[name].list().begin(), lists[name].list().end()); };
    vPending = read("pending");
    vWaiting = read("waiting");
    vComplete = read("complete");
    count = int(vPending.size() + vWaiting.size() + vComplete.size());
}

VersusModel::Challenges VersusModel::getAll() const {
    Challenges all;
    // The order matters to the inbox, which puts a title wherever a new group begins.
    for (const auto* const list : {&vPending, &vWaiting, &vComplete}) all.insert(all.end(), list->begin(), list->end());
    return all;
}

std::optional<VersusItemModel> VersusModel::getChallenge(std::string_view id) const {
    const auto all = getAll();
    const auto found = std::ranges::find(all, id, &VersusItemModel::id);
    return found == all.end() ? std::nullopt : std::optional(*found);
}

bool VersusModel::hasActiveChallenge(std::string_view facebookId) const {
    return std::ranges::count(getAll(), facebookId, &VersusItemModel::friendFacebookId) > 0;
}

void VersusModel::completeChallenge(const Value& record) {
    // `decided` refers into vComplete, so erasing from vPending below doesn't disturb it. A
    // challenge that isn't pending is simply added.
    const auto& decided = vComplete.emplace_back(record);
    const auto pending = std::ranges::find(vPending, decided.id, &VersusItemModel::id);
    if (pending != vPending.end()) vPending.erase(pending);
}
