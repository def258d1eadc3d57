/*
 * Builds the table of all clips on first use and finds clips in it by id or by name. The rows are
 * read twice: once to count the frames, and once to check each row, compute its frames and store
 * the clip. One vector holds the frames of all clips, and each clip refers to its own stretch of
 * it. Names are indexed last, when all clips are in place. An invalid row ends the construction
 * with a `std::logic_error`.
 */
#include "emulator/animations/ClipTable.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

#include "emulator/animations/ClipMotion.h"
#include "emulator/animations/clips/families.h"

namespace emulator {
namespace {

[[noreturn]] void refuse(std::string_view name, std::string_view reason) {
  throw std::logic_error("clip " + std::string(name) + ": " + std::string(reason));
}

// This order determines the clips' ids.
const std::span<const Row>* const families[] = {&clips::standing,
                                                &clips::running,
                                                &clips::dribbles,
                                                &clips::breakThroughs,
                                                &clips::cuts,
                                                &clips::controls,
                                                &clips::passes,
                                                &clips::shots,
                                                &clips::setPieceKicks,
                                                &clips::tackles,
                                                &clips::reactions,
                                                &clips::goalkeeperSteps,
                                                &clips::goalkeeperCatches,
                                                &clips::goalkeeperSaves,
                                                &clips::startsAndStops};

// Both passes of the constructor go through here, so they see the same rows in the same order.
void forEachRow(auto visit) {
  for (const std::span<const Row>* family : families) {
    for (const Row& row : *family) visit(row);
  }
}

void check(const ClipRow& row) {
  const int total = row.transition + row.overlap;
  // The first frames of a clip are mixed with the end of the one before it, so it mustn't reach
  // its own transition before that is over.
  if (row.transition < row.overlap) refuse(row.name, "shorter than the overlap with the clip before it");
  // A transition of 6 with an overlap of 2 needs 8 recorded frames. Reading them isn't checked
  // again later.
  if (!row.recording.empty() && int(row.recording.size()) < total)
    refuse(row.name, "recorded frames are missing");
  int last = 0;
  for (const ClipRow::Touch& touch : row.touches) {
    // Two touches in the same frame are allowed. As `last` starts at 0, a negative frame is
    // refused too.
    if (touch.frame < last) refuse(row.name, "its last touch comes before its first");
    if (touch.frame > total) refuse(row.name, "touches the ball after its end");
    last = touch.frame;
  }
}

class Table {
 public:
  Table() {
    std::size_t frameCount = 0;
    // Must match what `append` adds, including frame 0: a transition of 6 and an overlap of 2 make
    // 9 frames.
    forEachRow([&](const Row& row) { frameCount += row.transition + row.overlap + 1; });
    frames_.reserve(frameCount);  // so that they never move, because the clips refer to them
    forEachRow([&](const Row& row) {
      check(row);
      add(row);
    });
    indexNames();
  }

  std::span<const Clip> clips() const { return clips_; }

  const Clip* find(std::string_view name) const {
    const auto found =
        std::ranges::lower_bound(byName_, name, {}, [&](ClipId id) { return clips_[id].name; });
    // `lower_bound` gives the first name that isn't smaller, which may be a different one, so the
    // name is compared as well.
    return found != byName_.end() && clips_[*found].name == name ? &clips_[*found] : nullptr;
  }

 private:
  void add(const ClipRow& row) {
    const std::size_t first = frames_.size();
    if (row.mirrored.empty()) {
      appendFrames(row, frames_);
    } else {
      // The source frames lie in `frames_` too, the vector being extended. They stay readable only
      // because the reserved space keeps it from reallocating.
      appendMirroredFrames(row, mirroredFrames(row), frames_);
    }

    Clip clip;
    clip.name = row.name;
    // The id is the clip's index in `clips_`, on which `clip()` and the name index rely.
    clip.id = ClipId(clips_.size());
    clip.time = clip.transition = std::int16_t(row.transition);
    clip.totalFrame = std::int16_t(row.transition + row.overlap);
    clip.frames = {frames_.data() + first, frames_.size() - first};
    if (!row.touches.empty()) {
      // With a single touch, `front` and `back` are the same, so the first and the last touch are
      // equal.
      const ClipRow::Touch &a = row.touches.front(), &b = row.touches.back();
      clip.firstTouch = std::int16_t(a.frame), clip.lastTouch = std::int16_t(b.frame);
      clip.firstTouchBallPosition = a.ball, clip.lastTouchBallPosition = b.ball;
      clip.firstTouchBallOffset = a.offset, clip.lastTouchBallOffset = b.offset;
      clip.firstTouchBallHeight = a.height, clip.lastTouchBallHeight = b.height;
    }
    clip.inAngle = row.incomingBallAngles, clip.outAngle = row.outgoingBallAngles;
    clip.curveType = row.curveType, clip.saveIK = row.savingLimb, clip.foot = row.kickingFoot;
    clips_.push_back(clip);
  }

  std::span<const ClipFrame> mirroredFrames(const ClipRow& row) const {
    // A linear search, because `byName_` is still empty while clips are being added. Only clips
    // entered earlier can be found.
    const auto original = std::ranges::find(clips_, row.mirrored, &Clip::name);
    if (original == clips_.end()) refuse(row.name, "mirrors a clip that doesn't stand before it");
    if (original->totalFrame < row.transition + row.overlap)
      refuse(row.name, "lasts longer than what it mirrors");
    return original->frames;
  }

  void indexNames() {
    for (const Clip& clip : clips_) byName_.push_back(clip.id);
    // Sorts the ids and leaves `clips_` in place, as moving clips would break the link between id
    // and index. Equal names end up side by side, so comparing neighbours finds each duplicate.
    std::ranges::sort(byName_, {}, [&](ClipId id) { return clips_[id].name; });
    for (std::size_t i = 1; i < byName_.size(); ++i)
      if (clips_[byName_[i]].name == clips_[byName_[i - 1]].name)
        refuse(clips_[byName_[i]].name, "entered twice");
  }

  std::vector<ClipFrame> frames_;
  std::vector<Clip> clips_;
  std::vector<ClipId> byName_;
};

const Table& table() {
  static const Table table;
  return table;
}

}  // namespace

std::span<const Clip> allClips() { return table().clips(); }

// The id isn't checked, so it must come from this table.
const Clip& clip(ClipId id) { return table().clips()[id]; }

const Clip* findClip(std::string_view name) { return table().find(name); }

// For names that must exist: an unknown one throws, whereas `findClip` returns null.
const Clip& clipNamed(std::string_view name) {
  const Clip* clip = findClip(name);
  if (!clip) refuse(name, "unknown");
  return *clip;
}

}  // namespace emulator
