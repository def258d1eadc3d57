// Cards, their looks and skills, chemistry, stickers and medals.
#include "datagen/people/Tables.h"

namespace club::datagen {

std::span<const GeneratedTable> peopleTables() {
  static constexpr GeneratedTable all[] = {
      {"Card", makeCard},
      {"CardAccess", makeCardAccess},
      {"CardModel", makeCardModel},
      {"CardNameCommentBexlan", makeCardNameComment},
      {"CardNameCommentTarquell", makeCardNameComment},
      {"ChiefCoach", makeChiefCoach},
      {"ChiefCoachSkill", makeChiefCoachSkill},
      {"EventSkills", makeEventSkills},
      {"Medal", makeMedal},
      {"Paster", makePaster},
      {"MedalSkill", makeMedalSkill},
      {"PlayerChemical", makePlayerChemical},
      {"Skills", makeSkills},
  };
  return all;
}

}  // namespace club::datagen
