#pragma once
#include "runtime/services/ServiceAnswer.h"

// The phone's client of the social network. Its windows cover the game while they are open.
class SocialNetwork : public Owner {
public:
    static inline Ref<SocialNetwork> client;  // none: this phone has no such thing

    // Of whoever is logged in on this phone; nothing without one.
    static Value getToken() { return client && client->isLoggedIn() ? client->getAccessToken() : Value(); }

    virtual void start(const std::string& applicationId) = 0;

    virtual bool isLoggedIn() const = 0;
    virtual std::string getAccessToken() const = 0;  // empty while nobody is logged in
    virtual bool hasPermission(const std::string& permission) const = 0;

    // Opens the login window. `permissions` are separated by commas.
    virtual void login(const std::string& permissions, const OnServiceAnswer& then) = 0;
    virtual void requestPermissions(const std::string& permissions, const OnServiceAnswer& then) = 0;

    // {request, to: [ids]}. Without recipients the player chooses them.
    virtual void openRequest(const std::string& message, const std::string& filter, const std::vector<std::string>& to,
                             const OnServiceAnswer& then) = 0;
    virtual void openShare(const std::string& title, const std::string& message, const std::string& link, const std::string& picture,
                           const OnServiceAnswer& then) = 0;
    virtual void openPage(const std::string& id) = 0;

    // The phone's composer, for a body in HTML. Saving counts as done.
    virtual bool canSendEmail() const { return false; }
    virtual void openEmail(const std::string& /*subject*/, const std::string& /*to*/, const std::string& /*body*/, const OnServiceAnswer&) {
    }

    virtual void getFriends(int limit, const OnServiceAnswer& then) = 0;  // [{id, name}]
    virtual void logEvent(const std::string& name, const Value& parameters = {}, double sum = 0) = 0;
};
