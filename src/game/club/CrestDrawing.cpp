#include "game/club/CrestDrawing.h"

#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"

namespace club {
namespace {

const std::string pictures = "Assets/MorvaneRes/Game/UI/Common/";

void showPart(Image& layer, const std::string& id, const char* folder, const char* ending = ".png") {
  layer.show(!id.empty());
  layer.spriteOverride = id.empty() ? "" : pictures + "Team/Image/" + folder + '/' + id + ending;
}

constexpr struct {
  const char *slot, *column;
} channels[] = {{"_RColor", "redChannel"}, {"_GColor", "greenChannel"}, {"_BColor", "blueChannel"}};

Value boardColors(const Value& colorId) {
  const Value row = tables()["TeamLogoColor"][colorId.text()], material = Value::record();
  for (const auto& [slot, column] : channels)
    if (!row[column].text().empty()) material.set(slot, row[column]);
  return material;
}

}  // namespace

void CrestDrawing::initView(const Value& crest, bool withBase) {
  const bool composed = crest.isRecord();
  const Value parts = composed ? convertTeamLogo(crest) : Value();
  const std::string frame = parts["borderId"].text();
  showPart(*board, parts["boardId"].text(), "Board", ".jpg");
  showPart(*border, frame, "Border");
  showPart(*maskImage, frame.substr(0, frame.find('_')), "Mask");
  showPart(*icon, parts["iconId"].text(), "Icon");
  showPart(*ribbon, parts["ribbonId"].text(), "Ribbon");
  board->material = boardColors(parts["colorId"]);

  image->enabled = !composed;
  image->spriteOverride = image1->spriteOverride = composed ? "" : getTeamIcon(crest);
  for (Node* part : {&*base, &*shadow, static_cast<Node*>(&*image1)}) part->show(withBase);
}

void CrestDrawing::play(const char* state) {
  rotation = 0;
  scale = {1, 1};
  animator->play(state);
}

REGISTER_VIEW(CrestDrawing, "", "Assets/MorvaneRes/Game/UI/Common/Team/Prefab/TeamLogo.prefab");

ICON_LABELS({"logo/base", ""}, {"logo/shadow", ""});

}  // namespace club
