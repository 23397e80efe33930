/*
 * Opens the versus, season and chest modes in two ways. A NamedMode pairs a step that fills the
 * test server with one that brings up the entry on the map, as a signed-in player would meet it.
 * The windows for withWindows() need no server: each loads its movie and is then built from
 * made-up data. Entries added through an Usher come back with every later map.
 */
#include "harness/Events.h"

#include "base/config/Movies.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/ScreenEvent.h"
#include "engine/resource/Resource.h"
#include "engine/screen/Screen.h"
#include "harness/Finger.h"
#include "harness/TestServer.h"
#include "meta/map/MapController.h"
#include "meta/map/MobileMapScreen.h"
#include "meta/mode/chest/ChestEventController.h"
#include "meta/mode/chest/ChestEventView.h"
#include "meta/mode/live/EventController.h"
#include "meta/mode/season/ChrismasEventRewardView.h"
#include "meta/mode/season/ChristmasEventButton.h"
#include "meta/mode/season/ChristmasEventController.h"
#include "meta/mode/season/ChristmasEventView.h"
#include "meta/mode/versus/VersusButton.h"
#include "meta/mode/versus/VersusController.h"
#include "meta/mode/versus/VersusInboxController.h"
#include "meta/mode/versus/VersusInboxView.h"
#include "meta/mode/versus/VersusResultView.h"
#include "meta/mode/versus/VersusSelectController.h"
#include "meta/mode/versus/VersusSelectView.h"
#include "meta/mode/versus/VersusView.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/services/SocialNetwork.h"
#include "runtime/time/Calls.h"
#include "runtime/time/LocalTime.h"
#include "runtime/time/Steps.h"

namespace {

// Puts buttons on this map, and on each one that follows.
class Usher : public Owner {
public:
    explicit Usher(void (*addButton)(Container& map)) : addButton(addButton) {}
    // The map that is already up gets its button at once, as its transition event may be long
    // past; later maps are caught by the listener.
    void build() {
        EventBroadcaster::addEventListener(ScreenEvent::TRANSITION_IN_COMPLETE, this, &Usher::onScreen);
        onMap();
    }

private:
    void onScreen(const ScreenEvent& event) {
        // Every screen that ends its transition sends this event, so the id must be checked.
        if (event.id == Screen::MAP) delayedCall(0, {this, &Usher::onMap});
    }
    void onMap() {
        if (const auto* const screen = MapController::getInstance().screen) addButton(*screen->content);
    }

