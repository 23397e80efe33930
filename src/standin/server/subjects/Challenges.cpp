// Friend challenges. The challenger has played when one is made, and the opponent's score decides it; a tie goes to the challenger.
#include <algorithm>

#include "standin/server/Subject.h"

namespace {

// Challenges that are still open don't count towards it.
constexpr int MOST_DECIDED = 20;  // that a player is told of, the latest first

// With `is_last`: nothing has come after it between these two.
constexpr auto OF_PLAYER = R"(
    SELECT *, NOT EXISTS (SELECT 1 FROM challenges AS later WHERE later.id > challenges.id
                          AND later.challenger IN (challenges.challenger, challenges.opponent)
                          AND later.opponent IN (challenges.challenger, challenges.opponent)) AS is_last
    FROM challenges WHERE :account IN (challenger, opponent))";

// Searches only the caller's own challenges, so one between two others is not found, just like one
// that doesn't exist. The condition on the id is added to the end of OF_PLAYER, which therefore
// has to end in its WHERE.
Value find(ServiceCall& call, const Value& id) {
    const auto row =
        call.server.first(std::string(OF_PLAYER) + " AND id = :id", {{":account", call.player().socialId}, {":id", id.toInt()}});
    if (row.isNull()) throw Refusal("no such challenge", Refusal::NOT_FOUND);
    return row;
}

// As the caller sees it.
Value describe(ServiceCall& call, const Value& row) {
    const bool isChallenger = row["challenger"].toText() == call.player().socialId;
    // The test is for null because 0 is a score like any other: create() leaves the column empty,
    // and answer() fills it.
    const bool isDecided = !row["opponent_score"].isNull();
    const int first = row["challenger_score"].toInt();
    const int second = row["opponent_score"].toInt();
    // With 500 to 500 the comparison is true, so the challenger reads a win and the opponent a
    // loss. With 300 to 500 it is false, and it is the other way round.
    const char* const outcome = (first >= second) == isChallenger ? "complete_win" : "complete_lose";
    const auto other = call.friendOf(row[isChallenger ? "opponent" : "challenger"]);
    Value::Object record{
        {"id", row["id"].toText()},
        {"friendId", other.id()},
        {"friendName", other.name()},
        {"friendFacebook", other.socialId},
        {"userScore", isChallenger ? first : second},
        {"friendScore", isChallenger ? second : first},
        {"level_id", row["level"]},
        {"type", isDecided      ? outcome
                 : isChallenger ? "waiting"
                                : "challenge"},
        {"canRematch", isDecided && row["is_last"].toBool() ? "yes" : "no"},
    };
    // Left out altogether when the challenge follows no other.
    if (!row["previous"].isNull()) record["lastChallenge"] = Value::Object{{"id", row["previous"].toText()}};
    return record;
}

Value listChallenges(ServiceCall& call) {
    Value::List pending, waiting, complete;
    for (const auto& row :
         call.server.run(std::string(OF_PLAYER) + " ORDER BY changed DESC, id DESC", {{":account", call.player().socialId}})) {
        const bool isDecided = !row["opponent_score"].isNull();
        // The rows come with the latest change first, so the first 20 decided ones are the ones to
        // keep. The loop goes on after them, because older rows may still be open.
        if (isDecided && complete.size() == MOST_DECIDED) continue;
        const auto record = describe(call, row);
        (isDecided ? complete : record["type"].toText() == "waiting" ? waiting : pending).push_back(record);
    }
    return Value::Object{{"data", Value::Object{{"pending", pending}, {"waiting", waiting}, {"complete", complete}}}};
}

// Keeps negative scores out of the table.
int scoreOf(const Value& data) { return std::max(data["score"].toInt(), 0); }

Value create(ServiceCall& call) {
    const auto data = call.data();
    // Refuses the caller's own id and strangers, so a challenge is between two different accounts.
    const auto opponent = call.friendOf(data["friend"]);
    if (data["level_id"].toInt() < 1) throw Refusal("no such level");
    // The opponent's score isn't among the columns and stays NULL, which marks the challenge as
    // open. An earlier challenge goes through find(), so it must be one of the caller's, or
    // nothing is made.
    const auto made = call.server.first(
        "INSERT INTO challenges (level, challenger, opponent, challenger_score, previous, changed) "
        "VALUES (:level, :challenger, :opponent, :score, :previous, :now) RETURNING id",
        {{":level", data["level_id"].toInt()},
         {":challenger", call.player().socialId},
         {":opponent", opponent.socialId},
         {":score", scoreOf(data)},
         {":previous", data.has("challenge_id") ? find(call, data["challenge_id"])["id"] : Value()},
         {":now", call.server.now.milliseconds}});
    // Read back through find() because describe() needs `is_last`, which only OF_PLAYER works out.
    return Value::Object{{"challenge", describe(call, find(call, made["id"]))}};
}

// The opponent's first score counts.
Value answer(ServiceCall& call) {
    const auto data = call.data();
    const auto row = find(call, data["challenge_id"]);
    if (row["opponent"].toText() != call.player().socialId) throw Refusal("it is the friend's turn");
    // The test for NULL makes a second answer change nothing, neither the score nor the place in
    // the list; its reply shows the challenge as it was decided.
    call.server.run("UPDATE challenges SET opponent_score = :score, changed = :now WHERE id = :id AND opponent_score IS NULL",
                    {{":score", scoreOf(data)}, {":now", call.server.now.milliseconds}, {":id", row["id"]}});
    // The row from above is older than the update, so it is fetched again.
    return Value::Object{{"challenge", describe(call, find(call, row["id"]))}};
}

// Its constructor puts its address into Subject::all(), so it has to live as long as the program.
// ServerState makes the table from there when it opens the database.
const Subject challenges({
    .tables = {"CREATE TABLE IF NOT EXISTS challenges (id INTEGER PRIMARY KEY, level INTEGER, challenger TEXT, opponent TEXT, "
               "challenger_score INTEGER, opponent_score INTEGER, previous INTEGER, changed REAL)"},
    .services = {{"Versus/challenges", listChallenges}, {"Versus/create_challenge", create}, {"Versus/save_challenge", answer}},
});

}
