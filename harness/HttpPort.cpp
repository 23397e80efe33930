/*
 * Puts a handler behind a real HTTP port. The constructor sets up the library's server, binds it
 * and starts a thread that listens; requests are turned into Http::Request for the handler, and
 * its ServerReply into the library's response. GET is caught before routing, at any path, while
 * POST has routes of its own.
 */
#include "harness/HttpPort.h"

#include <httplib.h>

#include "runtime/core/Text.h"
#include "standin/server/LocalServer.h"

namespace {

constexpr auto HOST = "127.0.0.1";
constexpr size_t THREADS = 64;

Http::Request requestOf(const std::string& base, const httplib::Request& heard) {
    Http::Request request{base + heard.target};
    for (const auto& [name, value] : heard.headers) request.headers.push_back(Text::join(name, ": ", value));
    return request;
}

// An error with a status from 400 up is an ordinary page. Any other error stands for a connection
// that breaks off midway.
void write(const ServerReply& reply, httplib::Response& response) {
    response.status = reply.status > 0 ? reply.status : 200;
    if (!reply.cookie.empty()) response.set_header("Set-Cookie", reply.cookie + "; Path=/; HttpOnly; SameSite=Strict");
    if (reply.error.empty() || reply.status >= 400) return response.set_content(reply.body, reply.type);
    // Holds a copy of the body, since the library calls it after write() has returned.
    const auto breakOff = [body = reply.body](size_t, size_t, httplib::DataSink& sink) {
        sink.write(body.data(), body.size());
        return false;
    };
    // Promises one byte more than is sent, so the client can tell that the reply was cut short,
    // even an empty one.
    response.set_content_provider(reply.body.size() + 1, reply.type, breakOff);
}

}

HttpPort::HttpPort(int port, Handler handler) : server(std::make_unique<httplib::Server>()) {
    const auto onGet = [this, handler](const httplib::Request& heard, httplib::Response& response) {
        if (heard.method != "GET") return httplib::Server::HandlerResponse::Unhandled;
        write(handler(requestOf(base, heard)), response);
        return httplib::Server::HandlerResponse::Handled;
    };
    // The body is read here: left to itself, the library takes no form of more than 8 kB.
    const auto onPost = [this, handler](const httplib::Request& heard, httplib::Response& response, const httplib::ContentReader& read) {
        auto request = requestOf(base, heard);
        const auto take = [&body = request.body](const char* bytes, size_t count) {
            body.insert(body.end(), bytes, bytes + count);
            return body.size() <= LocalServer::LONGEST_REQUEST;
        };
        if (!heard.is_multipart_form_data() && read(take)) return write(handler(request), response);
        // A status from 400 up that the library has set while reading, such as 413, is kept;
        // anything lower becomes 400.
        write(ServerReply::failure(std::max(response.status, 400), "the body can't be read"), response);
    };
    server->set_pre_routing_handler(onGet);
    server->Post("/(gateway)?", onPost);
    server->set_payload_max_length(LocalServer::LONGEST_REQUEST);
    server->set_keep_alive_max_count(1);  // a connection that is kept would keep its thread
    server->set_tcp_nodelay(true);
    server->set_idle_interval(std::chrono::milliseconds(100));
    // The library takes ownership of the pool.
    server->new_task_queue = [] { return new httplib::ThreadPool(THREADS); };

    // The library's own options would let a second server share the port.
    const auto entrance = std::make_shared<int>();
    server->set_socket_options([entrance](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        *entrance = socket;
    });
    const int bound = port == 0 ? server->bind_to_any_port(HOST) : server->bind_to_port(HOST, port) ? port : -1;
    if (bound < 0) throw std::runtime_error(Text::join("Port ", port, " is taken, or not ours to use."));
    listen(*entrance, SOMAXCONN);  // in place of the library's five who may wait
    // Set before the listener starts, because its threads read it without a lock.
    base = Text::join("http://", HOST, ":", bound);
    // The wait below makes sure that the destructor's stop() finds a running server; otherwise
    // join() could wait forever.
    listener = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();
}

HttpPort::~HttpPort() {
    server->stop();
    listener.join();
}
