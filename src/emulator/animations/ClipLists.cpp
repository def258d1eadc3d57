/*
 * Turns two compile-time tables of clip names into lists of clip ids, and answers which clips
 * serve a tag or may follow a given clip under a tag. Both tables are parsed once, on the first
 * query, into a constant object that later queries only read. A follow-up query maps the current
 * clip to a pace, by its speed at the point where the next clip takes over, and then picks the
 * list for that pace and tag. A misspelt clip name or a tag without clips shows up as a
 * `std::logic_error` from the first query, not as a build error.
 */
#include "emulator/animations/ClipLists.h"

#include <array>
#include <stdexcept>
#include <string>
#include <vector>

#include "emulator/animations/ClipTable.h"
#include "emulator/libs/Vec2.h"

// These lists affect play most:
//   - `TurnAdjust`: fast clips bring attackers to the goal more often, and short clips help defenders.
//   - `Steal`, `SlidingTackle` and `Foul`: clips that cover more distance lead to more duels.
//   - one-touch passes and shots: clips with wider angle ranges lead to quicker attacks and longer shots.
// Before you change a list, read "Changing the play" in MATCHES.md.

namespace emulator {
namespace {

// One row of `tagTable`. The names in `clips` are separated by single spaces, so where a long list
// is split over several string literals, each literal but the last must end with a space.
// Otherwise the names on both sides of the break join, and `parse` looks them up as one.
struct TaggedNames {
  Tag tag;
  std::string_view name;
  std::string_view clips;
};

// Spells the tag once for both the enum value and its printed name: `CLIPS(ThrowInLong, "A01_8")`
// becomes `{Tag::ThrowInLong, "ThrowInLong", "A01_8"}`.
#define CLIPS(tag, clips) {Tag::tag, #tag, clips}

// clang-format off
constexpr TaggedNames tagTable[] = {
    CLIPS(Stay, "A05_1 A05_2 A05_3 A05_4 A05_5 A05_6 A05_7 A05_8 A05_9 A05_10 A05_11 A05_12 A05_13"),
    CLIPS(OpeningStand, "A05_6 A05_7 A05_8 A05_10 A05_11 A05_12 A05_13"),
    CLIPS(PreKickOff, "A01_2 A01_6"),
    CLIPS(StayCelebrate, "F_D001 F_D002 F_D003 F_D004 F_D005 F_D006 F_D007 F_D008 F_D009 F_D010"),
    CLIPS(CornerStay, "A05_2 A05_3 A05_4 A05_5 A05_7 A05_9 A05_11"),
    CLIPS(CornerStayDef, "A05_1 A05_2 A05_3 A05_4 A05_8 A05_10 A05_12"),
    CLIPS(Wall, "E_Q007 E_Q009"),
    CLIPS(WallStand, "E_Q001 E_Q006"),

    CLIPS(StayCatch, "C_J002 C_J054"),
    CLIPS(StayCatchGroundDef,
          "C_J054 C_J024 C_J024_1 C_J024_2 C_J025 C_J025_1 C_J025_2 C_J026 C_J026_1 C_J026_2 C_J027 C_J027_2"),
    CLIPS(StayCatchGroundNoDef, "C_J054 C_J006 C_J003 C_J024 C_J024_1 C_J025 C_J026 C_J026_1 C_J005 C_J027"),
    CLIPS(StayCatchGroundNoDefBack,
          "C_J006 C_J002 C_J024 C_J024_1 C_J025_1 C_J026_1 C_J026_2 C_J005 C_J027_2 C_J001 C_J004"),
    CLIPS(StayCatchGroundNoDefFront, "C_J054 C_J024 C_J024_1 C_J025 C_J026 C_J026_1 C_J027"),
    CLIPS(StayCatchHighDef, "C_J056 C_J045"),
    CLIPS(StayCatchHighNoDef, "C_J056 C_J045 C_J043"),
    CLIPS(MoveCatchGround,
          "C_J071 C_J071_1 C_J072 C_J072_1 C_J073 C_J074 C_J074_1 C_J028 C_J030 C_J031 B_D025_5 B_D026_3"),
    CLIPS(MoveCatchHigh, "C_J058 C_J058_1 C_J059 C_J059_1 C_J060 C_J075 C_J075_1 C_J076 C_J076_1"),
    CLIPS(Intercept, "C_J054 D_Q014 D_Q015 D_Q016 D_Q018 D_Q019 D_Q021 D_Q022 D_Q024 D_Q025 D_Q026 D_Q027"),

    CLIPS(Dribble, "B_D025_4 B_D026_4 B_D053 B_D055"),
    CLIPS(HighSpeedDribble, "B_D027_1 B_D027_3 B_D027_5"),
    CLIPS(RapidDribble, "B_E005 B_E008_3 B_E009 B_G007_1 B_G008_1"),
    CLIPS(TurnDribble, "B_D028 B_D029 B_D030 B_D031"),
    CLIPS(DribbleAdjust, "B_D026_1 B_D026_2"),
    CLIPS(Cutting,
          "B_G002_1 B_G002_2 B_G003_1 B_G003_2 B_G003_3 B_G004_1 B_G004_3 B_G006_1 B_G006_2 B_G007_1 B_G007_2 "
          "B_G008_1 B_G008_2 B_G010_2 B_G011_2"),
    CLIPS(Cross, "B_F001 B_F002 B_F003 B_F004 B_F005 B_F007 B_F008 B_F009 B_F010"),
    CLIPS(Metronome, "B_D021 B_D021_1 B_D022 B_D058 B_G012"),
    CLIPS(ManualOperateDribble,
          "B_D025_2 B_D026_5 B_D053 B_D055 B_D059 B_D060 B_D073 B_D073_1 B_D033_3 B_D033_4 B_D035_3 B_G002_1 "
          "B_G006_1"),

    CLIPS(TurnAdjust, "B_D027_4"),
    CLIPS(ShootAdjust, "B_D046 B_D047 B_D050 B_D072 B_D026_1"),
    CLIPS(MovePassAdjust, "B_D026_1 B_D028 B_D029 B_D030 B_D031 B_D032 B_D033 B_D034 B_D035 B_D033_1 B_D033_2"),
    CLIPS(StayPassAdjust, "B_D050 B_D036 B_D037 B_D038 B_D039 B_D040 B_D041 B_D042 B_D043"),
    CLIPS(CrossLowAdjust, "B_D026_1 B_D026_2 B_D046 B_D047 B_D050 B_D072"),

    CLIPS(PassShort,
          "C_C040 C_C041 C_C041_1 C_C046 C_C058 C_C059 C_H001 C_H002 C_H003 C_H003_1 C_H004 C_H004_1 C_H005 "
          "C_H005_1 C_H007 C_H007_1 C_H008 C_H008_1 C_C078"),
    CLIPS(PassLong,
          "C_C040 C_C041 C_C041_1 C_C042 C_C042_1 C_C043 C_C043_1 C_C044 C_C044_1 C_C046 C_C058 C_C059 C_H001 "
          "C_H002 C_H003 C_H003_1 C_H004 C_H004_1 C_H005 C_H005_1 C_H006 C_H006_1 C_H007 C_H007_1 C_H008 C_H008_1 "
          "C_C078"),
    CLIPS(HighPassShort,
          "C_C047 C_C055 C_C055_1 C_C056 C_C056_1 C_C066 C_C067 C_C068 C_C069 C_C050 C_C050_1 C_C080 C_C080_1 "
          "C_C078"),
    CLIPS(HighPassLong,
          "C_C060 C_C062 C_C062_1 C_C063 C_C063_1 C_C064 C_C064_1 C_C065 C_C066 C_C067 C_C068 C_C069 C_C072 "
          "C_C072_1 C_C081 C_C081_1 C_C079"),
    CLIPS(CrossPass,
          "C_C039 C_C039_1 C_C045 C_C045_1 C_C047 C_C070 C_C070_1 C_C071 C_C071_1 C_C072 C_C072_1 C_C075 C_C075_1 "
          "C_C076 C_C076_1 C_C077 C_C077_1 C_C079 C_C081 C_C081_1"),
    CLIPS(ManualOperatePassShort,
          "C_C040 C_C041 C_C041_1 C_C058 C_C059 C_H004 C_H004_1 C_H005 C_H005_1 C_H007 C_H007_1 C_H008 C_H008_1 "
          "C_C078"),
    CLIPS(ManualOperatePassLong,
          "C_C040 C_C042 C_C042_1 C_C044 C_C044_1 C_C041 C_C041_1 C_H004 C_H004_1 C_H005 C_H005_1 C_H007 C_H007_1 "
          "C_H008 C_H008_1 C_C078"),
    CLIPS(CatchPassGround, "C_C046 C_H001 C_H002 C_H003 C_H003_1 C_H004 C_H004_1 C_H005 C_H005_1"),
    CLIPS(CatchPassHigh, "C_C008 C_C009"),
    CLIPS(InterceptPassHigh, "C_C008 C_C009 C_C026 D_Q009 D_Q009_1 D_Q029 D_Q030 D_Q031 D_Q032 D_Q033 D_Q034"),

    CLIPS(NormalShoot,
          "C_S001 C_S028 C_S030 C_S059 C_S060 C_S061 C_S062 C_S063 C_S064 C_S065 C_S065_1 C_S011_2 C_S013 C_S013_1 "
          "C_S069 C_S070 C_S070_1 C_S072 C_S072_1 C_S073 C_S073_1 C_S078 C_S078_1 C_S079 C_S079_1 C_S080"),
    CLIPS(HeavyGunner, "C_S001 C_S065 C_S065_1 C_S071 C_S071_1 C_S011_4 C_S072 C_S072_1"),
    CLIPS(CatchShoot,
          "C_S007 C_S025 C_S026 C_S029 C_S031 C_S032 C_S033 C_S034 C_S036 C_S037 C_S037_1 C_S038 C_S041 C_S075 "
          "C_S075_1 C_S076 C_S077"),
    CLIPS(VolleyShoot, "C_S066 C_S067 C_S068 C_S074 C_S074_1 C_S008"),
    CLIPS(Header, "C_S005 C_S045 C_S046 C_S047 C_S048 C_S049 C_S049_1 C_S050 C_S050_1 C_S051 C_S052 C_S053 C_S054"),

    CLIPS(PenaltyShoot, "C_S020_1 C_S020_2 C_S020_3 C_S020_4 C_S020_5 C_S020_6 C_S020_7"),
    CLIPS(CenterDirectFreeKick, "C_S021_1 C_S021_2 C_S022_1 C_S023_6 C_S021_1M C_S021_3 C_S022_1M C_S023_6M"),
    CLIPS(WingDirectFreeKick, "C_S023_2 C_S023_3 C_S023_7 C_S023_9 C_S023_2M C_S023_3M C_S023_11 C_S023_13"),
    CLIPS(CornerPass, "C_S023_7 C_S023_8 C_S023_9 C_S023_11 C_S023_12 C_S023_13"),
    CLIPS(GoalKick, "C_C011 C_C011_1 C_C053 C_C054_1"),
    CLIPS(ThrowInShort, "A01_9"),
    CLIPS(ThrowInLong, "A01_8"),

    CLIPS(Block, "B_R018 B_R024 B_R026 B_R034 B_R035 B_R008_1 B_E013_5 D_Q015 D_Q021 D_Q022"),
    CLIPS(HighBlock, "B_R018 B_R024 B_R026 B_R008_1 B_E013_5 D_Q029 D_Q031"),
    CLIPS(Steal, "D_H001 D_H002 D_H003 D_H004 D_H005"),
    CLIPS(SlidingTackle, "D_Q018"),
    CLIPS(Foul,
          "D_Q007 D_Q008 D_Q008_3 D_H001 D_H004 D_Q018 D_Q019 D_Q021 D_Q022 D_Q023 D_Q025 D_Q026 D_Q027 D_Q035 "
          "D_Q036 D_Q037 D_Q038"),
    CLIPS(FoulFierce, "D_Q007 D_Q008 D_Q008_2 D_H001 D_Q019 D_Q025 D_Q026 D_Q027 D_Q035 D_Q036 D_Q037 D_Q038"),
    CLIPS(DivingFoul, "D_Q008 D_H001"),

    CLIPS(Stumble, "B_E015 B_E016 B_E017 B_E018"),
    CLIPS(Fall, "F_E001 F_E002 F_E003 F_E005"),
    CLIPS(Diving, "F_E004 F_E005"),

    CLIPS(StandGK, "E_R006"),
    CLIPS(ForwardGK, "E_R002 E_R002_1"),
    CLIPS(LeftGK, "E_R004 E_R004_1 E_R005"),
    CLIPS(RightGK, "E_R003 E_R003_1 E_R005_1"),
    CLIPS(BackGK, "B_R005_1 B_R018 B_R033"),
    CLIPS(InterceptGK, "E_B002 E_B003 E_B006 E_B006_1 E_B009 E_B009_1"),
    CLIPS(InterceptHighGK, "E_B001 E_B011 E_B004 E_B004_1 E_B007 E_B007_1"),
    CLIPS(GKStay, "E_W001 E_W002 E_W003 E_W004 E_W005 E_W006 E_W007"),
    CLIPS(GKShortThrow, "E_F002"),
    CLIPS(GKLongThrow, "E_F001"),
    CLIPS(GKLongPass, "E_F005"),
};

// Unscoped, so that a pace can index `next_` directly. `PaceCount` must stay last, because it
// sizes that array.
enum Pace { Slow, Steady, Fast, PaceCount };
// Each bound belongs to the faster pace: exactly 2.2 m/s is already `Steady`, and exactly 4.8 m/s
// is `Fast`.
constexpr double steadyFrom = 2.2, fastFrom = 4.8;  // m/s

// The list for one pair of pace and tag. If two rows had the same pair, the later one would
// replace the earlier, because the constructor assigns lists and doesn't join them.
struct FollowUp {
  Pace pace;
  Tag tag;
  std::string_view clips;
};

// The five dribble tags have a row at each pace. Four pass tags have one at `Slow` only, and the
// gaps for passes are filled from `tagTable`. A tag such as `Steal` has no row here, so its
// follow-up list stays empty.
constexpr FollowUp followUpTable[] = {
    {Slow, Tag::Dribble, "B_D026_1 B_D026_2 B_D026_3 B_D066 B_D067 B_D072 B_D075 B_D075_1 B_H002 B_H003_1"},
    {Slow, Tag::HighSpeedDribble, "B_D053 B_D055 B_D074 B_D074_1 B_D026_4"},
    {Slow, Tag::RapidDribble, "B_D066 B_D067 B_D068 B_D075 B_D075_1 B_D059 B_D060 B_G002_1"},
    {Slow, Tag::TurnDribble, "B_D028 B_D029 B_D030 B_D031 B_D032 B_D033 B_D034 B_D035"},
    {Slow, Tag::DribbleAdjust, "B_D026_1 B_D026_2 B_D075 B_D075_1 B_D028 B_D029"},
    {Slow, Tag::PassShort, "C_C053 C_C053_1 C_C053_2 C_C058 C_C059 C_C050 C_C050_1 C_C080 C_C080_1 C_C078"},
    {Slow, Tag::PassLong,
     "C_C053 C_C053_1 C_C053_2 C_C054 C_C054_1 C_C042 C_C042_1 C_C058 C_C059 C_C050 C_C050_1 C_C080 C_C080_1 C_C078"},
    {Slow, Tag::HighPassShort,
     "C_C053 C_C053_1 C_C053_2 C_C055 C_C055_1 C_C058 C_C059 C_C050 C_C050_1 C_C080 C_C080_1 C_C078"},
    {Slow, Tag::HighPassLong,
     "C_C054 C_C054_1 C_C052 C_C052_1 C_C062 C_C062_1 C_C064 C_C064_1 C_C058 C_C059 C_C050 C_C050_1 C_C081 C_C081_1 "
     "C_C079"},

    {Steady, Tag::Dribble, "B_D025_4 B_D025_5 B_D026_4 B_D026_5 B_D053 B_D055 B_D066 B_D067 B_D074 B_D074_1 B_H001"},
    {Steady, Tag::HighSpeedDribble, "B_D025_3 B_D026_6 B_E005 B_G009_1 B_G018_1 B_G003_2A B_G003_3A"},
    {Steady, Tag::RapidDribble, "B_E008_1 B_E008_2 B_E008_3 B_E009 B_G002_1 B_G003_1 B_G004_1 B_G006_1 B_G007_1 B_G008_1"},
    {Steady, Tag::TurnDribble, "B_D020 B_D021 B_D021_1 B_D033_1 B_D033_2 B_D059 B_D060 B_D028 B_D031"},
    {Steady, Tag::DribbleAdjust, "B_D026_2 B_D026_3 B_D066 B_D067 B_D072"},

    {Fast, Tag::Dribble, "B_D025_1 B_D025_2 B_D025_3 B_D026_5 B_D026_6 B_D063 B_E005 B_F000_4 B_G008_1 B_G018_1 B_H001"},
    {Fast, Tag::HighSpeedDribble, "B_D027_1 B_D027_3 B_D027_5 B_D027_6 B_F000_2 B_G002_2A B_G007_2A B_G008_2A B_G011_2A"},
    {Fast, Tag::RapidDribble, "B_E008_1 B_E008_2 B_E008_3 B_E014 B_G003_1 B_G004_1 B_G006_1 B_G007_1 B_G008_1 B_G009_1"},
    {Fast, Tag::TurnDribble, "B_D059 B_D060 B_D073 B_D073_1 B_D033_1 B_D033_2 B_G010_2 B_G011_2"},
    {Fast, Tag::DribbleAdjust, "B_D026_4 B_D063 B_D074 B_D074_1"},
};

// Tags that fall back on their list in `tagTable` when `followUpTable` has no row for the pace.
// Adding a tag here turns its empty follow-up lists into full ones.
constexpr Tag passTags[] = {Tag::PassShort, Tag::PassLong, Tag::HighPassShort, Tag::HighPassLong, Tag::CrossPass,
                            Tag::ManualOperatePassShort, Tag::ManualOperatePassLong};
// clang-format on

constexpr std::size_t tagCount = std::size_t(Tag::Count);

class Lists {
 public:
  // The order of the steps matters: the fallback for passes copies from `tagged_`, so `tagTable`
  // has to be parsed before it runs.
  Lists() {
    for (const TaggedNames& row : tagTable) tagged_[std::size_t(row.tag)] = parse(row.name, row.clips);
    // Keeps the header's promise that a tag's list is never empty, even when a tag is added to the
    // enum without a row in `tagTable`. The message gives a number, because such a tag has no name
    // to print.
    for (std::size_t i = 0; i < tagCount; ++i)
      if (tagged_[i].empty()) throw std::logic_error("clip tag " + std::to_string(i) + " has no clips");
    // `tagName` reads `tagTable` directly. If it went through `lists()`, it would enter the static
    // object while that is still being built.
    for (const FollowUp& row : followUpTable)
      next_[row.pace][std::size_t(row.tag)] = parse(tagName(row.tag), row.clips);
    // Gives each pass tag a list at each pace. For `PassShort`, `Slow` keeps its own row, while
    // `Steady` and `Fast` have none and get a copy of the whole `PassShort` list from `tagTable`.
    for (auto& lists : next_)
      for (Tag tag : passTags)
        if (List& list = lists[std::size_t(tag)]; list.empty()) list = tagged_[std::size_t(tag)];
    // `allClips()` is in order of id, so entry `i` of `pace_` belongs to the clip with id `i`.
    for (const Clip& clip : allClips()) pace_.push_back(paceAfter(clip));
  }

