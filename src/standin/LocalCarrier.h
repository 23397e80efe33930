#pragma once
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "standin/server/LocalServer.h"

// Brings the game's requests to a local server in the same process, and those for other hosts to the network. The server has a thread
// of its own, as the network has: no frame waits for its disk. What has been sent is served before the carrier ends.
class LocalCarrier : public Http::Carrier {
public:
    static constexpr auto HOST = "stand-in.invalid";  // a name that no name server knows

    explicit LocalCarrier(const std::filesystem::path& folder);

    void send(int id, const Http::Request& request) override;
    void cancel(int id) override;

private:
    struct Order {
        int id;
        Http::Request request;
        Date sent;
    };

    void serve(const std::stop_token& stop);
    std::optional<Order> takeOrder(const std::stop_token& stop);

    LocalServer server;  // the thread's own
    CookieJar cookies;

    std::mutex lock;
    std::condition_variable_any news;
    std::deque<Order> orders;
    bool usesNetwork = false;
    std::jthread thread;
};
