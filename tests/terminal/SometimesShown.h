// Finds objects that are shown only sometimes and have no label. Such an object means something, so the page needs words
// for it.
#pragma once

#include <gtest/gtest.h>

#include <typeinfo>

#include "bots/Explorer.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "terminal/Labels.h"
#include "terminal/Objects.h"

namespace club::terminal {

using namespace bots;

inline void noteIcons(Explorer& explorer, const Node& node) {
  const bool isIcon = typeid(node) == typeid(Node) && node.children().empty();
  if (isIcon && !hasDefinedIconLabel(node) && !isOmittedFromPage(node))
    explorer.note(node.isShown() ? "shown" : "hidden", pathWithoutNumbers(node));
  if (node.isShown())
    for (const auto& child : node.children()) noteIcons(explorer, *child);
}
inline void noteIcons(Explorer& explorer) {
  for (const auto& layer : stage().root().children()) noteIcons(explorer, *layer);
}

inline void expectLabelsOnNotedIcons(Explorer& explorer) {
  const std::set<std::string> shown = explorer.notes("shown");
  for (const std::string& icon : explorer.notes("hidden"))
    EXPECT_FALSE(shown.contains(icon))
        << icon << " is shown only sometimes. Tell the player its meaning with `ICON_LABELS` in the "
        << "screen's file, or use \"\" for a decoration.";
}

}  // namespace club::terminal
