#include "emulator/Initializer.h"

namespace emulator {

Initializer parseInitializer(std::string_view) { throw InvalidInput("not built yet"); }  // TODO(P2)
Operation parseOperation(std::string_view) { throw InvalidInput("not built yet"); }      // TODO(P2)
Tactics parseTactics(std::string_view) { throw InvalidInput("not built yet"); }          // TODO(P2)

}  // namespace emulator
