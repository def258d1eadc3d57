#include <gmock/gmock.h>

#include "host/Ui.h"
#include "support/Client.h"
#include "terminal/Page.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

using testing::ElementsAre;

struct Row : View {
  Ui<Text> name{this, "name"};
  Ui<VmButton> btnClick{this, "btnClick"};
};

struct Screen : View {
  Ui<Text> title{this, "title"}, hidden{this, "hidden"};
  Ui<VmButton> btnQuickMatch{this, "btnQuickMatch"}, btnBuy{this, "btnBuy"};
  Ui<Text> price{&*btnBuy, "price"};
  Ui<InputField> teamName{this, "teamName"};
  Ui<Node> offers{this, "offers"};
  Ui<Row> first{&*offers, "0"};
};

std::vector<std::string> labels(const Page& page) {
  std::vector<std::string> all;
  for (const Choice& choice : page.choices) all.push_back(choice.label);
  return all;
}

TEST(Page, ShowsWhatAPlayerReadsAndTouches) {
  Client c;
  const auto screen = c.open<Screen>();
  screen->title->set("<b>The</b> offers");
  screen->hidden->set("not yet");
  screen->hidden->hide();
  screen->price->set("50 diamonds");
  screen->teamName->set("Ann");
  screen->first->name->set("Milk");
  c.frames();
  const Page page = pageOf(stage().root());
  EXPECT_THAT(page.lines, ElementsAre("The offers"));
  EXPECT_THAT(labels(page), ElementsAre("quick match", "50 diamonds", "team name: \"Ann\"", "Milk"));
}

TEST(Page, LeavesOutWhatNoTouchReaches) {
  Client c;
  const auto screen = c.open<Screen>();
  screen->btnBuy->onPointEventHandle(false);
  const auto cover = c.open<View>();
  c.frames();
  EXPECT_THAT(labels(pageOf(stage().root())).size(), 3);
  cover->canvas = std::make_unique<Canvas>(Canvas{.order = 5, .covers = true});
  EXPECT_THAT(labels(pageOf(stage().root())), ElementsAre());
}

}  // namespace
}  // namespace club::terminal
