/*
 * Supplies the store's address from the host's options and the text keys for each kind of share.
 * The keys are constants, and textsOf hands out references to them, which stay valid for the whole
 * run.
 */
#include "ui/common/InterfaceConstants.h"

#include "host/Host.h"

namespace club {

std::string CommonConstants::storeAddress() { return host().options().addresses["store"].text(); }

namespace ShareConstants {
namespace {

constexpr Texts club{"share_long_club", "share_short_club", "share_text_club"};
// Has its own long and plain texts but shares the short one with the club.
constexpr Texts ground{"share_long_ground", "share_short_club", "share_text_ground"};
constexpr Texts signing{"share_long_signing", "share_short_signing", "share_text_signing"};
constexpr Texts letter{"share_long_letter", "share_short_signing", "share_text_signing"};
// The four positions and the letter differ from a plain signing in the long text alone.
constexpr Texts forward{"share_long_forward", "share_short_signing", "share_text_signing"};
constexpr Texts midfielder{"share_long_midfielder", "share_short_signing", "share_text_signing"};
constexpr Texts defender{"share_long_defender", "share_short_signing", "share_text_signing"};
constexpr Texts goalkeeper{"share_long_goalkeeper", "share_short_signing", "share_text_signing"};

}  // namespace

const Texts& textsOf(Type type) {
  switch (type) {
    case Type::HomeMain: return club;
    case Type::Court: return ground;
    case Type::PlayerLetter: return letter;
    case Type::GachaFW: return forward;
    case Type::GachaMF: return midfielder;
    case Type::GachaDF: return defender;
    case Type::GachaGK: return goalkeeper;
    // These two leave the switch for the plain signing below, as would a type without a case of
    // its own.
    case Type::GachaTen:
    case Type::Default: break;
  }
  return signing;
}

}  // namespace ShareConstants
}  // namespace club
