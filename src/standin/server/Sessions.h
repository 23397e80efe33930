#pragma once
#include "standin/server/ServerState.h"

// Who is calling. A session outlives the server's process; the database has only the digest of its cookie.
namespace Sessions {

// The cookie of a new one, as "name=value".
std::string open(ServerState& server, const Account& account);

// The owner of the session in a Cookie header, or of the call's access token; none for a guest. Refuses a token that is unknown, or
// another player's than the session's.
std::optional<Account> caller(ServerState& server, std::string_view cookies, const Value& parameters);

}
