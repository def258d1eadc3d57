// What the home and its dialogs ask for: the daily sign-in, energy, settings and gift codes.
#pragma once

namespace club {

class SampleAccount;
class GameServer;

void serveHome(const SampleAccount& account, GameServer& server);  // `SampleAccount::serve` does

}  // namespace club
