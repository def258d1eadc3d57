// Kits, formations and club grounds.
#include "datagen/Generated.h"

namespace club::datagen {

std::span<const GeneratedTable> clubTables() { return {}; }

}  // namespace club::datagen
