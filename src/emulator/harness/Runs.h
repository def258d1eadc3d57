// Plays many matches on all cores, and reports the results in order.
#pragma once

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <exception>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchOperations.h"
#include "emulator/state/Match.h"

namespace emulator {

inline constexpr const char* ruler = "===========================================";

inline constexpr int maxFrames = 20'000;

inline std::vector<int> randomSeeds(int count, std::int64_t masterSeed, int largest) {
  Rng rng(static_cast<std::uint64_t>(masterSeed));
  std::vector<int> seeds(static_cast<std::size_t>(count));
  for (int& seed : seeds) seed = rng.integer(1, largest);
  return seeds;
}

inline void simulateFrame(Match& match, const Initializer& initializer) {
  const auto operation = initializer.ops.find(match.frameCount);
  if (operation != initializer.ops.end()) applyOperation(match, operation->second);
  nextKeyFrame(match);
}

template <class Play>
std::string runAndReturnError(Play play) {
  try {
    play();
    return {};
  } catch (const std::exception& error) {
    return error.what();
  }
}

// Calls `run` on all cores, and passes the results to `onResult` in order, on the calling thread.
template <class Run, class OnResult>
void runInParallel(int count, Run run, OnResult onResult) {
  using Result = decltype(run(0));
  std::vector<std::optional<Result>> results(static_cast<std::size_t>(count));
  std::mutex mutex;
  std::condition_variable ready;
  std::atomic<int> next = 0;

  std::vector<std::jthread> threads(std::max(1u, std::thread::hardware_concurrency()));
  for (std::jthread& thread : threads) {
    thread = std::jthread([&] {
      for (int i = next++; i < count; i = next++) {
        Result result = run(i);
        const std::lock_guard lock(mutex);
        results[static_cast<std::size_t>(i)] = std::move(result);
        ready.notify_one();
      }
    });
  }
  for (int i = 0; i < count; ++i) {
    std::optional<Result>& result = results[static_cast<std::size_t>(i)];
    std::unique_lock lock(mutex);
    ready.wait(lock, [&] { return result.has_value(); });
    lock.unlock();
    onResult(i, *result);
    result.reset();
  }
}

}  // namespace emulator
