// The format of the trial server's replies. Set `ANSWERS` to test the client with another format:
//
//   ANSWERS=texts build/check/bin/features-tests   # numbers and flags are text: "1" and "0"
//   ANSWERS=lists build/check/bin/features-tests   # empty records are lists
#pragma once

#include "libs/Value.h"

namespace club {

enum class ReplyFormat {
  Least,  // leaves out empty fields
  Texts,  // leaves out empty fields, and writes numbers and flags as text
  Lists,  // leaves out nothing, and writes empty records as lists
};

ReplyFormat replyFormat();

Value formatted(const Value& value, ReplyFormat format = replyFormat());

}  // namespace club
