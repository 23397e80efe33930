/*
 * Reads a server record field by field into a challenge. Only the exact text "yes" allows a
 * rematch, and lastChallenge stays a raw value that is not taken apart here.
 */
#include "meta/mode/versus/VersusItemModel.h"

#include "base/player/PersonName.h"

VersusItemModel::VersusItemModel(const Value& record)
    : id(record["id"].toText()),
      friendId(record["friendId"].toText()),
      friendName(readPersonName(record["friendName"])),
      friendFacebookId(record["friendFacebook"].toText()),
      userScore(record["userScore"].toInt()),
      friendScore(record["friendScore"].toInt()),
      levelId(record["level_id"].toInt()),
      type(record["type"].toText()),
      canRematch(record["canRematch"].toText() == "yes"),
      lastChallenge(record["lastChallenge"]) {}
