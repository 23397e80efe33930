// Who plays and who doesn't, and how well.
#include <algorithm>

#include "standin/server/Subject.h"

namespace {

// The counterpart of ServerState::accounts(), which takes the made-up people who do have a
// "max_level". The two tests have to stay opposites, or count() would miss people or count them
// twice.
Value::List nonPlayers(ServiceCall& call) {
    Value::List found;
    for (const auto& person : call.server.content["people"].list()) {
        if (!person.has("max_level")) found.push_back(Value::Object{{"id", person["facebook_id"]}, {"name", person["name"]}});
    }
    return found;
}

Value count(ServiceCall& call) {
    const auto playing = call.friends().size();
    return Value::Object{{"playing", playing}, {"total", playing + nonPlayers(call).size()}};
}

// Without `picture`: the server doesn't know by which address it is reached, and the game finds a portrait by the id.
Value listInvitable(ServiceCall& call) {
    // Called only for its refusal of a guest.
    call.player();
    auto friends = nonPlayers(call);
    // Can only shorten the list: a limit of 5 leaves 3 people as they are, and a negative one
    // leaves none.
    friends.resize(std::min(friends.size(), size_t(std::max(call.data()["limit"].toInt(), 0))));
    return Value::Object{{"friends", friends}};
}

Value tellLike(ServiceCall&) { return Value::Object{{"liked", "false"}}; }

Value rank(ServiceCall& call) {
    const int level = call.parameters["object_id"].toInt();
    auto players = call.friends();
    // friends() leaves the caller out, who belongs in the ranking too.
    players.push_back(call.player());
    Value::List rows;
    for (const auto& one : players) {
        const int points = one.points(level);
        // Whoever has no points in this level isn't listed and takes up no position.
        if (points <= 0) continue;
        rows.push_back(Value::Object{{"user_id", one.id()}, {"facebook_id", one.socialId}, {"name", one.name()}, {"value", points}});
    }
    // Highest first. Equal points keep the order of the list, in which the caller is last, and
    // still get positions of their own: 900, 700 and 700 become 1, 2 and 3.
    std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["value"].toInt(); });
    for (size_t i = 0; i < rows.size(); i++) rows[i].set("position", i + 1);

    const Value match = Value::Object{{"level_id", Value::Object{{"$in", Value::List(1, level)}}}};
    return Value::Object{{"ranking", Value::Object{{"match", match}, {"level_id", level}, {"users", rows}}}};
}

const Subject friends({.services = {
                           {"Facebook/friends_count", count},
                           {"Facebook/invitable_friends", listInvitable},
                           {"Facebook/like", tellLike},
                           {"ranking/get", rank},
                       }});

}
