// How the trial server words its answers. A server may say the same thing in several ways, and the client takes
// them all: so this one says no more than it must, and tests let it speak otherwise:
//
//   ANSWERS=texts build/release/bin/features-tests   # numbers are texts, and so are flags: "1" and "0"
//   ANSWERS=lists build/release/bin/features-tests   # empty records are lists, as many servers have them
#pragma once

#include "libs/Value.h"

namespace club {

enum class ReplyFormat {
  Least,  // what is empty is left out
  Texts,  // the same, and numbers and flags are texts, as data bases have them
  Lists,  // nothing is left out, and empty records are lists
};

ReplyFormat replyFormat();  // of this process

// A copy of what is to be said, as the server says it.
Value said(const Value& value, ReplyFormat manner = replyFormat());

}  // namespace club
