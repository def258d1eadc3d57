// Makes an athlete run to a point, and prints the animation clips of his run:  movement-test [X Y]
#include <cstdio>

#include "emulator/Initializer.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/Playback.h"
#include "emulator/harness/Console.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"

using namespace emulator;

namespace {

constexpr double arrived = 0.5, speed = 6;
constexpr Time longestRun = 20_s;

void run(Athlete& athlete, Vec2 target) {
  Match& match = *athlete.match;
  for (; match.currentTime < longestRun && dist(athlete.position, target) > arrived; ++match.currentTime) {
    match.nextTime = match.currentTime + 1;
    playAnimation(athlete);
    moveTo(athlete, target, norm(target - athlete.position), speed, MovePriority::speed);
    adjustCurrentAnimation(athlete);
    const QueuedClip* clip = athlete.clips.currentClip();
    std::printf("%4.1f s  (%6.2f, %6.2f)  %s\n", seconds(match.currentTime), athlete.position.x,
                athlete.position.y, clip ? clip->clip->name.data() : "");
  }
}

}  // namespace

int main(int argc, char** argv) {
  const auto match = makeMatch(exampleInitializer(1));
  Athlete& athlete = *match->playerTeam.athletes[0];
  athlete.position = {};
  run(athlete, {numberArgument<double>(argc, argv, 1, 10), numberArgument<double>(argc, argv, 2, 10)});
  waitForEnterKey();
}
