/*
 * Lets small listeners append words to one shared string and compares that string, so that who was
 * called, with what and in which order are checked together. The first tests register methods with
 * EventBroadcaster and send events through broadcast(), which empties the string first. The last
 * one drives LoopManager frame by frame in the same way. Code that reaches the string by another
 * route must clear it itself, or words of earlier calls stay in it.
 */
#include <gtest/gtest.h>

#include "engine/LoopManager.h"
#include "engine/event/EventBroadcaster.h"
#include "engine/event/LoopManagerEvent.h"
#include "engine/event/ScreenEvent.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"

namespace {

constexpr auto LOCK = ScreenEvent::LOCK, UNLOCK = ScreenEvent::UNLOCK;

std::string heard;

struct Listener : Owner {
    std::string name;
    Ref<Listener> other;
    explicit Listener(std::string name) : name(std::move(name)) {}

    void onScreen(const ScreenEvent& event) { heard += Text::join(name, ":", event.id, " "); }
    void onBound(const ScreenEvent&, const std::string& first, int second) { heard += Text::join(name, first, second, " "); }
    void onAny() { heard += name + " "; }
    void onOther(const LoopManagerEvent&) { heard += "wrong "; }
    void refuses() { throw std::invalid_argument(name); }
    void fails() { throw std::runtime_error(name); }
    // Takes two registrations away in the middle of a broadcast, its own among them; other has to
    // be set before the event is sent.
    void removesOther() {
        onAny();
        EventBroadcaster::removeEventListener(LOCK, other.get(), &Listener::onAny);
        EventBroadcaster::removeEventListener(LOCK, this, &Listener::removesOther);
    }
    // The inner broadcast ends before this listener writes its name, so what UNLOCK sets off
    // stands before it.
    void answers() {
        EventBroadcaster::broadcastEvent(ScreenEvent(UNLOCK, "inner"));
        onAny();
    }
    void update() {
        onAny();
        if (name == "once") LoopManager::getInstance().remove(this);
    }
};

std::string broadcast(const Event& event) {
    heard.clear();
    EventBroadcaster::broadcastEvent(event);
    return heard;
}

}

TEST(EventBus, EachMethodListensOnceWithItsLastArguments) {
    const auto a = make<Listener>("a"), b = make<Listener>("b");
    EXPECT_EQ(broadcast(ScreenEvent(LOCK)), "") << "nobody listens yet";
    EXPECT_FALSE(EventBroadcaster::removeEventListener(LOCK, a.get(), &Listener::onAny));

    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onBound, "first", 1);
    EventBroadcaster::addEventListener(LOCK, b.get(), &Listener::onScreen);
    // Registering the same method again replaces its arguments but keeps its place: "asecond2"
    // still comes before "b:map".
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onBound, "second", 2);
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onAny);
    EXPECT_EQ(broadcast(ScreenEvent(LOCK, "map")), "asecond2 b:map a ");
    EXPECT_EQ(broadcast(ScreenEvent(UNLOCK)), "");

    EXPECT_TRUE(EventBroadcaster::isRegistered(LOCK, a.get(), &Listener::onBound));
    EXPECT_TRUE(EventBroadcaster::removeEventListener(LOCK, a.get(), &Listener::onBound));
    EXPECT_FALSE(EventBroadcaster::removeEventListener(LOCK, a.get(), &Listener::onBound));
    b->end();
    // Ending b took its registration off, and a's onBound was removed by hand, so only onAny is
    // left.
    EXPECT_EQ(broadcast(ScreenEvent(LOCK)), "a ");
}

TEST(EventBus, AnEventOfAnotherClassPassesBy) {
    const auto a = make<Listener>("a");
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onOther);
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onScreen);
    EXPECT_EQ(broadcast(ScreenEvent(LOCK)), "a: ");
}

TEST(EventBus, ARefusedArgumentStopsNobodyElse) {
    const auto a = make<Listener>("a");
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::refuses);
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::onAny);
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::fails);
    EXPECT_THROW(broadcast(ScreenEvent(LOCK)), std::runtime_error);
    // Reads the string itself because broadcast() threw before it could return; the
    // invalid_argument of refuses() was swallowed, the runtime_error of fails() came through.
    EXPECT_EQ(heard, "a ");
}

TEST(EventBus, ListenersComeAndGoWhileItCalls) {
    const auto a = make<Listener>("a"), b = make<Listener>("b"), c = make<Listener>("c");
    a->other = b;
    EventBroadcaster::addEventListener(LOCK, a.get(), &Listener::removesOther);
    EventBroadcaster::addEventListener(LOCK, b.get(), &Listener::onAny);
    EventBroadcaster::addEventListener(LOCK, c.get(), &Listener::answers);
    EventBroadcaster::addEventListener(UNLOCK, b.get(), &Listener::onScreen);
    // b is still registered for LOCK when the event starts but is gone before its turn; its UNLOCK
    // registration is untouched and answers the inner event.
    EXPECT_EQ(broadcast(ScreenEvent(LOCK)), "a b:inner c ");
    EXPECT_EQ(broadcast(ScreenEvent(LOCK)), "b:inner c ");
}

TEST(FrameLoop, UpdatesEachMemberOnceAFrame) {
    auto& loop = LoopManager::getInstance();
    const auto frame = [] {
        heard.clear();
        Steps::frame(Steps::STEP);
        return heard;
    };
    const auto once = make<Listener>("once"), a = make<Listener>("a"), b = make<Listener>("b");
    EventBroadcaster::addEventListener(LoopManagerEvent::START, a.get(), &Listener::onAny);
    heard.clear();
    loop.start();
    // A second start of a running loop sends no second START.
    loop.start();
    EXPECT_EQ(heard, "a ");
    loop.add(once.get());
    loop.add(a.get());
    loop.add(a.get());
    loop.add(b.get(), "others");
    EXPECT_EQ(frame(), "once a b ") << "whoever leaves in its own update costs the next one nothing";
    EXPECT_EQ(frame(), "a b ");
    loop.pause("others");
    EXPECT_EQ(frame(), "a ");
    loop.stop();
    EXPECT_EQ(frame(), "");
    loop.resume("others");
    // Changes made while the loop stands still count from the next start: b is back and a is gone.
    loop.remove(a.get());
    loop.start();
    EXPECT_EQ(frame(), "b ");
}
