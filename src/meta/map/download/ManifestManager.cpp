/*
 * Keeps a database row for each package, with its version and two flags, and hands the versions to
 * the download queue as paths. build() has to come first; loadSection() and checkVersion() then
 * wait for the server's answer where needed and end in fetch(). A row starts with both flags 0,
 * gets `loaded` when its package is asked for and `finished` when it is unpacked, and a new
 * version sets both back.
 */
#include "meta/map/download/ManifestManager.h"

#include "base/config/Configuration.h"
#include "base/net/ApiRequest.h"
#include "engine/device/DeviceNetController.h"
#include "meta/map/section/SectionManager.h"
#include "runtime/core/Log.h"
#include "runtime/storage/Files.h"
#include "runtime/value/Json.h"

namespace {

const std::string MANIFEST = Text::join(Configuration::platform(), "-manifest");

void complain(const Database::Error& error) { trace("ManifestManager - an error occured: ", error.what()); }

// A version is also the package's path below the server's root, such as "v2/section_12.zip", and may lead nowhere else.
bool isVersion(const std::string& path) {
    // The letter is unsigned because std::isalnum() is undefined for negative values, which a
    // plain char may have.
    const auto isPlain = [](unsigned char letter) {
        return std::isalnum(letter) || std::string_view("/._-").find(char(letter)) != std::string_view::npos;
    };
    // "v2/../a.zip" fails for its dots and "a:b.zip" for the colon. An empty path passes all_of()
    // but not ends_with().
    return std::all_of(path.begin(), path.end(), isPlain) && path.ends_with(".zip") && !path.starts_with('/') &&
           path.find("..") == path.npos;
}

}

ManifestManager::ManifestManager() : downloads(make<DownloadManager>(Configuration::sections().base(), RETRIES)) {}

void ManifestManager::build() {
    try {
        open();
    } catch (const Database::Error& error) {
        complain(error);
        // From here on ask() returns empty lists, and the callers go on as if no section were
        // known.
        database = nullptr;
    }
}

void ManifestManager::askServer(const Callback& then) {
    waiting.push_back(then);
    if (isAsking) return;
    // Being offline counts as an answer, so those waiting are called at once and can use the rows
    // already there.
    if (!DeviceNetController::getInstance().hasInternet()) return onAnswer();
    isAsking = true;
    // Success and failure both end in onAnswer(); otherwise the waiting callbacks would never run.
    make<ApiRequest>(Configuration::sections().manifest(MANIFEST), "", Value(), OnReply(this, &ManifestManager::onManifest), RETRIES,
                     OnError(this, &ManifestManager::onAnswer));
}

void ManifestManager::open() {
    const auto file = Files::storage / "ManifestManager.db";
    const auto start = [&] {
        database = std::make_unique<Database>(file);
        database->run(
            "CREATE TABLE IF NOT EXISTS sections (name TEXT PRIMARY KEY NOT NULL, version TEXT, loaded BOOLEAN, finished BOOLEAN)");
        // What was asked for and never came is asked for again.
        database->run("UPDATE sections SET loaded = 0 WHERE loaded = 1 AND finished = 0");
    };
    // Has to be asked before start(), which creates the file.
    const bool isNew = !std::filesystem::exists(file);
    try {
        start();
    } catch (const Database::Error& error) {
        // Only a damaged file is replaced. Other errors go up to build(), which does without a
        // database.
        if (!error.isDamaged) throw;
        // Closes the file before it is moved aside.
        database = nullptr;
        Files::setAside(file);
        start();
        // The replacement is empty although `isNew` is false, so it is filled here.
        return seed();
    }
    if (isNew) seed();
}

void ManifestManager::seed() {
    try {
        // A missing manifest reads as an empty object and adds no rows.
        const auto shipped = Json::read(Files::read(Files::package / (MANIFEST + ".json")).value_or("{}"));
        database->transaction([&] {
            Statement insert("INSERT OR REPLACE INTO sections VALUES (:name, :version, 0, 0)");
            for (const auto& [name, version] : shipped.object()) {
                insert.parameters = Value::Object{{":name", name}, {":version", version.toText()}};
                database->run(insert);
            }
        });
    } catch (const Json::ReadError& error) {
        // Only unreadable JSON ends here; a database error goes on to build().
        trace("[ManifestManager] ", MANIFEST, ": ", error.what());
    }
}

