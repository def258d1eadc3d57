// The form of the trial server's replies. Game servers differ in how they write the same data, and the client
// must accept all forms. By default, the trial server leaves out everything that is optional. Tests can
// select other forms:
//
//   ANSWERS=texts build/release/bin/features-tests   # numbers and flags are texts: "1" and "0"
//   ANSWERS=lists build/release/bin/features-tests   # empty records are lists
#pragma once

#include "libs/Value.h"

namespace club {

enum class ReplyFormat {
  Least,  // leaves out empty values
  Texts,  // leaves out empty values, and writes numbers and flags as texts
  Lists,  // leaves out nothing, and writes empty records as lists
};

ReplyFormat replyFormat();  // the format of this process

// Returns a copy in the given format.
Value formatted(const Value& value, ReplyFormat format = replyFormat());

}  // namespace club
