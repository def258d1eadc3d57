// Clubs that earlier versions have saved.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// As today's version would have saved it: what was paid for, won or claimed stays so.
SampleAccount ofToday(const SampleAccount& club);

}  // namespace club
