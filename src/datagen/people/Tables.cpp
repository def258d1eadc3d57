#include "datagen/people/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> peopleTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"Card", makeCardTable},
      {"CardAccess", makeCardSourceTable},
      {"CardModel", makeFootballerLookTable},
      {"CardNameCommentBexlan", makeSpokenNameTable},
      {"CardNameCommentTarquell", makeSpokenNameTable},
      {"ChiefCoach", makeChiefCoachTable},
      {"ChiefCoachSkill", makeChiefCoachSkillTable},
      {"EventSkills", makeMatchEventSkillTable},
      {"Medal", makeMedalTable},
      {"Paster", makeStickerTable},
      {"MedalSkill", makeMedalSkillTable},
      {"PlayerChemical", makeChemistryGroupTable},
      {"Skills", makeSkillsTable},
  };
  return all;
}

}  // namespace club::datagen
