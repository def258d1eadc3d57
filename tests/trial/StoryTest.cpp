#include <gtest/gtest.h>

#include "support/Client.h"
#include "trial/GameServer.h"
#include "trial/Story.h"

namespace club {
namespace {

Value ask(GameServer& server, const std::string& path, const Value& body) {
  return readJson(server.answerTo({.path = path, .form = {{"d", writeJson(body)}}}).text)["d"];
}

TEST(TrialStory, IsPlayedByTheElevenThatThePlayerSaved) {
  Client c;
  GameServer server;
  SampleAccount club(10);
  club.serve(server);
  const Value saved = club.reply()["teams"]["teams"][0],
              star = club.card("Ardoisier4", {.lvl = 30, .upgrade = 2});
  const auto striker = [&] {
    const Value side = ask(server, "quest/accept", {{"qid", "Q101"}})["player"];
    Value found;
    for (const Value& athlete : side["athletes"].items())
      if (athlete["role"] == 2) found = athlete;
    return found;
  };
  const Value before = striker();
  saved.set("ptid", saved.take("tid"));
  saved["init"].set("2", star["pcid"]);
  ask(server, "team/save", saved);
  const Value now = striker();
  EXPECT_NE(before["cid"], "Ardoisier4");
  EXPECT_EQ(now["cid"], "Ardoisier4");
  EXPECT_GT(now["abilities"]["pass"].num(), before["abilities"]["pass"].num());
}

}  // namespace
}  // namespace club
