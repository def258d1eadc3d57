// Creates the objects inside a view, such as texts and buttons:
//
//   Ui<Text> title{this, "title", Size{300, 40}};
//   Ui<Node> stars[3]{{this, "star1"}, {this, "star2"}, {this, "star3"}};
//   OptionalUi<Node> help{this, "help"};                // if (help) help->show();
//   Ui<Animator> body{this, "body", Clips{{"Leave", 0.4, [this] { onLeave(); }}}};
#pragma once

#include <concepts>
#include <utility>

#include "host/Modules.h"
#include "host/View.h"

namespace club {

bool hasAsset(std::string_view path);

struct Size {
  double width, height;
};

template <std::derived_from<Node> T>
class Ui {
 public:
  template <class... Arguments>
  Ui(Node* owner, const char* name, Arguments&&... arguments)
      : node_(makeViewPart<T>(std::forward<Arguments>(arguments)...)) {
    attach(owner, name);
  }
  template <class... Arguments>
  Ui(Node* owner, const char* name, Size size, Arguments&&... arguments)
      : Ui(owner, name, std::forward<Arguments>(arguments)...) {
    node_->size = {size.width, size.height};
  }
  // Creates an object inside `owner`, such as the label of a button: `Ui<Text> label{btnBuy, "label"};`
  template <std::derived_from<Node> P, class... Arguments>
  Ui(const Ui<P>& owner, const char* name, Arguments&&... arguments)
      : Ui(static_cast<Node*>(&*owner), name, std::forward<Arguments>(arguments)...) {}
  Ui(const Ui&) = delete;

  T* operator->() const { return node_.get(); }
  T& operator*() const { return *node_; }
  operator const std::shared_ptr<T>&() const { return node_; }

 protected:
  Ui() = default;
  std::shared_ptr<T> node_;

  void attach(Node* owner, const char* name) {
    node_->objectName = name;
    owner->add(node_);
  }
};

template <std::derived_from<Node> T>
class OptionalUi : public Ui<T> {
 public:
  template <class... Arguments>
  OptionalUi(Node* owner, const char* name, Arguments&&... arguments) {
    if (!hasAsset(name)) return;
    this->node_ = makeViewPart<T>(std::forward<Arguments>(arguments)...);
    this->attach(owner, name);
  }
  template <std::derived_from<Node> P, class... Arguments>
  OptionalUi(const Ui<P>& owner, const char* name, Arguments&&... arguments)
      : OptionalUi(static_cast<Node*>(&*owner), name, std::forward<Arguments>(arguments)...) {}
  explicit operator bool() const { return isAlive(this->node_); }
};

}  // namespace club