  // The span points into this object. It stays valid because the one instance is constant and
  // lives until the program ends.
  std::span<const ClipId> tagged(Tag tag) const { return tagged_[std::size_t(tag)]; }
  // `current` isn't checked, so it must be the id of an existing clip.
  std::span<const ClipId> next(ClipId current, Tag tag) const {
    return next_[pace_[current]][std::size_t(tag)];
  }

 private:
  using List = std::vector<ClipId>;

  // Keeps the order of the names, and any repeats. For "A01_2 A01_6", the first pass takes 5
  // characters and removes 6, including the space. In the second, `find` returns `npos`, which
  // `min` cuts down to the 5 characters that are left.
  static List parse(std::string_view tag, std::string_view names) {
    List list;
    while (!names.empty()) {
      const std::size_t end = std::min(names.find(' '), names.size());
      const Clip* clip = findClip(names.substr(0, end));
      if (!clip)
        throw std::logic_error("clip tag " + std::string(tag) + ": unknown clip " +
                               std::string(names.substr(0, end)));
      list.push_back(clip->id);
      // The last name has no space after it, so `end + 1` would be more than the size, which
      // `remove_prefix` doesn't allow.
      names.remove_prefix(std::min(end + 1, names.size()));
    }
    return list;
  }

  static Pace paceAfter(const Clip& clip) {
    // `delta` is the step from the frame before, so its length is the distance covered in that
    // single frame. A step of 0.3 m gives 3 m/s, which is `Steady`. Direction doesn't count:
    // moving backwards ranks like moving ahead.
    const double speed = magnitude(clip.frames[clip.transition].delta.position) * 10;  // a frame takes 0.1 s
    return speed < steadyFrom ? Slow : speed < fastFrom ? Steady : Fast;
  }

  std::array<List, tagCount> tagged_;
  // Indexed by pace, then by tag.
  std::array<std::array<List, tagCount>, PaceCount> next_;
  std::vector<Pace> pace_;
};

const Lists& lists() {
  // Built on the first call and not at program start, so it doesn't depend on the order in which
  // source files initialise their globals. C++ runs the constructor once even if several threads
  // arrive together. If it throws, the next call tries again.
  static const Lists lists;
  return lists;
}

}  // namespace

// Searches row by row, so it works before `lists()` exists. The view refers to a string literal
// and therefore never dangles. `Tag::Count` has no row and reaches the last line.
std::string_view tagName(Tag tag) {
  for (const TaggedNames& row : tagTable)
    if (row.tag == tag) return row.name;
  return "";
}

std::span<const ClipId> clipsWithTag(Tag tag) { return lists().tagged(tag); }

// Unlike `clipsWithTag`, this can return an empty span, for example for `Tag::Steal`, so check it
// before picking a clip.
std::span<const ClipId> possibleNextClips(ClipId current, Tag tag) { return lists().next(current, tag); }

}  // namespace emulator
