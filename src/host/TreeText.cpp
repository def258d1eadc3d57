#include "host/TreeText.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <typeinfo>

#include "host/AudioSource.h"
#include "host/Controls.h"
#include "host/Graphics.h"
#include "libs/Text.h"

namespace club {
namespace {

std::string typeName(const Node& node) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> full(
      abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, &status), &std::free);
  std::string name = status ? typeid(node).name() : full.get();
  name.resize(std::min(name.size(), name.find('<')));
  return name.substr(name.rfind(':') + 1);
}

std::string content(const Node& node) {
  if (const auto* text = dynamic_cast<const Text*>(&node)) return '"' + text->text() + '"';
  if (const auto* image = dynamic_cast<const Image*>(&node)) return image->sprite;
  if (const auto* field = dynamic_cast<const InputField*>(&node)) return '"' + field->displayedText() + '"';
  if (const auto* slider = dynamic_cast<const Slider*>(&node)) return Value(slider->value()).text();
  if (const auto* sound = dynamic_cast<const AudioSource*>(&node))
    return sound->isPlaying() ? sound->spokenText : "";
  if (const auto* toggle = dynamic_cast<const Toggle*>(&node)) return toggle->isOn() ? "on" : "off";
  return "";
}

void print(const Node& node, size_t depth, std::string& lines) {
  if (!node.isShown()) return;
  lines +=
      std::string(2 * depth, ' ') + (node.objectName.empty() ? "-" : node.objectName) + ' ' + typeName(node);
  if (const std::string text = content(node); !text.empty()) lines += ' ' + text;
  if (node.canvas) lines += format(" order %d", node.canvas->order);
  lines += '\n';
  for (const auto& child : node.children()) print(*child, depth + 1, lines);
}

}  // namespace

std::string treeText(const Node& node) {
  std::string lines;
  print(node, 0, lines);
  return lines;
}

}  // namespace club
