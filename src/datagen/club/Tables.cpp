// Kits, crest colours, formations and club grounds.
#include "datagen/club/Tables.h"

namespace club::datagen {

std::span<const GeneratedTable> clubTables() {
  static constexpr GeneratedTable all[] = {
      {"Building", makeBuilding},   {"Formation", makeFormation},         {"HomeShirt", makeHomeShirt},
      {"InitShirt", makeInitShirt}, {"TeamLogoColor", makeTeamLogoColor},
  };
  return all;
}

}  // namespace club::datagen
