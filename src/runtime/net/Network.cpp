/*
 * Runs HTTP transfers with libcurl's multi interface in a single thread. send() and cancel() only
 * queue an order under the lock and wake that thread. It takes the orders, moves the transfers on,
 * tells the finished ones through Http::answer() and sleeps until there is more to do. The queue
 * and the end flag are shared under the lock; while the thread runs, the transfers are its own.
 */
#include "runtime/net/Network.h"

#include <curl/curl.h>

#include <map>
#include <mutex>
#include <thread>

#include "runtime/core/Text.h"

namespace {

// One request with its curl handle: in the multi handle from construction to destruction. It owns
// the request because curl reads the body from there while sending.
struct Transfer {
    Transfer(CURLM* multi, CURLSH* cookies, int id, std::unique_ptr<Http::Request> asked)
        : multi(multi), id(id), request(std::move(asked)) {
        for (const auto& header : request->headers) headers = curl_slist_append(headers, header.c_str());
        // curl_easy_setopt is variadic and takes numbers as long, hence 1L and not 1. An address
        // that starts with "https" can't be redirected to plain http.
        const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
        set(CURLOPT_URL, request->address.c_str());
        set(CURLOPT_HTTPHEADER, headers);
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, request->address.starts_with("https") ? "https" : "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_ACCEPT_ENCODING, "");  // whatever the library can unpack
        set(CURLOPT_SHARE, cookies);
        set(CURLOPT_COOKIEFILE, "");  // takes cookies, and keeps them in memory only
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);  // a line without a byte for a minute is dead, whatever time the request allows
        set(CURLOPT_LOW_SPEED_TIME, 60L);
        set(CURLOPT_QUICK_EXIT, 1L);  // never wait for a name server that is silent
        set(CURLOPT_ERRORBUFFER, message);
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
        // The size is given because a body may contain zero bytes, where curl would otherwise
        // stop. curl doesn't copy these bytes.
        if (!request->body.empty()) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request->body.size()));
            set(CURLOPT_POSTFIELDS, request->body.data());
        }
        curl_multi_add_handle(multi, easy);
    }

    // The handle leaves the multi handle before it is freed, and the headers go after the handle
    // that uses them.
    ~Transfer() {
        curl_multi_remove_handle(multi, easy);
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }

    // Returning less than was offered makes curl abort the transfer. The piece that crosses the
    // limit is already in the body; a body of exactly `mostBytes` passes.
    static size_t receive(const char* data, size_t, size_t size, Transfer* self) {
        self->reply.body.append(data, size);
        return self->isTooLong() ? 0 : size;
    }

    bool isTooLong() const { return reply.body.size() > request->mostBytes; }

    void finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        reply.status = int(status);
        // Asked first, since the abort in receive() would otherwise show up as a mere write error.
        if (isTooLong()) {
            reply.error = "the reply is too long";
        } else if (result != CURLE_OK) {
            reply.error = *message ? message : curl_easy_strerror(result);
        } else if (status >= 300) {
            reply.error = Text::join("HTTP status ", status);
        }
        Http::answer(id, std::move(reply));
    }

    CURLM* const multi;
    const int id;
    const std::unique_ptr<Http::Request> request;
    CURL* const easy = curl_easy_init();
    curl_slist* headers = nullptr;
    char message[CURL_ERROR_SIZE] = "";
    Http::Reply reply;
};

class Network : public Http::Carrier {
public:
    Network() : multi((curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init())), thread([this] { run(); }) {}

    // The order matters: the thread must be over before its transfers are touched, and these must
    // be gone before the multi handle and the cookies they use.
    ~Network() override {
        order([this] { isOver = true; });
        thread.join();
        transfers.clear();
        curl_multi_cleanup(multi);
        curl_share_cleanup(cookies);
    }

    void send(int id, const Http::Request& request) override {
        order([&] { orders.emplace_back(id, std::make_unique<Http::Request>(request)); });
    }

    void cancel(int id) override {
        order([&] { orders.emplace_back(id, nullptr); });
    }

private:
    template <class Change>
    void order(const Change& change) {
        {
            const std::scoped_lock locked(lock);
            change();
        }
        // A wakeup that comes before the thread polls isn't lost: the next poll returns at once.
        curl_multi_wakeup(multi);
    }

    void run() {
        curl_share_setopt(cookies, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
        while (takeOrders()) {
            int running;
            curl_multi_perform(multi, &running);
            tellFinished();
            // Returns on traffic, on curl's own timers or on a wakeup, and after a minute at the
            // latest.
            curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
        }
    }

    // False at the end.
    bool takeOrders() {
        const std::scoped_lock locked(lock);
        // Orders are taken in sequence, so a request sent and cancelled in between is made and
        // dropped again. Erasing one that is over does nothing.
        for (auto& [id, request] : std::exchange(orders, {})) {
            if (request) {
                transfers[id] = std::make_unique<Transfer>(multi, cookies, id, std::move(request));
            } else {
                transfers.erase(id);
            }
        }
        return !isOver;
    }

    void tellFinished() {
        int left;
        while (const auto* message = curl_multi_info_read(multi, &left)) {
            Transfer* transfer;
            // The message is gone once its handle leaves the multi handle, and erase() frees the
            // transfer, so result and id are copied before.
            const auto result = message->data.result;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            const int id = transfer->id;
            transfer->finish(result);
            transfers.erase(id);
        }
    }

    CURLM* const multi;
    CURLSH* const cookies = curl_share_init();
    std::map<int, std::unique_ptr<Transfer>> transfers;  // the thread's own

    std::mutex lock;
    std::vector<std::pair<int, std::unique_ptr<Http::Request>>> orders;  // without a request: forget that one
    bool isOver = false;
    // Declared last, so that it starts when the members run() uses are ready.
    std::thread thread;
};

}

Http::Carrier& network() {
    static Network one;
    return one;
}
