/*
 * Sends three requests through a LocalCarrier, lets go of it at once and checks that the replies
 * still come with the next step. The second round uses a new carrier on the same folder, so 7
 * coins and 7 more must make 14.
 */
#include <gtest/gtest.h>

#include "harness/Folder.h"
#include "runtime/core/Text.h"
#include "runtime/time/Steps.h"
#include "runtime/value/Json.h"
#include "standin/LocalCarrier.h"

TEST(LocalCarrier, KeepsTheSessionAndServesAllBeforeItEnds) {
    const StorageFolder folder;
    Files::package = "build/package";
    const std::pair<const char*, Value> calls[] = {
        {"login.in", Person().token()}, {"object.save", R"({"user": {"coins": 7}})"}, {"object.find", "user"}};
    for (const int gold : {7, 14}) {
        Http::carrier = make<LocalCarrier>(folder.path);
        std::vector<std::string> heard;
        for (const auto& [service, data] : calls) {
            const auto gateway = Text::join("https://", LocalCarrier::HOST, "/gateway");
            const auto address = Http::withQuery(gateway, Value::Object{{"target_uri", service}, {"data", data}});
            Http::send({address}, {make<Owner>(), [&](const Http::Reply& reply) { heard.push_back(reply.body); }});
        }
        // Released while the requests are still unanswered; they have to be served nevertheless,
        // in the order sent.
        Http::carrier = nullptr;
        EXPECT_TRUE(heard.empty()) << "replies come with a step";
        Steps::advance(1.0 / 60);
        ASSERT_EQ(heard.size(), 3u);
        EXPECT_EQ(Json::read(heard.back())["user"].at(0)["coins"], gold);
    }
}
