// Requests whose bodies need more than the names of their fields.
#include <gtest/gtest.h>

#include "features/draw/Draw.h"
#include "features/escorts/Tours.h"
#include "features/founding/Requests.h"
#include "features/login/Requests.h"
#include "features/peak/Peak.h"
#include "game/account/LoginId.h"
#include "game/pay/RealMoney.h"
#include "game/requests/Shared.h"
#include "libs/Json.h"
#include "support/Client.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

HostOptions phone() {
  HostOptions options;
  options.nativeEventAnswers = {{"GetPhoneType", "P8"},
                                {"GetRatio", Value::list({1920, 1080})},
                                {"GetUDID", "U"},
                                {"SDK_GetAppVerCode", 12}};
  options.systemInfo = {{"processorType", "ARM"}};
  options.flags = {"lang_orv"};
  return options;
}

// The order of the fields doesn't matter.
void expectBody(const Request& request, const std::string& path, const std::string& json) {
  EXPECT_EQ(request.path, path);
  std::string error;
  EXPECT_EQ(request.body, parseJson(json, &error)) << path << ' ' << toJson(request.body) << error;
}

TEST(RequestBodies, OptionalParametersMatchTheServersFormat) {
  Client c(phone());
  expectBody(draw::storeInfo(), "store/info", R"({"ids":[]})");
  expectBody(req::sendRedEnvelope(5, "itemRedPacket"), "guild/sendRedEnvelope",
             R"({"id":5,"type":"itemRedPacket"})");
  expectBody(req::sendRedEnvelope(5), "guild/sendRedEnvelope", R"({"id":5,"type":"signRedPacket"})");
  expectBody(escorts::transportIndex(), "transport/index", R"({"refresh":false})");
  expectBody(peak::peakSwapTeam("3", "x", 1), "peak/swapTeam",
             R"({"order":{"peak1":3,"peak2":0,"peak3":1}})");
}

TEST(RequestBodies, LineUpsMatchTheServersFormat) {
  req::LineUp lineUp{.ptid = 1,
                     .formationID = 2,
                     .init = {{"9", 77}},
                     .teamType = "normal",
                     .keyRoles = {{"captain", 77}, {"other", 1}},
                     .isDefaultFormation = true};
  const std::string same = R"("ptid":1,"formationID":2,"init":{"9":77},"captain":77)";
  expectBody(req::saveLineUp("team/save", lineUp), "team/save",
             '{' + same + R"(,"teamType":"normal","isDefaultFormation":true})");
  lineUp.isDefaultFormation = {};
  expectBody(peak::peakSaveTeam(lineUp), "peak/saveTeam", '{' + same + '}');
}

TEST(RequestBodies, CrestsAndKitsMatchTheServersFormat) {
  expectBody(founding::setTeamLogo("crest3"), "player/teamlogo", R"({"logo":"crest3"})");
  expectBody(founding::changeTeamLogo({{"iconId", 1}, {"borderId", 2}, {"boardId", 3}}), "player/changeLogo",
             R"({"logo":{"figureId":1,"frameId":2,"boardId":3}})");
  const Value home = {{"shirt", 4}, {"logo", 9}};
  const Kits kits{.home = home, .spectators = 6};
  expectBody(founding::setTeamUniform(kits), "player/teamuniform",
             R"({"shirt":{"homeShirt":{"shirt":4,"logo":9}},"spectators":6})");
  expectBody(founding::changeTeamUniform(kits), "player/changeShirt",
             R"({"shirt":{"homeShirt":{"shirt":4}},"spectators":6})");
  EXPECT_FALSE(home.has("logo"));
}

TEST(RequestBodies, DeviceDetailsMatchTheServersFormat) {
  Client c(phone());
  const std::string id = morvid(), common = R"("morvid":")" + id + '"';
  EXPECT_EQ(id.size(), 32);
  EXPECT_EQ(morvid(), id);
  expectBody(payInit("p", true), "pay/init",
             R"({"product":"p","notfull18":0,"device":{)" + common +
                 R"(,"udid":"U","model":"P8","width":1920,"height":1080,"pf":"Linux"}})");
  expectBody(login::eBind("a@b", "pw"), "a/ebind",
             '{' + common + R"(,"email":"a@b","pwd":"pw","confirm":"pw"})");
  expectBody(login::unitedlogin(1, 2, 3, 4, {{"uid", 5}}), "a/login",
             '{' + common + R"(,"udid":"U","pf":1,"cuid":2,"channel":3,"bichannel":4,"uinfo":{"uid":5}})");
  expectBody(login::player(), "player",
             '{' + common + R"(,"plat":"Linux","ver":{},"flags":["lang_orv"],"appver":12,"jsonUpdate":{}})");
  stored::PlayerInfo.set({{"_id", "own"}});
  expectBody(
      login::biStartup("login", 4, {{"cuid", "x"}}), "bi/startup",
      '{' + common +
          R"(,"appVer":"12","udid":"U","model":"P8","processorType":"ARM","ratio":"1080*1920","plat":"Linux","step":"login","seq":4,"pid":"own","sid":"","cuid":"x"})");
  EXPECT_EQ(login::device().body["jsonUpdate"].size(), 6);
}

}  // namespace
}  // namespace club
