#include "datagen/people/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> peopleTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"Card", makeCardTable},
      {"CardAccess", makeCardAccessTable},
      {"CardModel", makeCardModelTable},
      {"CardNameCommentBexlan", makeCardNameCommentTable},
      {"CardNameCommentTarquell", makeCardNameCommentTable},
      {"ChiefCoach", makeChiefCoachTable},
      {"ChiefCoachSkill", makeChiefCoachSkillTable},
      {"EventSkills", makeEventSkillsTable},
      {"Medal", makeMedalTable},
      {"Paster", makePasterTable},
      {"MedalSkill", makeMedalSkillTable},
      {"PlayerChemical", makePlayerChemicalTable},
      {"Skills", makeSkillsTable},
  };
  return all;
}

}  // namespace club::datagen
