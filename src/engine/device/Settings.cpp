/*
 * Turns the command line and settings.txt into the static fields of Settings, Device and Files.
 * read() sets the defaults, collects the words as pairs of name and value, and sends them, like
 * the lines of the file, through choose(), which looks a name up in OPTIONS and then in SERVICES.
 * A later value overwrites an earlier one, so the order of the steps in read() decides who wins. A
 * name that neither table has, or a value that its option refuses, is thrown as a
 * std::runtime_error with a message for the player.
 */
#include "engine/device/Settings.h"

#include <pwd.h>
#include <unistd.h>

#include <charconv>
#include <cstdlib>
#include <iostream>
#include <stdexcept>

#include "runtime/core/Log.h"
#include "runtime/core/Text.h"
#include "runtime/device/Device.h"
#include "runtime/services/Analytics.h"
#include "runtime/storage/Files.h"

namespace {

const char* const FILE_NAME = "settings.txt";

// The whole text must be a number above 0 and below 10000. "720" gives 720; "720px" stops the
// parser before the text's end and gives nothing, as "0" and an empty text do.
std::optional<double> number(std::string_view text) {
    double value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() && value > 0 && value < 10000 ? std::optional(value) : std::nullopt;
}

bool setSize(const std::string& text) {
    const auto parts = Text::split(text, "x");
    const auto width = number(parts.front()), height = number(parts.back());
    // Without an "x", front() and back() are the same part: "720" yields two good numbers, and
    // only the count refuses it. "720x1280x2" fails by the count, too.
    if (parts.size() != 2 || !width || !height) return false;
    // Thrown here instead of returning false, so that the player reads this reason and not the
    // general message of choose(). A square window passes.
    if (*width > *height) throw std::runtime_error(Text::join("--size ", text, ": the game can't be wider than high."));
    Settings::width = int(*width);
    Settings::height = int(*height);
    return true;
}

bool setDensity(const std::string& text) {
    Settings::dotsPerInch = number(text).value_or(0);
    return Settings::dotsPerInch > 0;
}

bool setNetwork(const std::string& text) {
    Device::network = text == "on";
    return text == "on" || text == "off";
}

bool setTrace(const std::string& text) {
    showTraces(text);
    return !text.empty();
}

bool setLanguage(const std::string& text) {
    Settings::language = text;
    // Replaces the whole list that read() took from the system, so no language of the desktop is
    // left in it.
    Device::languages = {text};
    return !text.empty();
}

bool setPerson(const std::string& text) {
    Settings::person = text;
    return !text.empty();
}

bool setData(const std::string& text) {
    Files::storage = std::filesystem::absolute(text);
    return !text.empty();
}

bool setPackage(const std::string& text) {
    Files::package = std::filesystem::absolute(text);
    return !text.empty();
}

// For whoever plays. Each says whether it understood the value.
struct Option {
    // The value is only text for the help and for the message about a refused one; the check
    // itself is up to set.
    const char *name, *value, *help;
    bool (*set)(const std::string&);
};
constexpr Option OPTIONS[] = {
    {"size", "WIDTHxHEIGHT", "the window, such as 720x1280; else as large as fits", setSize},
    {"language", "pt|es|en|fr|de", "the language of a new game; else that of your desktop", setLanguage},
    {"data", "FOLDER", "where your progress is kept", setData},
    {"person", "NAME", "who you are when you sign in; else Ana", setPerson},
    {"network", "on|off", "play as if there were a network, or none", setNetwork},
    {"dpi", "NUMBER", "dots per inch, as a phone would say", setDensity},
    {"package", "FOLDER", "other pictures, levels and sounds", setPackage},
    {"trace", "on|off|TAG,…", "print what the game does, or only the lines with such a [TAG]", setTrace},
};

// For whoever runs servers, or has accounts with outside services.
struct Service {
    const char* name;
    // Refers to the field itself, so choose() can write through it although the table is const.
    std::string& value;
};
const Service SERVICES[] = {
    {"api-host", Settings::apiHost},
    {"staging-api-host", Settings::stagingApiHost},
    {"asset-host", Settings::assetHost},
    {"section-host", Settings::sectionHost},
    {"web-host", Settings::webHost},
    {"error-report-token", Settings::errorReportToken},
    {"game-analytics-key", Settings::gameAnalyticsKey},
    {"game-analytics-secret", Settings::gameAnalyticsSecret},
    {"product-analytics-token", Settings::productAnalyticsToken},
    {"product-analytics-test-token", Settings::productAnalyticsTestToken},
    {"attribution-key", Settings::attributionKey},
    {"billing-public-key", Settings::billingPublicKey},
    {"test-billing", Settings::testBilling},
    {"social-application-id", Settings::socialApplicationId},
    {"social-access-token", Settings::socialAccessToken},
    {"test-user-id", Settings::testUserId},
    {"excluded-user-id", Settings::excludedUserId},
    {"social-picture-host", Settings::socialPictureHost},
    {"social-profile-address", Settings::socialProfileAddress},
    {"social-app-address", Settings::socialAppAddress},
    {"social-page", Settings::socialPage},
    {"social-page-es", Settings::socialPageEs},
    {"social-page-pt", Settings::socialPagePt},
    {"social-games-address", Settings::socialGamesAddress},
    {"social-inbox-source", Settings::socialInboxSource},
    {"contact-address", Settings::contactAddress},
    {"cross-promotion-link", Settings::crossPromotionLink},
    {"more-levels-address", Settings::moreLevelsAddress},
    {"package-id", Settings::packageId},
    {"app-store-id", Settings::appStoreId},
    {"reminder", Settings::reminder},
    {"analytics-file", AnalyticsStandIn::file},
};

// Applies one setting, from the file or from the command line. An option checks its value; a
// service takes any text, even an empty one.
void choose(const std::string& name, const std::string& value) {
    for (const auto& option : OPTIONS) {
        if (name != option.name) continue;
        if (!option.set(value)) throw std::runtime_error(Text::join("--", name, " takes ", option.value, ", not \"", value, "\"."));
        return;
    }
    for (const auto& service : SERVICES) {
        if (name == service.name) {
            service.value = value;
            return;
        }
    }
    throw std::runtime_error(Text::join("There is no setting --", name, "; --help lists them."));
}

std::string trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r"), last = text.find_last_not_of(" \t\r");
    // In " a b " first is 1 and last is 3, so 3 - 1 + 1 = 3 characters stay. A blank text has npos
    // for both and must be caught before substr, which would throw. Cutting "\r" lets the file
    // have Windows line ends.
    return first == std::string_view::npos ? "" : std::string(text.substr(first, last - first + 1));
}

