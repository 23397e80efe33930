#pragma once
#include "standin/server/ServerReply.h"
#include "standin/server/ServerState.h"

struct GatewayCall;

// Stands in for the game server, the asset server and the social network's pictures. Its services are in subjects/. What it has
// answered is on the disk, and a call that comes again with the same key gets the same answer and changes nothing.
class LocalServer {
public:
    static constexpr size_t LONGEST_REQUEST = 2 << 20;  // bytes

    explicit LocalServer(const std::filesystem::path& folder) : state(folder) {}

    // One request at a time. Whatever is wrong with it, or with the disk, is told in the reply.
    ServerReply answer(const Http::Request& request, Date now);

    ServerState state;

private:
    ServerReply serve(const GatewayCall& asked, std::string_view cookies);
};
