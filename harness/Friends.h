#pragma once
#include "meta/social/friend/FriendsModel.h"

// Friends to look at without a server: the made-up people with their portraits, and after the third one a few with awkward names.
namespace Friends {

// Tells the game of so many, who play or don't, and returns all of that kind.
FriendsModel::Friends add(int count, bool plays);

// Open these windows with so many entries, as their controllers do.
Ref<Owner> openInbox(int entries, bool withOtherGames = false);
Ref<Owner> openInvite(int entries, bool isInvite);
Ref<Owner> openPassPoints();
Ref<Owner> openPassLevel();
// A ranking by itself, with the button that helps all.
Ref<Owner> openRanking();

}
