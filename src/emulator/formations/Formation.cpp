#include "emulator/formations/Formation.h"

#include <stdexcept>
#include <string>

#include "emulator/formations/roleTables.h"

namespace emulator {

namespace {

using namespace formations;

struct Row {
  std::string_view name;
  int roles[10];  // without the goalkeeper
  int centerDirectFreeKickWall[5], rightCenterDirectFreeKickWall[5];
};

// clang-format off
constexpr Row rows[formationCount] = {
    //        name                      roles                                      wall (ball on left)    wall (ball on right)
    /*  1 */ {"4-1-2-1-2",              {2, 4, 8, 12, 14, 18, 21, 22, 24, 25},     {4, 8, 12, 14, 18},    {2, 8, 12, 14, 18}},
    /*  2 */ {"平行3-5-2",              {2, 4, 11, 12, 13, 14, 15, 22, 23, 24},    {4, 11, 14, 15, 12},   {2, 11, 12, 15, 13}},
    /*  3 */ {"单后腰4-5-1",            {3, 6, 10, 12, 14, 18, 21, 22, 24, 25},    {6, 10, 12, 14, 18},   {6, 10, 12, 14, 18}},
    /*  4 */ {"双后腰4-5-1",            {3, 6, 10, 13, 17, 19, 21, 22, 24, 25},    {6, 10, 13, 19, 17},   {6, 10, 13, 17, 19}},
    /*  5 */ {"中路坚守4-2-2-2",        {2, 4, 12, 14, 17, 19, 21, 22, 24, 25},    {4, 12, 14, 19, 17},   {2, 12, 14, 17, 19}},
    /*  6 */ {"双后腰4-2-3-1",          {3, 6, 8, 10, 17, 19, 21, 22, 24, 25},     {6, 8, 10, 19, 17},    {6, 8, 10, 17, 19}},
    /*  7 */ {"中路进攻4-2-3-1",        {3, 7, 8, 9, 12, 14, 21, 22, 24, 25},      {7, 8, 9, 14, 12},     {7, 8, 9, 12, 14}},
    /*  8 */ {"两翼齐飞4-2-3-1",        {3, 6, 8, 10, 12, 14, 21, 22, 24, 25},     {6, 8, 10, 14, 12},    {6, 8, 10, 12, 14}},
    /*  9 */ {"4-4-1-1",                {3, 8, 11, 12, 14, 15, 21, 22, 24, 25},    {8, 11, 14, 15, 12},   {8, 11, 12, 15, 14}},
    /* 10 */ {"平行4-4-2",              {2, 4, 11, 12, 14, 15, 21, 22, 24, 25},    {4, 11, 14, 15, 12},   {2, 11, 12, 15, 14}},
    /* 11 */ {"菱形中场4-4-2",          {2, 4, 8, 11, 15, 18, 21, 22, 24, 25},     {4, 8, 11, 15, 18},    {2, 8, 11, 15, 18}},
    /* 12 */ {"翼卫5-3-2",              {2, 4, 12, 13, 14, 16, 20, 22, 23, 24},    {4, 13, 14, 20, 12},   {2, 12, 13, 16, 14}},
    /* 13 */ {"单后腰5-3-2",            {2, 4, 12, 14, 18, 21, 22, 23, 24, 25},    {4, 12, 14, 24, 18},   {2, 12, 14, 22, 18}},
    /* 14 */ {"单后腰翼卫5-3-2",        {2, 4, 12, 14, 16, 18, 20, 22, 23, 24},    {4, 14, 16, 20, 12},   {2, 12, 16, 20, 14}},
    /* 15 */ {"翼卫5-2-1-2",            {2, 4, 8, 12, 14, 16, 20, 22, 23, 24},     {4, 8, 14, 20, 12},    {2, 8, 12, 16, 14}},
    /* 16 */ {"5-2-3",                  {2, 3, 4, 12, 14, 21, 22, 23, 24, 25},     {3, 4, 12, 14, 21},    {2, 3, 12, 14, 25}},
    /* 17 */ {"5-4-1",                  {3, 11, 12, 14, 15, 21, 22, 23, 24, 25},   {11, 12, 14, 15, 21},  {11, 12, 14, 15, 25}},
    /* 18 */ {"纸飞机",                 {3, 8, 12, 14, 16, 18, 20, 22, 23, 24},    {8, 14, 16, 20, 12},   {8, 12, 16, 20, 14}},
    /* 19 */ {"单后腰4-3-3",            {2, 3, 4, 12, 14, 18, 21, 22, 24, 25},     {3, 4, 12, 14, 18},    {2, 3, 12, 14, 18}},
    /* 20 */ {"两翼齐飞4-1-3-2",        {2, 4, 11, 13, 15, 18, 21, 22, 24, 25},    {4, 11, 13, 15, 18},   {2, 11, 13, 15, 18}},
    /* 21 */ {"中路进攻4-1-3-2",        {2, 4, 12, 13, 14, 18, 21, 22, 24, 25},    {4, 12, 13, 14, 18},   {2, 12, 13, 14, 18}},
    /* 22 */ {"4-1-4-1",                {3, 11, 12, 14, 15, 18, 21, 22, 24, 25},   {11, 12, 14, 15, 18},  {11, 12, 14, 15, 18}},
    /* 23 */ {"右边锋4-1-4-1",          {3, 7, 10, 11, 14, 18, 21, 22, 24, 25},    {7, 10, 11, 14, 18},   {7, 10, 11, 14, 18}},
    /* 24 */ {"左边锋4-1-4-1",          {3, 6, 9, 12, 15, 18, 21, 22, 24, 25},     {6, 9, 12, 15, 18},    {6, 9, 12, 15, 18}},
    /* 25 */ {"双后腰4-4-2",            {2, 4, 11, 15, 17, 19, 21, 22, 24, 25},    {4, 11, 15, 19, 17},   {2, 11, 15, 17, 19}},
    /* 26 */ {"双后腰4-2-4",            {2, 4, 6, 10, 17, 19, 21, 22, 24, 25},     {4, 6, 10, 19, 17},    {2, 6, 10, 17, 19}},
    /* 27 */ {"4-2-4",                  {2, 4, 6, 10, 12, 14, 21, 22, 24, 25},     {4, 6, 10, 14, 12},    {2, 6, 10, 12, 14}},
    /* 28 */ {"无锋4-2-4",              {6, 7, 9, 10, 17, 19, 21, 22, 24, 25},     {6, 9, 10, 19, 17},    {6, 7, 10, 17, 19}},
    /* 29 */ {"4-3-1-2",                {2, 4, 8, 12, 13, 14, 21, 22, 24, 25},     {4, 8, 13, 14, 12},    {2, 8, 12, 13, 14}},
    /* 30 */ {"圣诞树",                 {3, 7, 9, 12, 13, 14, 21, 22, 24, 25},     {7, 9, 13, 14, 12},    {7, 9, 12, 13, 14}},
    /* 31 */ {"4-3-3",                  {2, 3, 4, 12, 13, 14, 21, 22, 24, 25},     {3, 4, 13, 14, 12},    {2, 3, 12, 13, 14}},
    /* 32 */ {"边锋4-3-3",              {1, 3, 5, 12, 13, 14, 21, 22, 24, 25},     {1, 5, 13, 14, 12},    {1, 5, 12, 13, 14}},
    /* 33 */ {"边路4-3-3",              {1, 3, 5, 11, 13, 15, 21, 22, 24, 25},     {1, 5, 11, 15, 13},    {1, 5, 11, 15, 13}},
    /* 34 */ {"双后腰4-4-1-1",          {3, 8, 11, 15, 17, 19, 21, 22, 24, 25},    {8, 11, 15, 19, 17},   {8, 11, 15, 17, 19}},
    /* 35 */ {"平行4-5-1",              {3, 11, 12, 13, 14, 15, 21, 22, 24, 25},   {11, 13, 14, 15, 12},  {11, 12, 13, 15, 14}},
    /* 36 */ {"菱形中场3-5-2",          {2, 4, 8, 11, 13, 15, 18, 22, 23, 24},     {4, 8, 11, 15, 13},    {2, 8, 11, 15, 13}},
    /* 37 */ {"双后腰3-5-2",            {2, 4, 11, 13, 15, 17, 19, 22, 23, 24},    {4, 11, 13, 15, 17},   {2, 11, 13, 15, 17}},
    /* 38 */ {"3-4-1-2",                {2, 4, 8, 11, 12, 14, 15, 22, 23, 24},     {4, 8, 11, 15, 12},    {2, 8, 11, 15, 12}},
    /* 39 */ {"3-4-2-1",                {3, 7, 9, 11, 12, 14, 15, 22, 23, 24},     {7, 9, 11, 15, 12},    {7, 9, 11, 15, 12}},
    /* 40 */ {"防守型3-4-2-1",          {3, 12, 14, 16, 17, 19, 20, 22, 23, 24},   {12, 14, 16, 20, 17},  {12, 14, 16, 20, 17}},
    /* 41 */ {"3-4-3",                  {2, 3, 4, 11, 12, 14, 15, 22, 23, 24},     {3, 4, 11, 15, 12},    {2, 3, 11, 15, 12}},
    /* 42 */ {"边锋3-4-3",              {1, 3, 5, 11, 12, 14, 15, 22, 23, 24},     {1, 5, 11, 15, 12},    {1, 5, 11, 15, 12}},
    /* 43 */ {"边路3-4-3",              {1, 3, 5, 11, 12, 14, 15, 21, 23, 25},     {1, 5, 11, 15, 12},    {1, 5, 11, 15, 12}},
    /* 44 */ {"菱形中场3-4-3",          {2, 3, 4, 8, 11, 15, 18, 22, 23, 24},      {3, 4, 8, 15, 18},     {2, 3, 8, 11, 15}},
    /* 45 */ {"2-5-3",                  {2, 3, 4, 11, 12, 13, 14, 15, 22, 24},     {3, 4, 11, 14, 12},    {2, 3, 12, 15, 13}},
    /* 46 */ {"WM阵",                   {3, 6, 10, 12, 14, 17, 19, 21, 23, 25},    {6, 10, 12, 14, 17},   {6, 10, 12, 14, 17}},
};
// clang-format on

constexpr int centralRole(int line) { return line * 5 - 2; }
constexpr int mirroredRole(int role) { return (lineOf(Role(role)) - 1) * 5 + 6 - positionInLine(Role(role)); }

constexpr Vec2 mirrored(Vec2 v) { return {-v.x, v.y}; }

constexpr PositionsRow mirrored(const PositionsRow& row) {
  return {row.key,
          mirrored(row.kickOff),
          mirrored(row.kickOffDefending),
          mirrored(row.goalKick),
          mirrored(row.goalKickDefending),
          mirrored(row.penaltyKick),
          mirrored(row.penaltyKickDefending)};
}

constexpr AreaRow mirrored(AreaRow row) {
  Area& area = row.area;
  area.centerX.offset = -area.centerX.offset;
  area.centerX.curve = -area.centerX.curve;
  area.centerY.sideways = -area.centerY.sideways;
  area.xLimits = {-area.xLimits.max, -area.xLimits.min};
  return row;
}

template <class Table>
constexpr auto find(const Table& table, int role, bool isWide) {
  for (const bool asWide : {isWide, false}) {
    for (const auto& row : table) {
      if (row.key.role == role && row.key.isWide == asWide) return row;
    }
    for (const auto& row : table) {
      if (row.key.role == mirroredRole(role) && row.key.isWide == asWide) return mirrored(row);
    }
  }
  throw std::logic_error("a role has no row in the tables of places and areas");
}

constexpr FormationRole makeFormationRole(int role, std::size_t index, bool isWide) {
  const PositionsRow positions = find(rolePositions, role, isWide);
  const FreeKickRow& freeKick = centerDirectFreeKicks[index];
  return {Role(role),
          {index == 0 ? kickOffTakerPosition : positions.kickOff, positions.goalKick, positions.penaltyKick,
           freeKick.attack, find(attackAreas, role, isWide).area},
          {positions.kickOffDefending, positions.goalKickDefending, positions.penaltyKickDefending,
           freeKick.defense, find(defenseAreas, role, isWide).area}};
}

constexpr Formation build(const Row& row) {
  Formation formation{};
  formation.formationName = row.name;
  const auto hasRole = [&](int role) {
    for (const int fieldedRole : row.roles) {
      if (fieldedRole == role) return true;
    }
    return false;
  };

  for (std::size_t i = 0; i < 10; ++i) {
    const int role = row.roles[i];
    if (i > 0 && role <= row.roles[i - 1]) throw std::logic_error("a formation's roles must ascend");
    formation.athletes[i] = makeFormationRole(role, i, hasRole(centralRole(lineOf(Role(role)))));
  }
  formation.athletes[10] = makeFormationRole(number(Role::Goalkeeper), 10, false);
  for (std::uint8_t i = 0; i < formation.athletes.size(); ++i)
    formation.slotOfRole[static_cast<std::size_t>(number(formation.athletes[i].role))] = i + 1;

  for (std::size_t i = 0; i < 5; ++i) {
    const int left = row.centerDirectFreeKickWall[i], right = row.rightCenterDirectFreeKickWall[i];
    if (!hasRole(left) || !hasRole(right)) throw std::logic_error("a wall names a role that isn't fielded");
    formation.centerDirectFreeKickWall[i] = Role(left);
    formation.rightCenterDirectFreeKickWall[i] = Role(right);
  }

  formation.kickOffPlayerRole = formation.athletes[0].role;
  // The back in the middle, or else the left centre-back
  formation.kickOffPassTargetPlayerRole = Role(hasRole(23) ? 23 : 22);
  // In a formation with four backs, these are the left back, the right centre-back and the right back.
  formation.leftSideThrowInPlayerRole = formation.athletes[6].role;
  formation.backLineAthleteRole = formation.athletes[8].role;
  formation.rightSideThrowInPlayerRole = formation.athletes[9].role;
  return formation;
}

constexpr auto allFormations = [] {
  std::array<Formation, formationCount> built{};
  for (std::size_t i = 0; i < built.size(); ++i) built[i] = build(rows[i]);
  return built;
}();

}  // namespace

void Formation::refuse(Role role) const {
  throw std::out_of_range(std::string(formationName) + " has no role " + std::to_string(number(role)));
}

const Formation& formation(int id) {
  if (id < 1 || id > formationCount) throw std::out_of_range("no formation " + std::to_string(id));
  return allFormations[static_cast<std::size_t>(id - 1)];
}

bool hasSameRoles(const Formation& formation, std::span<const Role> roles) {
  std::uint32_t missing = 0;
  for (const FormationRole& formationRole : formation.athletes) missing |= 1u << number(formationRole.role);
  for (const Role role : roles) missing ^= 1u << number(role);  // a role that appears twice leaves a bit set
  return missing == 0 && roles.size() == formation.athletes.size();
}

}  // namespace emulator
