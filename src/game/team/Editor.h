// A dialog in which the player changes something that counts once he saves it. A match may need him before.
#pragma once

namespace club::team {

struct Editor {
  virtual ~Editor() = default;
  virtual bool isUnsaved() const = 0;
};

}  // namespace club::team
