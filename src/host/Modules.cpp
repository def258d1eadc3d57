#include "host/Modules.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "host/Host.h"

namespace club {

std::string normalizeModulePath(std::string_view path) {
  std::string result(path);
  std::ranges::replace(result, '.', '/');
  return result;
}

static std::string keyOf(const Module& module) {
  return normalizeModulePath(module.path.empty() ? module.prefab : module.path);
}

struct Modules::LookupTables {
  std::unordered_map<std::string, const Module*> byPath, byPrefab;
  std::unordered_map<const std::type_info*, const Module*> replacements;
  std::unordered_map<const std::type_info*, std::string_view> prefabs;
};

Modules::~Modules() = default;

Modules::Modules() : lookupTables_(std::make_unique<LookupTables>()) {
  std::unordered_map<std::string, const Module*> base;
  for (const Module& module : registeredEntries<Module>())
    if (module.flag.empty() && !base.emplace(keyOf(module), &module).second)
      throw std::logic_error("two modules are registered as " + keyOf(module));
  lookupTables_->byPath = base;
  const auto& flags = host().options().flags;
  // The first flag has the highest priority, so it is applied last.
  for (auto flag = flags.rbegin(); flag != flags.rend(); ++flag)
    for (const Module& module : registeredEntries<Module>())
      if (module.flag == *flag) lookupTables_->byPath[keyOf(module)] = &module;

  // A view without a prefab uses the prefab of the view that it replaces.
  for (const Module& module : registeredEntries<Module>()) {
    const auto replaced = base.find(keyOf(module));
    const bool hasOwnPrefab = !module.prefab.empty() || replaced == base.end();
    lookupTables_->prefabs[module.type] = hasOwnPrefab ? module.prefab : replaced->second->prefab;
  }

  for (const auto& [path, module] : lookupTables_->byPath) {
    const auto replaced = base.find(path);
    const bool isReplacement = replaced != base.end() && replaced->second != module;
    if (isReplacement) lookupTables_->replacements[replaced->second->type] = module;
    if (isReplacement && !replaced->second->prefab.empty())
      lookupTables_->byPrefab[std::string(replaced->second->prefab)] = module;
    if (!module->prefab.empty()) lookupTables_->byPrefab[std::string(module->prefab)] = module;
  }
}

const Module* Modules::find(std::string_view path) const {
  const auto found = lookupTables_->byPath.find(normalizeModulePath(path));
  return found == lookupTables_->byPath.end() ? nullptr : found->second;
}

const Module* Modules::findByPrefab(std::string_view prefab) const {
  const auto found = lookupTables_->byPrefab.find(std::string(prefab));
  return found == lookupTables_->byPrefab.end() ? nullptr : found->second;
}

std::string_view Modules::prefabOf(const std::type_info& view) const {
  const auto found = lookupTables_->prefabs.find(&view);
  return found == lookupTables_->prefabs.end() ? "" : found->second;
}

const Module* Modules::replacementOf(const std::type_info& type) const {
  if (lookupTables_->replacements.empty()) return nullptr;
  const auto found = lookupTables_->replacements.find(&type);
  return found == lookupTables_->replacements.end() ? nullptr : found->second;
}

Modules& modules() { return service<Modules>(); }

}  // namespace club
