#include "datagen/club/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> clubTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"Building", makeBuildingTable},        {"Formation", makeFormationTable},
      {"HomeShirt", makeHomeShirtTable},      {"InitShirt", makeStarterClubShirtTable},
      {"TeamLogoColor", makeCrestColorTable},
  };
  return all;
}

}  // namespace club::datagen
