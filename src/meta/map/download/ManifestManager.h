#pragma once
#include <memory>

#include "meta/map/download/DownloadManager.h"
#include "runtime/storage/Database.h"

// Knows the packages of the map's sections by their versions, and which of them this device has asked for: in a database of its own, from
// the manifest that ships, brought up to date by the server's.
class ManifestManager : public Owner {
public:
    static constexpr int RETRIES = 3;

    ManifestManager();
    void build();

    // Brings a section's files onto the device. The callback comes when they are there, or can't be had.
    void loadSection(int id, const Callback& callback);
    // Fetches the section's package when there is a newer one, or when its files are missing.
    void checkVersion(int id);

    bool isLoaded(int id);    // the section's package has been asked for, in its present version
    bool isUnpacked(int id);  // and its files are on the device
    // False only when the server has named another version of that package.
    bool isSameVersion(const std::string& name, const std::string& version) const;

private:
    void open();
    void seed();
    void askServer(const Callback& then);
    void onManifest(const Value& manifest);
    void onAnswer();
    void fetch(int id, const Callback& callback);
    Value::List ask(const char* statement, int id);

    std::unique_ptr<Database> database;  // none when the disk refuses
    Ref<DownloadManager> downloads;
    Value serverManifest;                       // none until it has come
    bool isAsking = false, isAnswered = false;  // for it; an answer may be a failure
    std::vector<Callback> waiting;
};
