#pragma once

struct NotificationUtil {
    // The player leaves: from now on the phone reminds them of full lives, and, more and more rarely, of the game.
    static void create();
};
