// The way into the game: the account server first, then the server on which the player has his club.
#pragma once

#include "tessel/Request.h"

namespace club::req {

Request device();  // answers with the servers, and with corrections of the static tables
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

// How far the start has come. A field of `extra` takes the place of one of the same name.
Request biStartup(const Value& step, const Value& seq, const Value& extra = {});

// Of the account server
Request checkVersion();
Request checkCheat();  // whether the debug panel may open

}  // namespace club::req
