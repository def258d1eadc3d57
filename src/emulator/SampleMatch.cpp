// A match between two invented clubs of equal strength, for tests and measurements
#include "emulator/Initializer.h"
#include "emulator/formations/Formation.h"

namespace emulator {
namespace {

constexpr std::size_t starterCount = 11, squadSize = 16;

struct Person {
  const char* name;
  char foot;
};

struct Club {
  const char* name;
  int formation;
  Person people[squadSize];
};

constexpr Club portEmber{"Port Ember",
                         10,
                         {{"Tam Orrick", 'R'},
                          {"Jule Varn", 'L'},
                          {"Otis Pell", 'L'},
                          {"Ren Halloway", 'R'},
                          {"Marek Dunn", 'R'},
                          {"Silas Quay", 'R'},
                          {"Ivo Brandt", 'L'},
                          {"Cato Marsh", 'R'},
                          {"Leif Osgood", 'R'},
                          {"Nico Farrow", 'R'},
                          {"Bram Stolt", 'R'},
                          {"Ezra Lunt", 'R'},
                          {"Hugo Tarn", 'L'},
                          {"Dario Wick", 'R'},
                          {"Piet Rusk", 'R'},
                          {"Anders Mole", 'R'}}};

constexpr Club larkholt{"Larkholt",
                        10,
                        {{"Evan Thistle", 'R'},
                         {"Corin Sable", 'R'},
                         {"Pax Merrin", 'L'},
                         {"Joss Kettle", 'R'},
                         {"Abel Norrow", 'L'},
                         {"Theo Gant", 'R'},
                         {"Wim Arden", 'L'},
                         {"Rufus Cole", 'R'},
                         {"Milo Strand", 'R'},
                         {"Gus Ferrand", 'R'},
                         {"Oren Bly", 'R'},
                         {"Finn Dorset", 'R'},
                         {"Lars Umber", 'L'},
                         {"Kit Soames", 'R'},
                         {"Noel Vance", 'R'},
                         {"Hal Crewe", 'R'}}};

constexpr Abilities abilitiesOf(MainRole role) {
  Abilities a;
  a.goalkeeping = a.anticipation = a.commanding = a.composure = a.launching = 4;
  switch (role) {
    case MainRole::Forward:
      a.pass = 65, a.dribble = 125, a.shoot = 130, a.intercept = 60, a.steal = 60;
      break;
    case MainRole::Midfielder:
      a.pass = 76, a.dribble = 110, a.shoot = 70, a.intercept = 92, a.steal = 64;
      break;
    case MainRole::Back: a.pass = 68, a.dribble = 95, a.shoot = 60, a.intercept = 122, a.steal = 72; break;
    case MainRole::Goalkeeper:
      a.goalkeeping = a.anticipation = a.commanding = a.composure = a.launching = 120;
      a.pass = a.dribble = a.shoot = a.intercept = a.steal = 4;
      break;
  }
  return a;
}

TeamRecord makeTeam(const Club& club, TeamRole role, int sign) {
  const auto& formationRoles = formation(club.formation).athletes;
  TeamRecord team;
  team.name = club.name;
  team.role = role;
  team.sign = sign;
  team.formation = club.formation;
  for (std::size_t i = 0; i < squadSize; ++i) {
    // The substitutes have the roles of every second starter.
    const Role usualRole = formationRoles[i < starterCount ? i : 2 * (i - starterCount)].role;
    AthleteRecord athlete;
    athlete.name = club.people[i].name;
    athlete.role = i < starterCount ? usualRole : Role::None;
    athlete.abilities = abilitiesOf(mainRole(usualRole));
    athlete.foot = club.people[i].foot;
    team.athletes.push_back(athlete);
  }
  team.takers = {.captain = formationRoles[7].role,
                 .cornerKicker = formationRoles[2].role,
                 .penaltyKicker = formationRoles[0].role,
                 .freeKickShooter = formationRoles[1].role,
                 .freeKickPasser = formationRoles[3].role};
  return team;
}

}  // namespace

Initializer exampleInitializer(std::int64_t randSeed) {
  Initializer initializer;
  initializer.baseInfo.randSeed = randSeed;
  initializer.baseInfo.matchTime = 2;  // no extra time and no shoot-out
  initializer.player = makeTeam(portEmber, TeamRole::Attack, 1);
  initializer.opponent = makeTeam(larkholt, TeamRole::Defend, -1);
  return initializer;
}

}  // namespace emulator
