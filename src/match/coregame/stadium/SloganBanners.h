// The banners in the stadium, with slogans of the hosts and the visitors
#pragma once

#include "host/Node.h"

namespace club::match {

class MatchInfoModel;

struct SloganBanners : Node {
  explicit SloganBanners(const MatchInfoModel& info);
};

}  // namespace club::match
