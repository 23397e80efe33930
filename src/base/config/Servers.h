#pragma once
#include <string>
#include <string_view>

// Addresses on our servers. Their hosts are settings; without one an address has no host, and whatever is asked of it gives up at once.

bool isOnThisMachine(std::string_view host);
// Scheme and host. Requests carry the player's access token: only this very machine is asked without encryption.
std::string addressOf(std::string_view host, std::string_view environment);

// The game server. Every service is called through its gateway.
struct Api {
    std::string_view environment;

    std::string base() const;
    std::string root() const { return base() + "/"; }
    std::string services() const { return root(); }
    std::string gateway() const { return base() + "/gateway"; }
    std::string mixpanel() const { return base() + "/mixpanel/"; }
};

// Movies, pictures and the records of side modes. A resource is a name without folder and ending, but for url().
struct Assets {
    std::string_view environment;

    std::string base() const;
    std::string root() const { return base() + "/public/"; }
    std::string url(std::string_view resource) const { return root().append(resource); }
    std::string movie(std::string_view name) const { return file("swf/", name, ".svg"); }
    std::string section(std::string_view resource) const { return file("swf/section/", resource, ".svg"); }
    std::string sound(std::string_view resource) const { return file("swf/sound/", resource, ".svg"); }
    std::string avatar(std::string_view name) const { return file("img/avatars/", name, ".png"); }
    std::string level(std::string_view resource) const { return file("json/levels/", resource, ".json"); }
    std::string manifest(std::string_view resource) const;

private:
    std::string file(std::string_view folder, std::string_view name, std::string_view ending) const {
        return root().append(folder).append(name).append(ending);
    }
};

// The pictures of the map's sections.
struct Sections {
    std::string_view environment;

    std::string base() const;  // ends in "/"
    std::string url(std::string_view resource) const { return base().append(resource); }
    std::string manifest(std::string_view resource) const;  // another address every millisecond, so that no copy on the way answers
};
