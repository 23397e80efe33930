/*
 * Keeps a TestServer in a forked child and talks to it over a pair of sockets, with one Amf
 * message to a packet. ask() sends a request with an id and the game's date; the child sets its
 * clock to that date, answers, and sends the id back with the reply. The child ends when the line
 * is closed.
 */
#include "tests/support/ServerProcess.h"

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Amf.h"

namespace {

void tell(int line, const Value& message) {
    const auto bytes = Amf::write(message);
    // Without MSG_NOSIGNAL a closed line would end the process by SIGPIPE before the error could
    // be thrown.
    if (send(line, bytes.data(), bytes.size(), MSG_NOSIGNAL) < 0) throw std::runtime_error("the server's line is broken");
}

// Nothing when the line is closed.
Value hear(int line) {
    // Peeking with MSG_TRUNC tells the full length of the next packet and leaves it on the line.
    // An error's -1 becomes 0 and ends as a null Value, like a closed line.
    Value::Bytes bytes(size_t(std::max<ssize_t>(recv(line, nullptr, 0, MSG_PEEK | MSG_TRUNC), 0)));
    return !bytes.empty() && recv(line, bytes.data(), bytes.size(), 0) > 0 ? Amf::read(bytes) : Value();
}

void serve(int line, TestServer& server) {
    for (Value asked; !(asked = hear(line)).isNull();) {
        Http::Request request{asked["address"].toText(), asked["body"].bytes()};
        for (const auto& header : asked["headers"].list()) request.headers.push_back(header.toText());
        Steps::setDate(asked["date"].toDate());
        const auto reply = server.answer(request);
        tell(line, Value::Object{{"id", asked["id"]},
                                 {"error", reply.error},
                                 {"status", reply.status},
                                 {"body", Value::Bytes(reply.body.begin(), reply.body.end())},
                                 {"cookie", reply.cookie}});
    }
}

}

ServerProcess::ServerProcess(TestServer& server) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_SEQPACKET, 0, ends) != 0) throw std::runtime_error("no line to a server");
    process = fork();
    // The child must not keep the parent's end open, or it would never notice that the parent has
    // closed the line.
    close(ends[process == 0 ? 0 : 1]);
    if (process == 0) {
        serve(ends[1], server);
        _exit(0);
    }
    line = ends[0];
}

ServerProcess::~ServerProcess() {
    // Closing comes first, for it ends the loop that waitpid() waits for.
    close(line);
    waitpid(process, nullptr, 0);
}

ServerReply ServerProcess::ask(const Http::Request& request) {
    // Games forked from one test count on from the same copy of `asked`; the process number keeps
    // their ids apart, as in 4711-1 and 4712-1.
    const auto id = Text::join(getpid(), "-", ++asked);
    tell(line, Value::Object{{"id", id},
                             {"date", Steps::date()},
                             {"address", request.address},
                             {"body", request.body},
                             {"headers", Value::List(request.headers.begin(), request.headers.end())}});
    // A game that was killed may have left its answer on the line.
    Value answer;
    do {
        answer = hear(line);
        if (answer.isNull()) throw std::runtime_error("the server has died");
    } while (answer["id"].toText() != id);
    const auto& body = answer["body"].bytes();
    return {{answer["error"].toText(), answer["status"].toInt(), {body.begin(), body.end()}}, 0, answer["cookie"].toText()};
}
