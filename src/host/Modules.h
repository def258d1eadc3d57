// Modules are views, controllers and other code that an edition may replace. The edition registers its own
// version under the same path, with the flag of the edition:
//
//   REGISTER_VIEW(LoadingScene, "ui/scene/loading/LoadingScene", "Assets/.../LoadingScene.tessel");
//   REGISTER_MODULE(CustomEvent, "ui/common/CustomEvent");
//   REGISTER_MODULE(OrvCustomEvent, "ui/common/CustomEvent", "lang_orv");
//
// "a.b.C" and "a/b/C" name the same module.
#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "host/View.h"
#include "libs/Registered.h"

namespace club {

struct Module {
  std::string_view path;
  std::string_view prefab;  // for views only
  std::string_view flag;
  const std::type_info* type;
  std::shared_ptr<SharedObject> (*make)();
};

std::string normalizeModulePath(std::string_view path);

class Modules {
 public:
  ~Modules();
  Modules();

  const Module* find(std::string_view path) const;
  const Module* findByPrefab(std::string_view prefab) const;
  std::string_view prefabOf(const std::type_info& view) const;
  const Module* replacementOf(const std::type_info& type) const;

  template <class T>
  std::shared_ptr<T> make(std::string_view path) const {
    const Module* module = find(path);
    return module ? std::dynamic_pointer_cast<T>(module->make()) : nullptr;
  }

 private:
  struct LookupTables;
  std::unique_ptr<LookupTables> lookupTables_;
};

Modules& modules();

template <class T>
std::shared_ptr<SharedObject> makeModule() {
  if constexpr (std::derived_from<T, Node>)
    return make<T>();
  else
    return std::make_shared<T>();
}

template <std::derived_from<Node> T, class... Arguments>
std::shared_ptr<T> makeViewPart(Arguments&&... arguments) {
  if constexpr (std::derived_from<T, View> && sizeof...(Arguments) == 0) {
    if (const Module* replacement = modules().replacementOf(typeid(T)))
      if (auto node = std::dynamic_pointer_cast<T>(replacement->make())) return node;
  }
  return make<T>(std::forward<Arguments>(arguments)...);
}

}  // namespace club

#define REGISTER_VIEW(Type, path, prefab, ...) \
  REGISTER(::club::Module, {path, prefab, {__VA_ARGS__}, &typeid(Type), &::club::makeModule<Type>})
#define REGISTER_MODULE(Type, path, ...) REGISTER_VIEW(Type, path, {} __VA_OPT__(, ) __VA_ARGS__)