    void (*const addButton)(Container& map);
};

// The modes as a player finds them, who is signed in and has begun to play them.

void signIn(TestServer& server, int level) {
    // The account gets its level and gold before the login, so the client signs in to a player who
    // already has them.
    server.seed(Person::DEFAULT_NAME, {.level = level, .gold = 1500});
    server.addMadeUpPeople();
    SocialNetwork::client->login("user_friends", {});
}

Value data(Value::Object content) { return Value::Object{{"data", std::move(content)}}; }

void prepareVersus(TestServer& server) {
    // Spanish stays as it is, in any regional form such as "es-MX". Any other first language, or
    // an empty list, becomes Portuguese.
    if (Device::languages.empty() || !Device::languages.front().starts_with("es")) Device::languages = {"pt"};
    signIn(server, 31);
    const std::string self = Person::DEFAULT_NAME;
    // Seeds only the other person, whichever side he is on: the player was seeded by signIn() and
    // keeps that gold. The seeding comes before the order, which needs the id of the account. The
    // result is the id of the new challenge.
    const auto challenge = [&](const std::string& from, const std::string& to, int score) {
        server.seed(from == self ? to : from, {.level = 31});
        const auto order = data({{"level_id", 33}, {"friend", server.account(to).id()}, {"score", score}});
        return server.call(from, "Versus/create_challenge", order)["challenge"]["id"];
    };
    // Leaves one challenge of each kind: Lia's waits for the player, Otto has yet to answer, Paula
    // has beaten the player by 11500 to 8000, and Rui has lost by 6000 to 12250.
    challenge("Lia", self, 7500);
    challenge(self, "Otto", 9250);
    server.call("Paula", "Versus/save_challenge", data({{"challenge_id", challenge(self, "Paula", 8000)}, {"score", 11500}}));
    server.call("Rui", "Versus/save_challenge", data({{"challenge_id", challenge(self, "Rui", 12250)}, {"score", 6000}}));
}

void prepareSeason(TestServer& server) {
    // The date comes first, so that the sign-in and the saved wins fall within the season.
    Events::goToSeason();
    signIn(server, 62);
    for (int level = 1; level <= 6; level++)
        server.call(Person::DEFAULT_NAME, "Event/save_level", data({{"level_id", level}, {"event", "valentines"}, {"wins", 1}}));
}

// Those that open by themselves after the start.
void closeWindows() {
    // Ends when two seconds pass without a popup, or after five of them. Each has a second to
    // finish opening before the back key, and a second to go afterwards.
    for (int tries = 0; tries < 5 && wait(Popup::isAnyOpen, 2); tries++) {
        Steps::advance(1);
        Device::onBackKey.call();
        Steps::advance(1);
    }
}

// Their windows, without a server.

NamedWindow window(const char* name, std::string_view movie, std::string_view file, const std::function<Ref<Owner>()>& open) {
    // The function copies the views `movie` and `file`, not their text. It runs long after this
    // call, so the text must outlive it, as literals and constants do. The same holds for `type`
    // in result().
    return {name, [=] {
                Movies::load(movie, file, {});
                Steps::advance(0.1);
                return open();
            }};
}

NamedWindow versus(const char* name, const std::function<Ref<Owner>()>& open) {
    return window(name, Resource::VERSUS, Resource::VERSUS, open);
}

// Only "complete_win" gives the friend the lower score, 9750 against 12250. Every other type gets
// 118500, which is also a digit longer.
Value::Object challengeOf(std::string_view type, std::string_view name) {
    return {{"type", type},
            {"friendName", name},
            {"userScore", 12250},
            {"friendScore", type == "complete_win" ? 9750 : 118500},
            {"canRematch", "yes"}};
}

NamedWindow result(const char* name, std::string_view type) {
    return versus(name, [=] { return make<VersusResultView>(VersusItemModel(challengeOf(type, "Bruno"))); });
}

Ref<Owner> openInbox() {
    // The names try the layout and the text: a very long one, one with markup characters, one with
    // an accent. The list of waiting challenges stays empty.
    VersusController::getInstance().model.deserialize(Value::Object{
        {"pending", Value::List{challengeOf("challenge", "Maximiliane von Hohenberg-Schwarzenau")}},
        {"waiting", Value::List{}},
        {"complete", Value::List{challengeOf("complete_win", "<b>Otto & Co"), challengeOf("complete_lose", "Élodie Marchand")}},
    });
    auto& inbox = VersusInboxController::getInstance();
    inbox.mountInbox();
    return inbox.view = make<VersusInboxView>(inbox.model);
}

// The name serves as the id too, so the names must differ from each other.
Ref<Owner> openPicker() {
    VersusSelectModel friends;
    for (const auto* const name : {"Bruno Lima", "Maximiliane von Hohenberg", "Jun", "Élodie Marchand", "Femi Okoro"}) {
        const auto& one = friends.vEntries.emplace_back(make<FriendModel>());
        one->name = name;
        one->facebookId = name;
        one->pic = "none";
    }
    return VersusSelectController::getInstance().view = make<VersusSelectView>(friends);
}

NamedWindow season(const char* name, const std::function<Ref<Owner>()>& open) {
    return window(name, Resource::CHRISTMAS_CHALLENGE, Resource::CHALLENGE_CHRISTMAS, open);
}

Ref<Owner> openSeasonWindow() {
    Events::goToSeason();
    auto& event = ChristmasEventController::getInstance();
    // emplace() drops any model from an earlier opening, so the window starts from level 13 alone,
    // however often it is opened.
    event.model.emplace().addLevel(13).updateRecord(false);
    return event.view = make<ChristmasEventView>();
}

NamedWindow chest(const char* name, int number, bool isOpened) {
    // The entry is made inside the function, so each opening has a fresh one and nothing is built
    // while the list is put together.
    return window(name, Resource::CHEST, Resource::CHEST, [=] {
        const auto entry = make<EventEntryModel>();
        entry->deserialize(Value::Object{{"timeLeft", 100'000}});
        return make<ChestEventView>(entry, number, isOpened);
    });
}

}

void Events::openVersus() {
    // The data is asked for before the Usher exists, because the Usher adds its button to the
    // current map straight away.
    VersusController::getInstance().loadData();
    make<Usher>(&VersusButton::offer);
}

void Events::openSeason() {
    ChristmasEventController::getInstance().init();
    make<Usher>([](Container& map) { make<ChristmasEventButton>(map); });
}

void Events::openChests() {
    ChestEventController::isSwitchedOn = true;
    EventController::getInstance().init();
    // The chest controller starts when the event list holds a chest, or after two seconds at the
    // latest. There is no Usher here, as show() brings up the mode directly.
    wait([] { return EventController::getInstance().getEventByType("chest") != nullptr; }, 2);
    ChestEventController::getInstance().init();
    ChestEventController::getInstance().show();
}

// The list runs from the top down, so the first match belongs to the topmost window. The button
// must lie directly in the window's clip, since only the parent's name is compared: a `$close` in
// any other window is passed over.
DisplayObject* Events::findWayOut() {
    for (auto* const button : allLiveButtons()) {
        const auto& window = button->parent()->name;
        const bool isOwn = window.starts_with("mcVersus") || window.starts_with("mcChallengeChristmas") || window == "mcChest";
        if (isOwn && (button->name == "$close" || button->name == "$button")) return button;
    }
    return nullptr;
}

void Events::goToSeason() { Steps::setDate(LocalTime{2017, 1, 10}.date()); }

NamedMode Events::versusMode() {
    const auto open = [] {
        openVersus();
        // Windows must be gone before the press, which is a touch on the middle of the button: a
        // window lying over it would take that touch.
        closeWindows();
        press("mcVersusButton");
    };
    return {"versus", 31, open, prepareVersus};
}

NamedMode Events::seasonMode() {
    const auto open = [] {
        closeWindows();
        openSeason();
        press("mcChristmasButton");
    };
    // The level is the one that prepareSeason() gives the player; the other two modes keep the
    // same agreement with their preparation.
    return {"season", 62, open, prepareSeason};
}

NamedMode Events::chestMode() {
    const auto open = [] {
        closeWindows();
        openChests();
    };
    return {"chest", 50, open, [](TestServer& server) { signIn(server, 50); }};
}

// Only appends to the list. No movie is loaded and no window built until an entry's own function
// is called.
std::vector<NamedWindow> Events::withWindows(std::vector<NamedWindow> others) {
    const NamedWindow own[] = {
        versus("versus-intro", [] { return make<VersusView>(); }),
        versus("versus-inbox", openInbox),
        versus("versus-opponents", openPicker),
        result("versus-won", "complete_win"),
        result("versus-lost", "complete_lose"),
        result("versus-sent", "waiting"),
        season("season", openSeasonWindow),
        season("season-prize", [] { return make<ChrismasEventRewardView>(); }),
        chest("chest", 2, false),
        chest("chest-opened", 3, true),
    };
    others.insert(others.end(), std::begin(own), std::end(own));
    return others;
}
