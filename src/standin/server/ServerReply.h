#pragma once
#include "runtime/net/Http.h"

// What a server on this machine makes of a request. An error without a status of 400 or more is a broken connection.
struct ServerReply : Http::Reply {
    double delay = 0;         // milliseconds of run time, in tests; endless is silence
    std::string cookie = {};  // "name=value", to be sent with every later request
    std::string type = "application/octet-stream";

    static ServerReply of(std::string body, double delay = 0) { return {{"", 200, std::move(body)}, delay}; }
    static ServerReply failure(int status, std::string reason) {
        return {{"HTTP status " + std::to_string(status), status, std::move(reason)}, 0, "", "text/plain"};
    }
};

// Keeps the cookie of a server that is reached without a network, as the client of the network does for the others.
class CookieJar {
public:
    template <class Server>
    ServerReply ask(Http::Request request, const Server& server) {
        if (!cookie.empty()) request.headers.push_back("Cookie: " + cookie);
        ServerReply reply = server(request);
        if (!reply.cookie.empty()) cookie = reply.cookie;
        return reply;
    }

private:
    std::string cookie;
};
