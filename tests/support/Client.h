// The client on a virtual clock, with an empty folder. Tests use the client like a player:
//
//   Client c;
//   c.open<CourtView>();
//   c.tap("help");
//   c.seconds(2);
//   EXPECT_EQ(c.text("title"), "Court") << c.tree();
#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "host/Controls.h"
#include "host/Graphics.h"
#include "host/Host.h"
#include "host/Http.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/TreeText.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "trial/TemporaryFolder.h"

namespace club {

// Fails the test for every logged error that the test didn't ask for.
class NoErrors {
 public:
  std::string take() { return join(std::exchange(watch_.errors, {}), "\n"); }
  ~NoErrors() {
    for (const std::string& error : watch_.errors) ADD_FAILURE() << "logged: " << error;
  }

 private:
  ErrorCollector watch_;
};

class Client {
 public:
  static constexpr double frameTime = 1.0 / 32;  // adds up without rounding

  explicit Client(HostOptions options = {}) : host_(complete(std::move(options))) { host_.start(); }
  Host& host() { return host_; }
  const std::string& folder() const { return folder_.path; }

  template <class T, class... Arguments>
  std::shared_ptr<T> open(Arguments&&... arguments) {
    auto view = make<T>(std::forward<Arguments>(arguments)...);
    stage().root().add(view);
    return view;
  }

  void frames(int count = 1) {
    while (count-- > 0) {
      http().waitForAll();  // the virtual clock stops while the real network works
      host_.runFrame(frameTime);
    }
  }
  void seconds(double time) { frames(static_cast<int>(time / frameTime + 0.5)); }

  // Finds an object by the name in its view. The topmost screen with the object wins, and visible objects win
  // over hidden objects. Rows of a list and tabs of a group have their index as their name:
  // "ranks/3/btnShow". Throws if there is no such object.
  std::shared_ptr<Node> find(std::string_view path) const {
    if (auto found = findVisible(path)) return found;
    throw std::runtime_error("no object " + std::string(path) + " in\n" + tree());
  }
  // True if the object exists and is visible.
  bool has(std::string_view path) const {
    const auto found = findVisible(path);
    return found && found->isVisible();
  }
  // Searches all objects
  bool hasText(std::string_view words) const { return tree().find(words) != std::string::npos; }
  std::string text(std::string_view name) const { return of<Text>(name).text(); }
  bool isVisible(std::string_view name) const { return find(name)->isVisible(); }
  bool isOn(std::string_view name) const { return of<Toggle>(name).isOn(); }
  std::string tree() const { return treeText(stage().root()); }
  // Returns the errors logged since the last call. A test that causes an error must call this function.
  std::string errors() { return errors_.take(); }

  void tap(std::string_view name) {
    club::tap(*reachable(name));
    frames(3);  // a click takes effect at the end of its frame, and the next two frames ignore clicks
  }
  void hold(std::string_view name, double time) {
    pointer().press(*reachable(name));
    seconds(time);
    pointer().release();
    frames(3);
  }
  void drag(std::string_view name, Vec2 by, int steps = 4) {
    const auto touched = reachable(name);
    pointer().press(*touched);
    for (int step = 1; step <= steps; ++step) {
      pointer().move(*touched, {by.x * step / steps, by.y * step / steps});
      frames();
    }
    pointer().release();
    frames(3);
  }
  void type(std::string_view name, const std::string& text) {
    if (!club::type(of<InputField>(name), text))
      throw std::runtime_error("can't write into " + std::string(name));
    frames(3);
  }
  void slide(std::string_view name, double to) {
    club::slide(of<Slider>(name), to);
    frames(3);
  }
  // Some objects must be held for a moment before they can be dragged.
  void drop(std::string_view name, std::string_view onto, double held = 0) {
    pointer().press(*reachable(name));
    seconds(held);
    pointer().move(*find(onto), {1, 1});
    pointer().release();
    frames(3);
  }

 private:
  NoErrors errors_;  // destroyed last
  template <class T>
  T& of(std::string_view name) const {
    return dynamic_cast<T&>(*find(name));
  }

  TemporaryFolder folder_;
  Host host_;

  std::shared_ptr<Node> reachable(std::string_view path) const {
    const auto touched = find(path);
    if (!touched->isVisible()) throw std::runtime_error(std::string(path) + " is hidden in\n" + tree());
    if (Node& cover = targetOrCover(*touched); &cover != touched.get())
      throw std::runtime_error(std::string(path) + " can't be touched, as this lies over it:\n" +
                               treeText(cover));
    return touched;
  }

  using Nodes = std::vector<std::shared_ptr<Node>>;
  std::shared_ptr<Node> findVisible(std::string_view path) const {
    const auto& screens = stage().root().children();
    for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen)
      if ((*screen)->isVisible())
        if (auto found = below({*screen}, path)) return found;
    return nullptr;
  }
  static std::shared_ptr<Node> below(const Nodes& nodes, std::string_view path) {
    const size_t slash = path.find('/');
    const auto found = named(nodes, path.substr(0, slash));
    return found && slash != path.npos ? below(found->children(), path.substr(slash + 1)) : found;
  }
  // Searches all levels, the nearest first.
  static std::shared_ptr<Node> named(const Nodes& nodes, std::string_view name) {
    std::shared_ptr<Node> hidden;
    const auto shows = [&](const std::shared_ptr<Node>& found) {
      if (found && !hidden) hidden = found;
      return found && found->isVisible();
    };
    for (const auto& node : nodes)
      if (node->objectName == name && shows(node)) return node;
    for (const auto& node : nodes)
      if (const auto found = named(node->children(), name); shows(found)) return found;
    return hidden;
  }
  HostOptions complete(HostOptions options) {
    if (options.folder.empty()) options.folder = folder_.path;
    if (options.contentFolder.empty()) options.contentFolder = PROJECT_DIR;
    return options;
  }
};

}  // namespace club
