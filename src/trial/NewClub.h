// A player who comes for the first time: he has no club yet, and founds it step by step.
//
//   SampleAccount account(1);
//   leaveUnfounded(account);
//   account.serve(server);
#pragma once

namespace club {

class SampleAccount;
class GameServer;

void leaveUnfounded(const SampleAccount& account);
void serveFounding(const SampleAccount& account, GameServer& server);  // `SampleAccount::serve` does

}  // namespace club
