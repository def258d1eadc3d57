// Lets the player download and choose the commentator's voice.
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::commentary {

namespace CommentResManager {

enum class StatusType {
  NONE = 1,
  LOCAL,
  IN_USE,
};

std::string getCurrentVoicePack();
void setCurrentVoicePack(const std::string& pack);
Value getDownloadedVoicePacks();
StatusType getVoicePackStatus(const std::string& pack);

}  // namespace CommentResManager

inline constexpr Event<std::string> CommentResManager_SetCurrentUseCommentIndex{
    "CommentResManager_SetCurrentUseCommentIndex"};

}  // namespace club::commentary
