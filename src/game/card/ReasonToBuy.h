// Finds out why the player may want a card for sale: a letter asks for it, or it's a partner of a starter.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

std::string idOfLetterAskingFor(const Value& cid);

enum class ReasonToBuy { None, Letter, BestPartner, Chemistry };
ReasonToBuy reasonToBuy(const Value& cid);

}  // namespace club
