// Other voices for the commentary. Each is a pack of recordings that lies over the game's own; all but the
// built-in one are downloaded when the player asks for them.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::commentary {

namespace CommentResManager {

enum class StatusType {
  NONE = 1,  // not on the device
  LOCAL,     // but not in use
  INUSE,
};

std::string getCurrentUseCommentIndex();
void setCurrentUseCommentIndex(const std::string& pack);
Value getCommentResList();  // those downloaded
StatusType getCommentStatus(const std::string& pack);

}  // namespace CommentResManager

inline constexpr Event<std::string> CommentResManager_SetCurrentUseCommentIndex{
    "CommentResManager_SetCurrentUseCommentIndex"};

}  // namespace club::commentary
