#pragma once
#include "base/config/NocacheUtil.h"
#include "base/language/LanguageData.h"
#include "base/net/GameRequestController.h"

// What a web page around the game needs to invite friends.
namespace InviteData {

inline std::string getURL() { return NocacheUtil::getCacheUrl(GameRequestController::assets().movie("invite")); }
inline std::string getTitle() { return LanguageData::localize(LanguageKey::INVITE_FRIENDS_TO_PLAY); }
inline std::string getMessage() { return LanguageData::localize(LanguageKey::INVITE_FRIENDS_TO_PLAY_RMW); }

}
