// Names that screens hand to each other, and what a build of the client sets.
#pragma once

#include <string>

#include "core/TableConstants.h"

namespace club {

namespace CommonConstants {
enum class UIAnimMoveType { MOVE_IN, MOVE_OUT };  // which animation of a page has ended
std::string storeAddress();                       // the game's page in the platform's store
}  // namespace CommonConstants

enum class ItemOriginType { OTHER, ITEMLIST };         // where a box is shown: the second is the bag
enum class MenuType { ITEM, EQUIP, EQUIPPIECE };       // what an item's detail shows
enum class PasterMainType { Week = 1, Month, Honor };  // `type` of the stickers

}  // namespace club
