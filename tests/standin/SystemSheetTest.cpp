/*
 * Opens system sheets over the game and answers them by hand, through their buttons or the back
 * key. The first test follows a login sheet from the press that opens it to its effect on the game
 * below, the second opens a whole queue of sheets in each supported language and checks their
 * texts. Both set SystemSheet::answer to byHand first, so a sheet stays until the test answers it.
 */
#include "base/config/RankingGlobal.h"
#include "base/language/LanguageData.h"
#include "harness/TestServer.h"
#include "meta/ui/MobileUserInterfaceView.h"
#include "meta/ui/UserInterfaceController.h"
#include "runtime/vector/Clip.h"
#include "runtime/vector/ClipText.h"
#include "standin/SystemSheet.h"
#include "tests/support/Road.h"

namespace {

// Needs an open sheet, as the result of find is dereferenced unchecked.
Clip& sheet() { return dynamic_cast<Clip&>(*SystemSheet::current()->find("sheet")); }

}

TEST(SystemSheet, CoversTheGameUntilThePlayerHasAnswered) {
    const Guest guest(7);
    TestServer server;
    server.connect("Bia");
    SystemSheet::answer = SystemSheet::byHand;
    guest.play([&] {
        road::open("7");
        // Agreeing comes last because the login is remembered, and the two refusals need a player
        // who is not signed in.
        const std::pair<std::function<void()>, bool> answers[] = {
            {[] { tap(sheet().child("$cancel")); }, false},
            {[] { Device::onBackKey.call(); }, false},
            {[] { tap(sheet().child("$ok")); }, true},
        };
        for (const auto& [answer, isSignedIn] : answers) {
            Steps::advance(1);
            press("facebookConnect");
            Steps::advance(1);
            ASSERT_TRUE(SystemSheet::current());
            EXPECT_EQ(sheet().text("$detail.$text").text(), "Bia");
            // Aimed at the level's window under the sheet. After a refusal that window must still
            // be there.
            press("$close");
            // Coming back to the window must not wake the game while the sheet still waits for its
            // answer.
            Device::onActivate.call();  // the window was minimised meanwhile
            EXPECT_TRUE(Steps::inBackground);
            answer();
            Steps::advance(3);
            EXPECT_FALSE(SystemSheet::current() || Steps::inBackground || Steps::paused);
            EXPECT_EQ(RankingGlobal::hasFacebookData, isSignedIn);
            EXPECT_EQ(road::levels().detail != nullptr, !isSignedIn) << "neither a tap nor the back key has reached the level's window";
            EXPECT_EQ(UserInterfaceController::getInstance().view->sprite->y < 0, !isSignedIn) << "that window still hides the top bar";
        }
    });
    guest.play([] { EXPECT_TRUE(RankingGlobal::hasFacebookData) << "the login is remembered: no sheet is in the way"; });
}

TEST(SystemSheet, ComesOneAtATimeWithRoomForEveryLanguage) {
    Files::package = "build/package";
    Stage::get().area = {0, 0, 1080, 1920};
    SystemSheet::answer = SystemSheet::byHand;
    const char* const kinds[] = {"sign_in", "permission", "pay", "request", "share", "email", "page"};
    for (const auto language : LanguageData::SUPPORTED_LANGUAGES) {
        SystemSheet::language = [=] { return std::string(language); };
        int agreed = 0;
        // All seven are opened before one is answered. The loop below then expects them in this
        // same order, each shown after the one before it was agreed to.
        for (const auto* kind : kinds) SystemSheet::open(kind, "<b>Ana", {make<Owner>(), [&](bool isAgreed) { agreed += isAgreed; }});
        for (const auto* kind : kinds) {
            Steps::advance(0.7);
            ASSERT_EQ(SystemSheet::current()->kind, kind);
            for (const char* name : {"$title", "$text", "$note", "$ok.$text", "$cancel.$text"}) {
                const auto& text = sheet().text(name);
                EXPECT_TRUE(!text.text().empty() && !text.isShrunk() && text.hasAllLetters()) << language << " " << kind << " " << name;
            }
            tap(sheet().child("$ok"));
        }
        EXPECT_EQ(agreed, int(std::size(kinds)));
    }
}
