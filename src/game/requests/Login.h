// Login requests: first to the account server, then to the server that has the player's club.
#pragma once

#include "tessel/Request.h"

namespace club::req {

Request device();  // fetches the list of servers
Request bulletin(const Value& channel);
Request unitedlogin(const Value& kind, const Value& cuid, const Value& channel, const Value& bichannel,
                    const Value& proof);
Request eBind(const Value& email, const Value& password);
struct NewClub {
  Value logo, province, city, teamName, clothes;
};
Request create(const Value& aid, const Value& name, const Value& tid, const NewClub& club = {});
Request player();
inline constexpr Endpoint homeBannerAds{"banner/banner"};

Request biStartup(const Value& step, const Value& seq, const Value& extra = {});

Request checkVersion();
Request checkCheat();

}  // namespace club::req
