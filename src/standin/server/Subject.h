#pragma once
#include "standin/server/ServiceCall.h"

// A part of the local server's work. Each file in subjects/ has one, and needs no mention anywhere else:
//
//     const Subject codes({.tables = {"CREATE TABLE IF NOT EXISTS …"}, .services = {{"mobile/redeem_code", redeem}}});
struct SubjectParts {
    // The reply is a record, or nothing; the server adds success: "true" where it says neither that nor `error`.
    using Service = Value (*)(ServiceCall& call);

    std::vector<const char*> tables = {};
    std::vector<std::pair<std::string_view, Service>> services = {};

    // What the subject has to add to the records of "object/find".
    void (*describePlayer)(ServiceCall& call, Value& record) = nullptr;
    void (*describeFriend)(ServiceCall& call, const Account& other, Value& record) = nullptr;
};

struct Subject : SubjectParts {
    explicit Subject(SubjectParts parts) : SubjectParts(std::move(parts)) { all().push_back(this); }

    static std::vector<const Subject*>& all() {
        static std::vector<const Subject*> subjects;
        return subjects;
    }
};
