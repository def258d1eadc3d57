// Cards, their looks and skills, chemistry, stickers and medals.
#include "datagen/Generated.h"

namespace club::datagen {

std::span<const GeneratedTable> peopleTables() { return {}; }

}  // namespace club::datagen
