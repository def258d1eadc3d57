// Finds UI pictures by id:
//
//   row.portrait->sprite = getPlayerIcon(card.getAvatar());
//   row.frame->sprite = getCardBox(qualityTag(card.getCardQuality(), card.isPlusCard()));
#pragma once

#include <string>

#include "libs/Value.h"

namespace club {

struct PicturePathById {
  const char* path;
  const char* defaultId = "";  // id of the default picture, if any
  std::string operator()(const Value& id) const;
};

inline constexpr PicturePathById  //
    getPlayerIcon{"Common/Images/PlayerIcon/*.png", "Default"},
    getNationIcon{"Common/Images/Nationality/*.png", "China"},
    getItemIcon{"Common/Images/ItemIcon/*.png", "1301"}, getEquipIcon{"Common/Images/EquipIcon/*.png"},
    getItemQualityBoard{"Common/Images/ItemQualityBoard/quality_board*.png", "1"},
    getSkillIcon{"Common/Images/SkillIcon/*.png", "Skill_Default"},
    getMatchSkillIcon{"Common/Images/MatchSkill/*.png"},
    getTeamIcon{"Common/Images/TeamIcon/*.png", "MisteryTeam"},
    getRecommendCornerIcon{"Common/Images/CommonTrueColor/RecommendCorner*.png"},
    getHonorPalaceTrophyIcon{"Common/Images/Trophy/*.png", "000"},
    getGuildIcon{"Common/Images/GuildIcon/*.png", "GuildLogo1"},
    getGuildLogo{"Common/Images/GuildIcon/GuildLogo*.png", "1"};  // the id is the guild's `eid`
std::string getEventItemIcon(const Value& pictureId);

// Returns "5" for a card of quality 5, or "5_Plus" for a plus card.
std::string qualityTag(int quality, bool isPlus);
std::string getCardAvatarBox(int quality);
inline constexpr PicturePathById  //
    getCardBox{"Common/Images/CardQuality/CardBox*.png"},
    getCardRibbon{"Common/Images/CardQuality/CardRibbon*.png"},
    getCircleCardBox{"Common/Images/CardQuality/CardCircleBox*.png"},
    getCircleCardRibbon{"Common/Images/CardQuality/CardCircleRibbon*.png"},
    getCircleCardSign{"Common/Images/CardQuality/CardCircleSign*.png"},
    getCardAscendSign{"Common/Images/CardQuality/Ascend*.png"};
std::string getCardPieceBox(bool universal, int quality);

inline constexpr PicturePathById  //
    getPasterDecorate{"Common/Card/Paster/Paster_Decorate*.png"},
    getCirclePasterDecorate{"Common/Card/Paster/Paster_Circle_Decorate*.png"},
    getPasterHonorDecorate{"Common/Card/Paster/Paster_Decorate_Honor*.png"},
    getCirclePasterHonorDecorate{"Common/Card/Paster/Paster_Circle_Decorate_Honor*.png"},
    getPasterQuality{"Common/Card/Paster/Paster_Quality*.png"},
    getPasterHonorQuality{"Common/Card/Paster/Paster_Quality_Honor*.png"};

inline constexpr PicturePathById  //
    getQuestCupCircleIcon{"Scene/Quest/Images/Cup/Cup*.png", "1"},
    getVideoReplayMatchTypeIcon{"Scene/VideoReplay/Images/MatchTypeIcon/*Icon.png"};
std::string getSponsorIcon(const Value& id, bool isSmall = false);
std::string getStoreGachaIconByLayout(const Value& layout);
std::string getPositionQualityPoint(int quality);

struct StorePicture {
  std::string path;
  bool isItemIcon;
};
StorePicture getStoreItemIcon(const Value& pictureId);

}  // namespace club
