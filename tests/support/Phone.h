#pragma once
#include "engine/storage/States.h"
#include "harness/TestServer.h"
#include "tests/support/Guest.h"

// The phone of somebody who has got to that level. A guest's has a server, too.
struct Phone {
    enum Owner { offline, guest, signedIn };

    Phone(int level, Owner owner) : data(level) {
        if (owner == signedIn) {
            server.seed("Ana", {.level = level, .gold = 1500});
            server.addMadeUpPeople();
            data.play([] { States::setData(States::USER_DATA_ACCESS_TOKEN, Person{"Ana"}.token()); });
        }
        if (owner != offline) server.connect();
    }

    const Guest data;
    TestServer server;
};
