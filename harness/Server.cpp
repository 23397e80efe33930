#include "harness/Server.h"

#include <curl/curl.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cmath>
#include <optional>

#include "runtime/core/Text.h"
#include "runtime/time/Calls.h"
#include "runtime/time/Steps.h"

void StandInNetwork::send(int id, const Http::Request& request) {
    const auto reply = rule(request);
    if (std::isfinite(reply.delay)) timeout(reply.delay, {this, [id, reply] { Http::answer(id, reply); }});
}

struct LoopbackServer::Guest {
    explicit Guest(int line) : line(line) {}
    ~Guest() { close(line); }

    // The whole request, or none as long as something is missing.
    std::optional<Http::Request> request() const {
        const auto end = heard.find("\r\n\r\n");
        if (end == heard.npos) return {};
        auto headers = Text::split(heard.substr(0, end), "\r\n");
        const auto path = Text::split(headers.front(), " ").at(1);
        headers.erase(headers.begin());
        size_t length = 0;
        for (const auto& header : headers) {
            constexpr std::string_view name = "content-length: ";
            if (Text::lower(header).starts_with(name)) length = std::stoul(header.substr(name.size()));
        }
        if (heard.size() < end + 4 + length) return {};
        return Http::Request{path, Value::Bytes(heard.begin() + long(end) + 4, heard.end()), headers};
    }

    const int line;
    std::string heard;
};

LoopbackServer::LoopbackServer(ServerRule rule) : rule(std::move(rule)), entrance(socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    if (bind(entrance, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0 || listen(entrance, 100) != 0)
        throw std::runtime_error("no port to listen on");
}

LoopbackServer::~LoopbackServer() { close(entrance); }

void LoopbackServer::build() { Steps::onFrame.add({this, &LoopbackServer::serve}); }

std::string LoopbackServer::address() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(entrance, reinterpret_cast<sockaddr*>(&address), &size);
    return Text::join("http://127.0.0.1:", ntohs(address.sin_port));
}

void LoopbackServer::serve() {
    for (int line; (line = accept(entrance, nullptr, nullptr)) >= 0;) guests.insert(std::make_shared<Guest>(line));
    for (const auto& guest : std::set(guests)) {
        char some[65536];
        ssize_t count;
        while ((count = recv(guest->line, some, sizeof some, MSG_DONTWAIT)) > 0) guest->heard.append(some, size_t(count));
        if (count == 0) {
            guests.erase(guest);
        } else if (auto request = guest->request()) {
            request->address = address() + request->address;
            guest->heard.clear();
            const auto reply = rule(*request);
            if (std::isfinite(reply.delay)) timeout(reply.delay, {this, [this, guest, reply] { answer(guest, reply); }});
        }
    }
}

void LoopbackServer::answer(const Ref<Guest>& guest, const ServerReply& reply) {
    const bool breaks = !reply.error.empty();
    const auto text = Text::join("HTTP/1.1 ", reply.status, " \r\nConnection: close\r\nContent-Length: ", reply.body.size() + breaks,
                                 "\r\n\r\n", reply.body);
    for (size_t sent = 0; sent < text.size();) {
        const auto count = ::send(guest->line, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) break;
        sent += size_t(count);
    }
    guests.erase(guest);
}
