#pragma once
#include <set>

#include "runtime/services/SocialNetwork.h"
#include "standin/Content.h"
#include "standin/Person.h"

// Stands in for the social network's client: its windows are the grey sheet, and its people are those of the local server. It
// remembers in the data folder who has logged in, and what they have allowed.
class SocialNetworkStandIn : public SocialNetwork {
public:
    explicit SocialNetworkStandIn(Person person = {}) : person(std::move(person)) {}

    void start(const std::string& applicationId) override;
    bool isLoggedIn() const override { return loggedIn; }
    std::string getAccessToken() const override { return loggedIn ? person.token() : ""; }
    bool hasPermission(const std::string& permission) const override { return loggedIn && granted.contains(permission); }
    void login(const std::string& permissions, const OnServiceAnswer& then) override;
    void requestPermissions(const std::string& permissions, const OnServiceAnswer& then) override;
    void openRequest(const std::string& message, const std::string& filter, const std::vector<std::string>& to,
                     const OnServiceAnswer& then) override;
    void openShare(const std::string& title, const std::string& message, const std::string& link, const std::string& picture,
                   const OnServiceAnswer& then) override;
    void openPage(const std::string& id) override;
    bool canSendEmail() const override { return true; }
    void openEmail(const std::string& subject, const std::string& to, const std::string& body, const OnServiceAnswer& then) override;
    void getFriends(int limit, const OnServiceAnswer& then) override;
    void logEvent(const std::string&, const Value&, double) override {}

    const Person person;

private:
    // Opens the sheet. `agreed` does what the player has agreed to, and gives the data of the answer.
    void ask(const std::string& kind, const std::string& detail, const OnServiceAnswer& then, std::function<Value()> agreed);
    Value grant(const std::string& permissions);
    Value::List chooseRecipients(const std::string& filter);  // as the player would in the real window

    Content content;
    bool loggedIn = false;
    std::set<std::string> granted;
    std::set<std::string> addressed;  // by a request in this run: nobody would invite them again
    int requests = 0;
};
