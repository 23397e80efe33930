/*
 * Sorts requests by address: those for HOST are queued under the lock for the worker thread, which
 * answers them one by one with the cookies applied, and the rest go to the network.
 */
#include "standin/LocalCarrier.h"

#include "runtime/core/Text.h"
#include "runtime/net/Network.h"
#include "runtime/time/Steps.h"

LocalCarrier::LocalCarrier(const std::filesystem::path& folder)
    : server(folder), thread([this](const std::stop_token& stop) { serve(stop); }) {}

void LocalCarrier::send(int id, const Http::Request& request) {
    if (!request.address.starts_with(Text::join("https://", HOST, "/"))) {
        usesNetwork = true;
        return network().send(id, request);
    }
    const std::scoped_lock locked(lock);
    // The date is taken now, so the server learns when the request was sent, however long it
    // queues.
    orders.push_back({id, request, Steps::date()});
    news.notify_one();
}

void LocalCarrier::cancel(int id) {
    if (usesNetwork) network().cancel(id);
}

void LocalCarrier::serve(const std::stop_token& stop) {
    while (const auto order = takeOrder(stop)) {
        const auto answer = [&](const Http::Request& request) { return server.answer(request, order->sent); };
        Http::answer(order->id, cookies.ask(order->request, answer));
    }
}

std::optional<LocalCarrier::Order> LocalCarrier::takeOrder(const std::stop_token& stop) {
    std::unique_lock locked(lock);
    // On a stop request this still returns true while orders remain, so the queue is emptied
    // first; only then does the empty result end serve().
    if (!news.wait(locked, stop, [this] { return !orders.empty(); })) return {};
    auto order = std::move(orders.front());
    orders.pop_front();
    return order;
}
