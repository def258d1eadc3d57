#include "emulator/athlete/ClipChoice.h"

#include "emulator/Match.h"
#include "emulator/animations/ClipTable.h"

namespace emulator {

ClipEntry& pushAnimation(Athlete& athlete, const ClipEntry& entry) {  // TODO(P3)
  athlete.clips.queue = {entry};
  return athlete.clips.queue.back();
}
ClipEntry& pushAnimation(Athlete& athlete, const Clip& clip, bool, Vec2, bool) {  // TODO(P3)
  return pushAnimation(athlete, {.clip = &clip});
}
bool canBeInterruptible(const Athlete&) { return {}; }                                             // TODO(P3)
void stopAnimation(Athlete&, bool) {}                                                              // TODO(P3)
void stopEnemyGkAnimation(Athlete&) {}                                                             // TODO(P3)
void clearQueue(Athlete&) {}                                                                       // TODO(P3)
bool isAnimationEnd(const Athlete&, Time) { return {}; }                                           // TODO(P3)
bool isBallOut(const Athlete&, Time) { return {}; }                                                // TODO(P3)
std::span<const ClipId> followUpClips(const Athlete&, Tag) { return {}; }                          // TODO(P3)
const Clip* selectAnimation(Athlete&, std::span<const ClipId>) { return {}; }                      // TODO(P3)
const Clip& selectAndPushAnimation(Athlete&, Tag tag, bool) { return clip(taggedClips(tag)[0]); }  // TODO(P3)
bool canSendBallToward(const Athlete&, const Clip&, Vec2) { return {}; }                           // TODO(P3)
const Clip* selectPassAnimationByTargetPosition(Athlete&, Tag, Vec2) { return {}; }                // TODO(P3)
void selectAndPushPassAnimationByTargetPosition(Athlete&, Tag, Vec2) {}                            // TODO(P3)
Vec2 getAnimationTargetPosition(const Athlete&, const Clip&) { return {}; }                        // TODO(P3)
Vec2 endPosition(const Athlete&, const Clip&) { return {}; }                                       // TODO(P3)
Vec2 endFacing(const Athlete&, const Clip&) { return {}; }                                         // TODO(P3)

}  // namespace emulator
