/*
 * Answers the game's social calls by way of the sheet. What needs the player's consent passes
 * through ask(), which runs the action only after a yes and then hands its data to the callback.
 * Logins and permissions both end in grant(), which updates the memory and the file that start()
 * reads back. Requests note whom they have addressed, and later invitations pass over those
 * people.
 */
#include "standin/SocialNetworkStandIn.h"

#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/time/Steps.h"
#include "standin/SystemSheet.h"

namespace {

// The person's name, then a permission on each line.
std::filesystem::path loginFile() { return Files::storage / "social-login.txt"; }

}

void SocialNetworkStandIn::start(const std::string&) {
    // A missing file reads as an empty text. A file whose first line is another name is ignored,
    // so a change of person does not inherit the login.
    const auto lines = Text::split(Files::read(loginFile()).value_or(""), "\n");
    if (lines.empty() || lines.front() != person.name) return;
    loggedIn = true;
    granted.insert(lines.begin() + 1, lines.end());
}

void SocialNetworkStandIn::ask(const std::string& kind, const std::string& detail, const OnServiceAnswer& then,
                               std::function<Value()> agreed) {
    const auto onClosed = [then, agreed](bool isAgreed) {
        // agreed() runs before the callback is called, so a caller that checks isLoggedIn() or
        // hasPermission() in it sees the new state.
        then(isAgreed ? ServiceAnswer{ServiceAnswer::done, agreed()} : ServiceAnswer{ServiceAnswer::cancelled});
    };
    SystemSheet::open(kind, detail, {this, onClosed});
}

Value SocialNetworkStandIn::grant(const std::string& permissions) {
    loggedIn = true;
    // Spaces go first, so "a, b" gives "a" and "b". The set adds to what was granted before and
    // drops duplicates.
    for (const auto& permission : Text::split(Text::replace(permissions, " ", ""), ",")) granted.insert(permission);
    auto lines = person.name;
    for (const auto& permission : granted) lines += "\n" + permission;
    if (!Files::storage.empty() && !Files::write(loginFile(), lines)) trace("[SOCIAL] the login holds for this run only");
    return {};
}

void SocialNetworkStandIn::login(const std::string& permissions, const OnServiceAnswer& then) {
    ask("sign_in", person.name, then, [=, this] { return grant(permissions); });
}

void SocialNetworkStandIn::requestPermissions(const std::string& permissions, const OnServiceAnswer& then) {
    ask("permission", person.name, then, [=, this] { return grant(permissions); });
}

Value::List SocialNetworkStandIn::chooseRecipients(const std::string& filter) {
    constexpr size_t INVITED = 3;
    if (filter != "app_non_users") return Value::List(1, Person::CLOSEST_FRIENDS);
    Value::List chosen;
    for (const auto& one : content["people"].list()) {
        // Invites pass over people with a max_level. The first three that remain are taken in the
        // list's order, or fewer when it runs out.
        const bool isNew = !one.has("max_level") && !addressed.contains(one["facebook_id"].toText());
        if (isNew && chosen.size() < INVITED) chosen.push_back(one["facebook_id"]);
    }
    return chosen;
}

void SocialNetworkStandIn::openRequest(const std::string& message, const std::string& filter, const std::vector<std::string>& to,
                                       const OnServiceAnswer& then) {
    const auto recipients = to.empty() ? chooseRecipients(filter) : Value::List(to.begin(), to.end());
    // The counter keeps two requests of the same millisecond apart. It also rises for a request
    // that is then cancelled.
    const auto id = Text::join(person.id(), "-", int64_t(Steps::date().milliseconds), "-", ++requests);
    const auto send = [=, this] {
        // Noted only after a yes: a cancelled request leaves the same people to be chosen again.
        for (const auto& recipient : recipients) addressed.insert(recipient.toText());
        return Value::Object{{"request", id}, {"to", recipients}};
    };
    ask("request", message, then, send);
}

void SocialNetworkStandIn::openShare(const std::string& title, const std::string& message, const std::string&, const std::string&,
                                     const OnServiceAnswer& then) {
    ask("share", Text::join(title, "\n", message), then, [] { return Value::Object(); });
}

void SocialNetworkStandIn::openPage(const std::string& id) { SystemSheet::open("page", id, {}); }

void SocialNetworkStandIn::openEmail(const std::string& subject, const std::string&, const std::string&, const OnServiceAnswer& then) {
    ask("email", subject, then, [] { return Value(); });
}

void SocialNetworkStandIn::getFriends(int limit, const OnServiceAnswer& then) {
    Value::List friends;
    for (const auto& one : content["people"].list()) {
        if (int(friends.size()) < limit) friends.push_back(Value::Object{{"id", one["facebook_id"]}, {"name", one["name"]}});
    }
    // Posted, so that the callback does not run while the caller is still inside getFriends().
    Steps::post([=] { then({ServiceAnswer::done, friends}); });
}
