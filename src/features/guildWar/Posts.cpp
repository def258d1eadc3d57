#include "features/guildWar/Posts.h"

#include "host/Labels.h"
#include "host/UnseenAnimations.h"
#include "rules/GameRules.h"

namespace club::guildWar {
namespace {

constexpr double revealDelay = 0.05;  // seconds

}  // namespace

void GuardView::initView(const Guard& guard, const char* levelMark) {
  show(guard.exists());
  crest->initView(guard.record["logo"]);
  name->setUserText(guard.record["name"]);
  level->set(levelMark, guard.record["lvl"]);
}

void PostView::initView(const Guard& guard, bool isFighting) {
  guarded->initView(guard);
  unguarded->show(!guard.exists());
  captureMark->show(isFighting && guard.isCaptured());
  seized->show(isFighting && !guard.isCaptured());
  seized->set(std::to_string(guard.lostDefenceCount()) + "/" + std::to_string(wonAttacksPerCapture));
}

PostsView::PostsView() {
  for (size_t index = 0; index < posts.size(); ++index)
    posts[index]->onClick([this, index] { onSelect(static_cast<int>(index) + 1); });
}

void PostsView::initView(const Value& guards, bool isFighting) {
  revealAnimation_.stop();
  for (size_t index = 0; index < posts.size(); ++index) {
    posts[index]->initView(guardAt(guards, index + 1), isFighting);
    posts[index]->animator->show(!isFighting);
    if (!isFighting) posts[index]->animator->play("GuardPosLogoGlow");
  }
  if (isFighting) revealAnimation_ = run(revealPosts(guards));
}

Task<> PostsView::revealPosts(Value guards) {
  std::vector<Deferred<bool>> revealed;
  for (const auto& post : posts) {
    co_await pauseForAnimation(revealDelay);
    post->animator->show();
    revealed.push_back(post->animator->play("GuardPosItem"));
  }
  for (size_t index = 0; index < posts.size(); ++index) {
    co_await revealed[index];
    if (!guardAt(guards, index + 1).isCaptured()) posts[index]->animator->play("GuardPosLogoGlow");
  }
  for (size_t index = 0; index < posts.size(); ++index)
    if (guardAt(guards, index + 1).isCaptured()) posts[index]->animator->play("GuardPosItemCapture");
}

LABELS({"animator/seized", "attacks won"});

ICON_LABELS({"captureMark", "(captured)"}, {"unguarded", "unguarded"});

}  // namespace club::guildWar
