// Traces a match between two fictional clubs, to find the cause of odd behaviour.
//   trace-match SEED                  prints actions, changes of possession and the log
//   trace-match SEED FROM TO [STEP]   draws seconds FROM to TO as SVG, with one pitch every STEP seconds
#include <cmath>
#include <cstdio>
#include <deque>
#include <string>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/state/Match.h"

using namespace emulator;

namespace {

// ---- Text ----

std::string who(const Athlete* athlete) {
  return athlete ? athlete->name + " (" + std::to_string(athlete->onfieldId) + ")" : "nobody";
}

struct Teller {
  const Athlete& athlete;

  void say(const char* what) const { std::printf("         %s %s\n", who(&athlete).c_str(), what); }

  void operator()(std::monostate) const {}
  void operator()(const output::Catch&) const { say("takes the ball"); }
  void operator()(const output::Intercept&) const { say("cuts out the pass"); }
  void operator()(const output::Steal&) const { say("tackles"); }
  void operator()(const output::Foul&) const { say("fouls"); }
  void operator()(const output::ShootPause&) const {}
  void operator()(const output::ManualOperate&) const { say("waits for the user"); }
  void operator()(const output::Save&) const { say("saves"); }
  void operator()(const output::Dribble& dribble) const {
    say(dribble.stealAthlete  ? "dribbles and will be robbed"
        : dribble.foulAthlete ? "dribbles and will be fouled"
                              : "dribbles");
  }
  void operator()(const output::Pass& pass) const {
    const char* how = pass.type == PassType::High ? "lofts" : "passes";
    const double length = dist(athlete.position, pass.targetPosition);
    say((std::string(how) + " " + std::to_string(std::lround(length)) + " m to " + who(pass.targetAthlete) +
         (pass.interceptAthlete ? ", but " + who(pass.interceptAthlete) + " will get it" : ""))
            .c_str());
  }
  void operator()(const ShootAction& shot) const {
    char text[100];
    const char* result = shot.isGoal        ? "a goal"
                         : shot.isShootWide ? "wide"
                         : shot.isBounced   ? "parried"
                                            : "caught";
    std::snprintf(text, sizeof text, "%s from %.0f m (%.0f %%): %s",
                  shot.isBeingPrepared ? "gets ready to shoot" : "shoots",
                  dist(athlete.position, enemyGoal(athlete)), shot.goalProbability * 100, result);
    say(text);
  }
};

struct Printer : LogSink {
  void write(std::string_view line) override {
    std::printf("       | %.*s\n", int(line.size()), line.data());
  }
};

void tell(Match& match) {
  Printer printer;
  match.log = &printer;
  const Athlete* owner = nullptr;
  MatchState state = match.state;
  while (match.state != MatchState::GameOver) {
    nextKeyFrame(match);
    if (match.state != state) {
      std::printf("%6.1f == %s, %d : %d\n", seconds(match.currentTime), stateName(match.state),
                  match.playerTeam.score, match.opponentTeam.score);
      state = match.state;
    }
    if (match.ball.owner != owner) {
      owner = match.ball.owner;
      std::printf("%6.1f -> %s at (%.0f, %.0f)\n", seconds(match.currentTime), who(owner).c_str(),
                  match.ball.position.x, match.ball.position.y);
    }
    forEachAthlete(match, [](Athlete& athlete) { std::visit(Teller{athlete}, athlete.outputs.action); });
  }
}

// ---- Drawing: numbered dots with lines of sight, and the path of the last second. North is at the top. ----

constexpr double gap = 6, title = 6, scale = 4;
constexpr int columns = 4;
constexpr std::size_t trail = 10;

using Places = std::array<Vec2, 2 * teamSize + 1>;  // positions by on-field id; index 0 is the ball

Places placesOf(Match& match) {
  Places places{};
  places[0] = match.ball.position;
  forEachAthlete(match, [&](Athlete& athlete) { places[std::size_t(athlete.onfieldId)] = athlete.position; });
  return places;
}

void drawTrail(const std::deque<Places>& places, std::size_t index, const char* colour) {
  std::printf("<polyline fill='none' stroke='%s' stroke-width='.3' points='", colour);
  for (const Places& at : places) std::printf("%.1f,%.1f ", at[index].x, -at[index].y);
  std::printf("'/>");
}

void drawPitch(Match& match, const std::deque<Places>& places, int index) {
  std::printf("<g transform='translate(%g %g)'>",
              (index % columns) * (field::width + gap) + field::halfWidth + gap / 2,
              (index / columns) * (field::length + gap + title) + field::halfLength + title);
  std::printf(
      "<rect x='-37' y='-55' width='74' height='110' fill='#7a5' stroke='#fff' stroke-width='.4'/>"
      "<path d='M-37 0H37M-20.16 55V38.5H20.16V55M-20.16-55V-38.5H20.16V-55' fill='none' stroke='#fff' "
      "stroke-width='.4'/><path d='M-3.66 55H3.66M-3.66-55H3.66' stroke='#fff' stroke-width='1.5'/>"
      "<text x='-37' y='-56.5' font-size='4'>%.1f s %s %d : %d</text>",
      seconds(match.currentTime), stateName(match.state), match.playerTeam.score, match.opponentTeam.score);
  forEachAthlete(match, [&](Athlete& a) {
    const char* colour = a.team->isPlayerTeam ? "#c22" : "#24c";
    drawTrail(places, std::size_t(a.onfieldId), colour);
    std::printf("<line x1='%.1f' y1='%.1f' x2='%.1f' y2='%.1f' stroke='%s' stroke-width='.5'/>", a.position.x,
                -a.position.y, a.position.x + 2 * a.bodyDirection.x, -a.position.y - 2 * a.bodyDirection.y,
                colour);
    std::printf("<circle cx='%.1f' cy='%.1f' r='1.2' fill='%s'%s/>", a.position.x, -a.position.y, colour,
                &a == match.ball.owner ? " stroke='#fff' stroke-width='.5'" : "");
    std::printf("<text x='%.1f' y='%.1f' font-size='2.6'>%d</text>", a.position.x + 1.3, -a.position.y - 1,
                a.onfieldId);
  });
  drawTrail(places, 0, "#fff");
  std::printf("<circle cx='%.1f' cy='%.1f' r='.7' fill='#fff' stroke='#000' stroke-width='.2'/></g>\n",
              match.ball.position.x, -match.ball.position.y);
}

void film(Match& match, double from, double to, double step) {
  const int count = int((to - from) / step) + 1, rows = (count + columns - 1) / columns;
  const double width = columns * (field::width + gap), height = rows * (field::length + gap + title);
  std::printf(
      "<svg xmlns='http://www.w3.org/2000/svg' width='%g' height='%g' viewBox='0 0 %g %g' "
      "font-family='sans-serif'>",
      width * scale, height * scale, width, height);
  std::deque<Places> places;
  for (int drawn = 0; drawn < count && match.state != MatchState::GameOver;) {
    nextKeyFrame(match);
    places.push_back(placesOf(match));
    if (places.size() > trail) places.pop_front();
    if (match.currentTime >= frames(from + drawn * step)) drawPitch(match, places, drawn++);
  }
  std::printf("</svg>\n");
}

}  // namespace

int main(int argc, char** argv) {
  const double step = numberArgument<double>(argc, argv, 4, 1);
  if ((argc != 2 && argc != 4 && argc != 5) || !(step > 0)) {
    std::fprintf(stderr, "usage: trace-match SEED [FROM TO [STEP]]\n");
    return 2;
  }
  const auto match = makeMatch(exampleInitializer(numberArgument(argc, argv, 1, 0)));
  if (argc == 2) {
    tell(*match);
  } else {
    film(*match, numberArgument<double>(argc, argv, 2, 0), numberArgument<double>(argc, argv, 3, 0), step);
  }
}
