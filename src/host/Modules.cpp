#include "host/Modules.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "host/Host.h"

namespace club {
namespace {

// Filled before main runs, and never changed after.
std::vector<Module>& registered() {
  static std::vector<Module> all;
  return all;
}

std::string normal(std::string_view path) {
  std::string result(path);
  std::ranges::replace(result, '.', '/');
  return result;
}

}  // namespace

bool Modules::add(const Module& module) {
  registered().push_back(module);
  return true;
}

Modules::Modules() {
  std::unordered_map<std::string, const Module*> base;
  for (const Module& module : registered())
    if (module.flag.empty() && !base.emplace(normal(module.path), &module).second)
      throw std::logic_error("two modules are registered as " + std::string(module.path));
  byPath_ = base;
  const auto& flags = host().options().flags;
  // Walked backwards, so that the flag reported first has the last word.
  for (auto flag = flags.rbegin(); flag != flags.rend(); ++flag)
    for (const Module& module : registered())
      if (module.flag == *flag) byPath_[normal(module.path)] = &module;

  for (const auto& [path, module] : byPath_) {
    const auto replaced = base.find(path);
    const bool own = replaced != base.end() && replaced->second != module;
    if (own) replacements_[replaced->second->type] = module;
    if (own && !replaced->second->prefab.empty()) byPrefab_[std::string(replaced->second->prefab)] = module;
    if (!module->prefab.empty()) byPrefab_[std::string(module->prefab)] = module;
  }
}

const Module* Modules::find(std::string_view path) const {
  const auto found = byPath_.find(normal(path));
  return found == byPath_.end() ? nullptr : found->second;
}

const Module* Modules::ofPrefab(std::string_view prefab) const {
  const auto found = byPrefab_.find(std::string(prefab));
  return found == byPrefab_.end() ? nullptr : found->second;
}

const Module* Modules::replacementOf(const std::type_info& type) const {
  if (replacements_.empty()) return nullptr;
  const auto found = replacements_.find(&type);
  return found == replacements_.end() ? nullptr : found->second;
}

Modules& modules() { return service<Modules>(); }

}  // namespace club
