// Builds a behaviour tree from functions:
//
//   sequence(hasBall, priority(sequence(isNearGoal, shoot), dribble))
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

  enum class Kind : std::uint8_t { ConditionLeaf, InstantLeaf, LongLeaf };

  union {
    Condition condition = nullptr;
    InstantTask instantTask;
    LongTask longTask;
  };
  std::int16_t nextOnSuccess = success, nextOnFailure = failure;
  Kind kind = Kind::ConditionLeaf;
};

template <std::size_t size>
using Leaves = std::array<Leaf, size>;

namespace nodes {

constexpr Leaves<1> toLeaves(Condition condition) { return {Leaf{.condition = condition}}; }
constexpr Leaves<1> toLeaves(InstantTask task) {
  return {Leaf{.instantTask = task, .kind = Leaf::Kind::InstantLeaf}};
}
constexpr Leaves<1> toLeaves(LongTask task) { return {Leaf{.longTask = task, .kind = Leaf::Kind::LongLeaf}}; }
template <std::size_t size>
constexpr Leaves<size> toLeaves(const Leaves<size>& child) {
  return child;
}

// Joins the children. After a child with the result `continueOn`, the next child runs.
template <std::size_t... sizes>
constexpr auto chain(std::int16_t continueOn, const Leaves<sizes>&... children) {
  Leaves<(sizes + ...)> all{};
  std::size_t index = 0;
  const auto append = [&](const auto& child) {
    const std::size_t end = index + child.size();
    for (Leaf leaf : child) {
      const auto offset = static_cast<std::int16_t>(end - index);
      if (end != all.size() && leaf.nextOnSuccess == continueOn) leaf.nextOnSuccess = offset;
      if (end != all.size() && leaf.nextOnFailure == continueOn) leaf.nextOnFailure = offset;
      all[index++] = leaf;
    }
  };
  (append(children), ...);
  return all;
}

}  // namespace nodes

// Runs the children in order, and stops when one fails.
template <class... Child>
constexpr auto sequence(Child... children) {
  return nodes::chain(Leaf::success, nodes::toLeaves(children)...);
}

// Runs the children in order, and stops when one succeeds.
template <class... Child>
constexpr auto priority(Child... children) {
  return nodes::chain(Leaf::failure, nodes::toLeaves(children)...);
}

template <class Child>
constexpr auto alwaysSucceed(Child child) {
  auto leaves = nodes::toLeaves(child);
  for (Leaf& leaf : leaves)
    if (leaf.nextOnFailure == Leaf::failure) leaf.nextOnFailure = Leaf::success;
  return leaves;
}

// ---- Running a tree ----

namespace nodes {

template <const auto& tree, std::size_t index>
Result runFrom(Athlete& athlete, std::uint16_t& runningLeaf, bool isRunning);

template <const auto& tree, std::size_t index, int offset>
Result runNext(Athlete& athlete, std::uint16_t& runningLeaf) {
  if constexpr (offset > 0) return runFrom<tree, index + offset>(athlete, runningLeaf, false);
  runningLeaf = 0;
  return offset == Leaf::success ? Result::Success : Result::Fail;
}

template <const auto& tree, std::size_t index>
Result runFrom(Athlete& athlete, std::uint16_t& runningLeaf, [[maybe_unused]] bool isRunning) {
  constexpr Leaf leaf = tree[index];
  bool succeeded = true;
  if constexpr (leaf.kind == Leaf::Kind::ConditionLeaf) {
    succeeded = leaf.condition(athlete);
  } else if constexpr (leaf.kind == Leaf::Kind::InstantLeaf) {
    leaf.instantTask(athlete);
  } else {
    const Result result = leaf.longTask(athlete, isRunning);
    if (result == Result::Running) {
      runningLeaf = index + 1;
      return result;
    }
    succeeded = result == Result::Success;
  }
  return succeeded ? runNext<tree, index, leaf.nextOnSuccess>(athlete, runningLeaf)
                   : runNext<tree, index, leaf.nextOnFailure>(athlete, runningLeaf);
}

}  // namespace nodes

// Runs the tree for one frame. If a task is still running, the tree continues with it.
template <const auto& tree>
Result run(std::uint16_t& runningLeaf, Athlete& athlete) {
  static constexpr auto leaves = []<std::size_t... index>(std::index_sequence<index...>) {
    return std::array<Result (*)(Athlete&, std::uint16_t&, bool), sizeof...(index)>{
        nodes::runFrom<tree, index>...};
  }(std::make_index_sequence<tree.size()>());
  if (runningLeaf == 0) return nodes::runFrom<tree, 0>(athlete, runningLeaf, false);
  return leaves[runningLeaf - 1u](athlete, runningLeaf, true);
}

}  // namespace emulator
