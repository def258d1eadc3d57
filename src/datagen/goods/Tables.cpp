// Equipment, items and what else can be won or bought.
#include "datagen/Generated.h"

namespace club::datagen {

std::span<const GeneratedTable> goodsTables() { return {}; }

}  // namespace club::datagen
