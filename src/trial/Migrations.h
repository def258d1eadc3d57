#pragma once

#include "trial/TrialClub.h"

namespace club {

TrialClub migrateClub(const TrialClub& club);

}  // namespace club
