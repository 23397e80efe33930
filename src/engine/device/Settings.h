#pragma once
#include <filesystem>
#include <string>

// How this run of the game is set up. Network, languages and folders are kept in Device and Files; read() fills these, too.
struct Settings {
    static inline double FPS = 60;
    static constexpr double TIME_STEP = 1.0 / 60;  // one frame, in seconds: the delay of calls that wait for the next one

    // The window; 0 leaves it to the desktop.
    static inline int width = 0, height = 0;
    static inline double dotsPerInch = 0;

    static inline std::string language;  // that the player has asked for
    static inline std::string link;      // a link that started the game
    static inline std::string reminder;  // the code of a reminder that started the game
    static inline std::string person;    // who plays, in the stand-in for the social network

    // Our servers. Without a host its requests give up at once. A "*" in a host stands for the environment, such as "live".
    static inline std::string apiHost, stagingApiHost, assetHost, sectionHost, webHost;

    // Accounts with outside services. Without a key its service stays off.
    static inline std::string errorReportToken;
    static inline std::string gameAnalyticsKey, gameAnalyticsSecret;
    static inline std::string productAnalyticsToken, productAnalyticsTestToken;
    static inline std::string attributionKey;
    static inline std::string billingPublicKey, testBilling;
    static inline std::string socialApplicationId, socialAccessToken, socialPictureHost, socialProfileAddress;
    static inline std::string socialAppAddress;                        // the game's page, to which posts link
    static inline std::string socialPage, socialPageEs, socialPagePt;  // ids of its fan pages
    static inline std::string socialGamesAddress, socialInboxSource;   // where our other games are, and how they know a link from the inbox
    static inline std::string contactAddress;                          // for e-mail from players
    static inline std::string crossPromotionLink;                      // to our other game, through the service that counts installs
    static inline std::string moreLevelsAddress;                       // see GlobalLevel::MAX_LEVEL_AVAILABLE
    static inline std::string testUserId, excludedUserId;              // in the social network: see GlobalDebugData

    // The game in the app stores.
    static inline std::string packageId = "com.pondwick.runemeadow", appStoreId;

    // Fills all this from the file settings.txt in the data folder and from the command line, which has the last word. False when the
    // player only asked for help. Throws a one-line message at anything that it doesn't understand.
    static bool read(int count, const char* const* words);

    // The folder of the running program: what the build makes lies around it.
    static std::filesystem::path programFolder();
};
