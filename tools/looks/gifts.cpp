/*
 * Prepares a server on which Bruno has sent Ana a gift, then starts the game signed in as Ana. The
 * order matters: the players and the gift are there before she connects and logs in, and the gift
 * controller starts last, after the invitation is hidden.
 */
#include "harness/TestServer.h"
#include "meta/social/invite/InviteController.h"
#include "meta/store/gift/StoreGiftController.h"
#include "runtime/display/Stage.h"
#include "runtime/services/SocialNetwork.h"
#include "tools/looks/Exhibit.h"
#include "tools/looks/Start.h"

static const Exhibit gifts(
    "gifts", "a Christmas gift from a friend, signed in; whoever collects it is asked to send one",
    [](const std::string&) {
        // Static, because the game goes on running after this function has returned.
        static TestServer server;
        for (const auto* const name : {"Ana", "Bruno"}) server.seed(name, {.level = 5, .gold = 1000});
        server.addMadeUpPeople();
        server.call("Bruno", "Store/save_gift", Value::Object{{"userId", Person{"Ana"}.id()}, {"packageId", "CRPKEN_3"}});
        server.connect("Ana");
        SocialNetwork::client->login("user_friends", {});
        startGame(5);
        InviteController::getInstance().hide();
        StoreGiftController::getInstance().init();
        return Stage::get().area;
    },
    4);
