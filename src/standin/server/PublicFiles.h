#pragma once
#include "standin/Content.h"
#include "standin/server/ServerReply.h"

// What the asset server and the social network's picture host would serve, out of the package.
namespace PublicFiles {

// For "/public/json/levels/level_007.json", "/102/picture" and the like.
ServerReply answer(const std::string& path, Content& content);

}