// What the server doesn't mention stays.
void ManifestManager::onManifest(const Value& manifest) {
    try {
        if (database) {
            database->transaction([&] {
                // With an unchanged version the WHERE fails and the flags stay, so nothing is
                // fetched twice. From "v1/a.zip" to "v2/a.zip" both go back to 0.
                Statement update(
                    "INSERT INTO sections VALUES (:name, :version, 0, 0) ON CONFLICT (name) DO UPDATE "
                    "SET version = :version, loaded = 0, finished = 0 WHERE version <> :version");
                for (const auto& [name, version] : manifest.object()) {
                    if (!isVersion(version.toText())) {
                        trace("[ManifestManager] ", name, ": no path of a package");
                        continue;
                    }
                    update.parameters = Value::Object{{":name", name}, {":version", version.toText()}};
                    database->run(update);
                }
            });
        }
    } catch (const Database::Error& error) {
        complain(error);
    }
    // Kept even if the database failed, since isSameVersion() needs only this.
    serverManifest = manifest;
    onAnswer();
}

void ManifestManager::onAnswer() {
    isAsking = false;
    isAnswered = true;
    // The list is emptied before the calls, so a callback that asks again joins a new list instead
    // of changing the one being walked.
    for (const auto& then : std::exchange(waiting, {})) then();
}

void ManifestManager::loadSection(int id, const Callback& callback) {
    const Callback load(this, [this, id, callback] { fetch(id, callback); });
    // Stricter than checkVersion(): after a failed answer there is still no manifest, so each call
    // asks the server again.
    if (serverManifest.isObject()) return load();
    askServer(load);
}

void ManifestManager::checkVersion(int id) {
    const Callback check(this, [this, id] {
        const auto rows = ask("SELECT loaded, finished FROM sections WHERE name = :name", id);
        if (rows.empty()) return;
        // With `loaded` 1 and `finished` 0 the package has been asked for already, and nothing
        // happens. With both 1, it is fetched only if the resources are gone.
        const bool isLost = rows.front()["finished"].toBool() && !SectionManager::getInstance().hasResources(id);
        if (isLost || !rows.front()["loaded"].toBool()) fetch(id, {});
    });
    if (isAnswered) return check();
    askServer(check);
}

bool ManifestManager::isLoaded(int id) { return !ask("SELECT name FROM sections WHERE name = :name AND loaded = 1", id).empty(); }

bool ManifestManager::isUnpacked(int id) { return !ask("SELECT name FROM sections WHERE name = :name AND finished = 1", id).empty(); }

bool ManifestManager::isSameVersion(const std::string& name, const std::string& version) const {
    // A package that the server didn't name falls back to `version` itself and so counts as the
    // same.
    return serverManifest[name].toText(version) == version;
}

void ManifestManager::fetch(int id, const Callback& callback) {
    const auto rows = ask("SELECT version FROM sections WHERE name = :name", id);
    if (rows.empty()) return callback();  // nobody has it
    // Set before the download, so that checkVersion() doesn't ask again meanwhile. After a failure
    // the row stays like this until open() resets it or a new version comes, but loadSection()
    // fetches regardless.
    ask("UPDATE sections SET loaded = 1, finished = 0 WHERE name = :name", id);
    downloads->add(rows.front()["version"].toText(), {this, [this, id, callback](bool isThere) {
                                                          if (isThere) ask("UPDATE sections SET finished = 1 WHERE name = :name", id);
                                                          callback();
                                                      }});
}

// A failed question has no answer.
Value::List ManifestManager::ask(const char* statement, int id) {
    if (!database) return {};
    try {
        // Section 12 on Android becomes "android/section_12.zip", which must match the manifest's
        // keys.
        return database->run(statement, Value::Object{{":name", Text::join(Configuration::platform(), "/section_", id, ".zip")}});
    } catch (const Database::Error& error) {
        complain(error);
        return {};
    }
}
