// Computer clubs, the story, the league and guild challenges.
#include "datagen/Generated.h"

namespace club::datagen {

std::span<const GeneratedTable> opponentTables() { return {}; }

}  // namespace club::datagen
