#include "features/guildWar/Posts.h"

#include "core/GameRules.h"
#include "host/Words.h"

namespace club::guildWar {
namespace {

constexpr double betweenTurns = 0.05;  // seconds

}  // namespace

void GuardView::initView(const Guard& guard, const char* levelMark) {
  show(guard.isThere());
  crest->initView(guard.record["logo"]);
  name->say(guard.record["name"]);
  level->set(levelMark + guard.record["lvl"].text());
}

void PostView::initView(const Guard& guard, bool isFighting) {
  guarded->initView(guard);
  unguarded->show(!guard.isThere());
  captureMark->show(isFighting && guard.isCaptured());
  seized->show(isFighting && !guard.isCaptured());
  seized->set(std::to_string(guard.seizures()) + "/" + std::to_string(seizuresToCapture));
}

PostsView::PostsView() {
  for (size_t place = 0; place < posts_.size(); ++place)
    posts_[place]->onClick([this, place] { chosen(static_cast<int>(place) + 1); });
}

void PostsView::initView(const Value& guards, bool isFighting) {
  turning_.stop();
  for (size_t place = 0; place < posts_.size(); ++place) {
    posts_[place]->initView(guardOf(guards, place + 1), isFighting);
    posts_[place]->animator->show(!isFighting);
    if (!isFighting) posts_[place]->animator->play("GuardPosLogoGlow");
  }
  if (isFighting) turning_ = run(turn(guards));
}

Task<> PostsView::turn(Value guards) {
  std::vector<Answer<bool>> turned;
  for (const auto& post : posts_) {
    co_await seconds(betweenTurns);
    post->animator->show();
    turned.push_back(post->animator->play("GuardPosItem"));
  }
  for (size_t place = 0; place < posts_.size(); ++place) {
    co_await turned[place];
    if (!guardOf(guards, place + 1).isCaptured()) posts_[place]->animator->play("GuardPosLogoGlow");
  }
  for (size_t place = 0; place < posts_.size(); ++place)
    if (guardOf(guards, place + 1).isCaptured()) posts_[place]->animator->play("GuardPosItemCapture");
}

WORDS({"animator/seized", "seized"});

SIGNS({"captureMark", "(captured)"}, {"unguarded", "nobody"});

}  // namespace club::guildWar
