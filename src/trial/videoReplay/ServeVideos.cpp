// Replays of the player's latest matches
#include "trial/Serve.h"

namespace club {
namespace {

constexpr size_t maxRecordings = 5;

Value videosOf(const TrialClub& club) {
  return club.modeState("videos", {{"lastId", 0}, {"list", Value::list()}});
}

Value sideOf(const PlayedMatch& played, const char* side) {
  const Value team = played.match[side];
  return {{"name", team["teamName"]},
          {"logo", team["logo"].clone()},
          {"score", played.statistics[side]["score"].num()}};
}

REGISTER(AfterMatch, [](const TrialClub& club, const PlayedMatch& played, const Value&) {
  if (played.request["isGiveUp"].isTruthy()) return;
  const Value videos = videosOf(club), list = videos["list"], baseInfo = played.match["baseInfo"];
  list.push({{"vid", videos.add("lastId", 1)},
             {"cate", baseInfo["matchType"]},
             {"home", baseInfo["home"]},
             {"p", sideOf(played, "player")},
             {"o", sideOf(played, "opponent")},
             {"ver", played.request["version"]},
             {"video", played.recording()}});
  if (list.size() > maxRecordings) list.take(0);
});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("video/info", [=](const Value&) -> Value {
    const Value list = Value::list(), recordings = videosOf(club)["list"];
    for (size_t index = recordings.size(); index-- > 0;) {
      const Value row = recordings[index].clone();
      row.take("video");
      list.push(row);
    }
    return {{"list", list}};
  });
  server.on("video/video", [=](const Value& body) -> Value {
    for (const Value& match : videosOf(club)["list"].items())
      if (match["vid"].text() == body["vid"].text()) return {{"video", replayOf(match["video"])}};
    throw Refused{"This replay is no longer available."};
  });
});

}  // namespace
}  // namespace club
