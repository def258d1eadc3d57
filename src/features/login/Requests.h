// Login requests: first to the account server, then to the server that has the player's club.
#pragma once

#include "tessel/Request.h"

namespace club::login {

Request device();  // fetches the list of servers
Request bulletin(const Value& channel);
Request unitedlogin(const Value& kind, const Value& cuid, const Value& channel, const Value& bichannel,
                    const Value& proof);
Request eBind(const Value& email, const Value& password);
Request create(const Value& aid, const Value& name, const Value& tid);
Request player();

Request biStartup(const Value& step, const Value& seq, const Value& extra = {});

}  // namespace club::login
