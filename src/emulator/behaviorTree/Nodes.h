// The building blocks of a behaviour tree. Leaves are functions, nested in sequences and priorities:
//
//   sequence(hasBall, priority(sequence(isNearGoal, shoot), dribble))
//
// The compiler turns each leaf into a function that calls the next one. So a tree is as fast as nested `if`s,
// and a running task is stored as a single number.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <utility>

#include "emulator/behaviorTree/Tree.h"

namespace emulator {

struct Leaf {
  // `nextOnSuccess` and `nextOnFailure` hold one of these results, or the offset to the next leaf.
  static constexpr std::int16_t success = 0, failure = -1;

  enum class Kind : std::uint8_t { IsCondition, IsAction, IsTask };

  union {
    Condition condition = nullptr;
    Action action;
    Task task;
  };
  std::int16_t nextOnSuccess = success, nextOnFailure = failure;
  Kind kind = Kind::IsCondition;
};

template <std::size_t size>
using Leaves = std::array<Leaf, size>;

namespace nodes {

constexpr Leaves<1> toLeaves(Condition condition) { return {Leaf{.condition = condition}}; }
constexpr Leaves<1> toLeaves(Action action) { return {Leaf{.action = action, .kind = Leaf::Kind::IsAction}}; }
constexpr Leaves<1> toLeaves(Task task) { return {Leaf{.task = task, .kind = Leaf::Kind::IsTask}}; }
template <std::size_t size>
constexpr Leaves<size> toLeaves(const Leaves<size>& part) {
  return part;
}

// Joins the parts. After a part with the result `continueOn`, the next part runs.
template <std::size_t... sizes>
constexpr auto chain(std::int16_t continueOn, const Leaves<sizes>&... parts) {
  Leaves<(sizes + ...)> all{};
  std::size_t at = 0;
  const auto append = [&](const auto& part) {
    const std::size_t end = at + part.size();
    for (Leaf leaf : part) {
      const auto behind = static_cast<std::int16_t>(end - at);
      if (end != all.size() && leaf.nextOnSuccess == continueOn) leaf.nextOnSuccess = behind;
      if (end != all.size() && leaf.nextOnFailure == continueOn) leaf.nextOnFailure = behind;
      all[at++] = leaf;
    }
  };
  (append(parts), ...);
  return all;
}

}  // namespace nodes

// Runs the parts in order, and stops when one fails.
template <class... Part>
constexpr auto sequence(Part... parts) {
  return nodes::chain(Leaf::success, nodes::toLeaves(parts)...);
}

// Runs the parts in order, and stops when one succeeds.
template <class... Part>
constexpr auto priority(Part... parts) {
  return nodes::chain(Leaf::failure, nodes::toLeaves(parts)...);
}

template <class Part>
constexpr auto alwaysSucceed(Part part) {
  auto leaves = nodes::toLeaves(part);
  for (Leaf& leaf : leaves) {
    if (leaf.nextOnFailure == Leaf::failure) leaf.nextOnFailure = Leaf::success;
    if (leaf.nextOnSuccess == Leaf::failure) leaf.nextOnSuccess = Leaf::success;
  }
  return leaves;
}

// ---- Running a tree ----

namespace nodes {

template <const auto& tree, std::size_t at>
Result runFrom(Athlete& athlete, std::uint16_t& running, bool isRunning);

template <const auto& tree, std::size_t at, int ahead>
Result runNext(Athlete& athlete, std::uint16_t& running) {
  if constexpr (ahead > 0) return runFrom<tree, at + ahead>(athlete, running, false);
  running = 0;
  return ahead == Leaf::success ? Result::Success : Result::Fail;
}

template <const auto& tree, std::size_t at>
Result runFrom(Athlete& athlete, std::uint16_t& running, [[maybe_unused]] bool isRunning) {
  constexpr Leaf leaf = tree[at];
  bool succeeded = true;
  if constexpr (leaf.kind == Leaf::Kind::IsCondition) {
    succeeded = leaf.condition(athlete);
  } else if constexpr (leaf.kind == Leaf::Kind::IsAction) {
    leaf.action(athlete);
  } else {
    const Result result = leaf.task(athlete, isRunning);
    if (result == Result::Running) {
      running = at + 1;
      return result;
    }
    succeeded = result == Result::Success;
  }
  return succeeded ? runNext<tree, at, leaf.nextOnSuccess>(athlete, running)
                   : runNext<tree, at, leaf.nextOnFailure>(athlete, running);
}

}  // namespace nodes

// Runs the tree for one frame. `running` is the number of the task that continues from the last frame, or 0.
// The conditions before that task aren't checked again.
template <const auto& tree>
Result run(std::uint16_t& running, Athlete& athlete) {
  static constexpr auto leaves = []<std::size_t... at>(std::index_sequence<at...>) {
    return std::array<Result (*)(Athlete&, std::uint16_t&, bool), sizeof...(at)>{nodes::runFrom<tree, at>...};
  }(std::make_index_sequence<tree.size()>());
  if (running == 0) return nodes::runFrom<tree, 0>(athlete, running, false);
  return leaves[running - 1u](athlete, running, true);
}

}  // namespace emulator