void applyFile(const std::filesystem::path& file) {
    // A file that gives no text counts as empty, so nobody needs to have one.
    for (const auto& line : Text::split(Files::read(file).value_or(""), "\n")) {
        const auto content = trimmed(line);
        // "#" starts a comment only at the front of a line; further on it belongs to the value.
        if (content.empty() || content.front() == '#') continue;
        const auto equals = content.find('=');
        if (equals == std::string::npos) throw std::runtime_error(Text::join(file.string(), ": \"", content, "\" has no \"=\"."));
        // Only the first "=" divides: "web-host = a=b" gives the name "web-host" and the value
        // "a=b".
        const auto name = trimmed(content.substr(0, equals));
        if (name == "gateway-secret") continue;  // from an earlier version, which offered it and never read it
        choose(name, trimmed(content.substr(equals + 1)));
    }
}

void help() {
    std::cout << "Runemeadow: make words from neighbouring letters.\n\n";
    for (const auto& option : OPTIONS) {
        const auto words = Text::join("--", option.name, " ", option.value);
        // Pads to column 28: "--language pt|es|en|fr|de" has 25 characters and gets 3 spaces. The
        // subtraction is unsigned, so an option's name and value must not take more than 28 bytes
        // together with the dashes and the space.
        std::cout << "  " << words << std::string(28 - words.size(), ' ') << option.help << "\n";
    }
    std::cout << "  runemeadow://redeem?id=CODE a link with a prize; a game that is running takes it over\n";
    std::cout << "\nSettings for every game go into " << (Files::storage / FILE_NAME).string()
              << ",\none a line: size = 720x1280. That file can also name servers and accounts:\n";
    for (const auto& service : SERVICES) std::cout << "  " << service.name << "\n";
}

std::filesystem::path defaultStorage() {
    const auto variable = [](const char* name) { return std::filesystem::path(std::getenv(name) ? std::getenv(name) : ""); };
    const auto data = variable("XDG_DATA_HOME");
    auto home = variable("HOME");
    const auto* const account = getpwuid(getuid());
    // Relative paths in either variable are ignored. With HOME=/home/me and no XDG_DATA_HOME the
    // result is /home/me/.local/share/runemeadow; without a usable HOME the user database gives
    // the folder.
    if (!home.is_absolute()) home = account ? account->pw_dir : "/";
    return (data.is_absolute() ? data : home / ".local/share") / "runemeadow";
}

}

// Follows the link that Linux keeps to the running program, so the result doesn't depend on the
// folder it was started from.
std::filesystem::path Settings::programFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

bool Settings::read(int count, const char* const* words) {
    showTraces("off");
    Files::storage = defaultStorage();
    // Beside the program's folder, not in it: a program in /game/bin finds /game/package.
    Files::package = programFolder().parent_path() / "package";
    Device::languages = Device::systemLanguages();

    std::vector<std::pair<std::string, std::string>> given;
    bool wantsHelp = false;
    for (int i = 1; i < count; i++) {
        const std::string word = words[i];
        if (word == "--help" || word == "-h") {
            wantsHelp = true;
        } else if (word.starts_with("--") && i + 1 < count) {
            // The next word is the value whatever it looks like, even "--help", and the loop steps
            // over it.
            given.emplace_back(word.substr(2), words[++i]);
        } else if (word.starts_with("--")) {
            choose(word.substr(2), "");
        } else if (word.find("://") != std::string::npos) {
            link = word;
        } else {
            throw std::runtime_error(Text::join("\"", word, "\" is no setting; --help lists them."));
        }
    }
    // The data folder has to be known first: both the help, which prints the path of the settings
    // file, and applyFile() depend on it.
    for (const auto& [name, value] : given) {
        if (name == "data") choose(name, value);
    }
    // Comes before the file is read, so a mistake in the file can't keep the help from showing.
    if (wantsHelp) {
        help();
        return false;
    }
    applyFile(Files::storage / FILE_NAME);
    // Applies all pairs again, the data folder included, since the file may have set the same
    // names.
    for (const auto& [name, value] : given) choose(name, value);
    return true;
}
