// A player who comes for the first time: he has no club yet, and founds it step by step.
//
//   SampleAccount club(1);
//   leaveUnfounded(club);
//   club.serve(server);
#pragma once

namespace club {

class SampleAccount;

void leaveUnfounded(const SampleAccount& club);

}  // namespace club
