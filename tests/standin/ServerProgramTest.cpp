/*
 * Runs the server program as a real process and plays against it over HTTP from forked players.
 * Program starts it and learns its address from its output, ask turns a request into a blocking
 * call, and playAtOnce turns the failures inside each player's process into an exit status that
 * the parent can count. One test loads the server with many players, the other keeps killing and
 * restarting it on the same folder and port while players write.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/device/Settings.h"
#include "harness/Folder.h"
#include "runtime/core/Text.h"
#include "runtime/net/Http.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "standin/Person.h"

namespace {

// tools/server in a process of its own, which is killed at the end.
class Program {
public:
    // Blocks until the program has written a space or closed its output; what came before that is
    // the address. A program that ends without writing leaves the address empty. Port "0" lets the
    // system pick a free one.
    Program(const std::filesystem::path& folder, const std::string& port) {
        const auto program = Settings::programFolder().parent_path() / "server";
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        if ((process = fork()) == 0) {
            // This setting outlasts execl, so the server dies with the test even if the test
            // crashes before the destructor.
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(ends[1], STDOUT_FILENO);
            execl(program.c_str(), "server", "--port", port.c_str(), "--data", folder.c_str(), nullptr);
            _exit(1);
        }
        // While the parent held this end open, read would never see the end of the output, and a
        // server that failed to start would hang the test.
        close(ends[1]);
        for (char letter; read(ends[0], &letter, 1) == 1 && letter != ' ';) address += letter;
        // Stays open as long as the server runs, since writing to a pipe without a reader raises
        // SIGPIPE.
        output = ends[0];
    }
    ~Program() {
        kill(process, SIGKILL);
        // Returns once the process is gone, so a successor can take over its port and folder.
        waitpid(process, nullptr, 0);
        close(output);
    }
    // "host:8080" gives "8080". For an empty address, npos + 1 wraps to 0 and the result is empty.
    std::string port() const { return address.substr(address.rfind(':') + 1); }

    std::string address;

private:
    pid_t process;
    int output;
};

// One game's client of the network. Waits in real time; run time hardly passes, so no request gives up on a busy machine.
Http::Reply ask(Http::Request request) {
    std::optional<Http::Reply> heard;
    request.timeout = 1e9;
    Http::send(request, {make<Owner>(), [&](const Http::Reply& reply) { heard = reply; }});
    // The callback writes to a local by reference, so the function may not return before the reply
    // has come.
    while (!heard) {
        usleep(1000);
        Steps::advance(1.0 / 60);
    }
    return *heard;
}

Http::Reply call(const std::string& address, const char* service, const Value& data, const std::string& key = "") {
    const auto form = Http::withQuery("", Value::Object{{"target_uri", service}, {"data", data}}).substr(1);
    return ask({address + "/gateway", {form.begin(), form.end()}, {"Idempotency-Key: " + key}});
}

// The number serves as the Idempotency-Key: repeating a write takes the same number, a new write
// takes a new one.
Http::Reply earnOne(const std::string& address, int number) {
    return call(address, "object.save", Json::read(R"({"user": {"coins": 1}})"), std::to_string(number));
}

Value userAt(const std::string& address) { return Json::read(call(address, "object.find", "user").body)["user"].at(0); }

// Each in a process of their own, all at once, while `meanwhile` runs. Gives how many have failed.
int playAtOnce(int players, const std::function<void(const Person&)>& play, const std::function<void()>& meanwhile) {
    setenv("no_proxy", "*", 1);
    std::vector<pid_t> games;
    for (int i = 0; i < players; i++) {
        games.push_back(fork());
        if (games.back() != 0) continue;
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        play({Text::join("Player ", i)});
        // _exit does not flush stdio, so the player's failure messages could be lost without this.
        std::fflush(stdout);
        _exit(testing::Test::HasFailure());
    }
    meanwhile();
    // Waits for the players one by one. One that crashed has a status other than 0 too, and counts
    // as failed.
    return int(std::ranges::count_if(games, [](pid_t game) {
        int status = 0;
        waitpid(game, &status, 0);
        return status != 0;
    }));
}

}

TEST(ServerProgram, ServesTwentyPlayersAtOnce) {
    const StorageFolder folder;
    const Program server(folder.path, "0");
    const auto play = [&](const Person& person) {
        EXPECT_EQ(call(server.address, "object.find", "user").status, 401);
        ASSERT_EQ(call(server.address, "login.in", person.token()).error, "");
        // All players use the keys 0 to 9, yet each must end with 10 coins, so a key may only
        // count within its own player.
        for (int i = 0; i < 10; i++) EXPECT_EQ(earnOne(server.address, i).error, "");
        const Value::List stages(400, Value::Object{{"stage", "1"}, {"stars", 3}});
        EXPECT_EQ(call(server.address, "Object.sync", Value::Object{{"max_level", 401}, {"stages", stages}}).error, "");
        // A body of 3 MiB must be refused, and the requests after it must still be served.
        EXPECT_NE(ask({server.address + "/gateway", Value::Bytes(3 << 20)}).error, "");
        EXPECT_TRUE(ask({Text::join(server.address, "/", person.id(), "/picture")}).body.starts_with("\x89PNG"));
        const auto user = userAt(server.address);
        EXPECT_EQ(std::tuple(user["name"], user["coins"], user["max_level"]), std::tuple(person.name, 10, 401));
    };
    EXPECT_EQ(playAtOnce(20, play, [] {}), 0);
    EXPECT_EQ(Program(folder.path, server.port()).address, "") << "the port is taken";
}

// The players send each write until it is answered, in the session that they have opened before the kills.
TEST(ServerProgram, KeepsWhatItHasAnsweredWheneverItIsKilled) {
    constexpr int WRITES = 150;
    const StorageFolder folder;
    std::optional<Program> server(std::in_place, folder.path, "0");
    const auto address = server->address, port = server->port();
    // Sends again after an error without an HTTP status of 400 or more, as when the connection
    // breaks. A refusal by the server ends the loop and fails the check.
    const auto untilAnswered = [](const std::function<Http::Reply()>& send) {
        auto reply = send();
        while (!reply.error.empty() && reply.status < 400) {
            usleep(10'000);  // the new server needs the processor, too
            reply = send();
        }
        EXPECT_EQ(reply.error, "");
        return reply;
    };
    const auto play = [&](const Person& person) {
        untilAnswered([&] { return call(address, "login.in", person.token()); });
        for (int i = 0; i < WRITES; i++) untilAnswered([&] { return earnOne(address, i); });
        const auto found = untilAnswered([&] { return call(address, "object.find", "user"); });
        // Exactly 150: fewer would mean that an answered write was lost, more that a write
        // repeated after a kill was counted twice.
        EXPECT_EQ(Json::read(found.body)["user"].at(0)["coins"], WRITES);
    };
    const auto killNowAndThen = [&] {
        // Eight lives, from 20 to 97 milliseconds, so that the kills fall at different moments of
        // the work.
        for (useconds_t life = 20'000; life < 100'000; life += 11'000) {
            usleep(life);
            // emplace destroys the old Program, which kills it and waits for it, before it starts
            // the new one.
            server.emplace(folder.path, port);
        }
    };
    EXPECT_EQ(playAtOnce(3, play, killNowAndThen), 0);
}
