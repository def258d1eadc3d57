// Small differences between the editions of the game:
//
//   if (!Edition().hasAgent) btnAgent->hide();
//
// Larger differences are modules in `src/distribute`.
#pragma once

#include "core/Config.h"

namespace club {

struct Edition {
  bool isOrv = hasFlag("lang_orv"), isKorean = hasFlag("lang_kr"), isTrial = hasFlag("trial");

  // Numbers and texts
  bool usesWesternFormats = isOrv;  // thousands instead of ten thousands, and the day before the month
  bool combinesUnits = !isTrial;    // for example billions and millions; the trial writes "123.45M"
  bool writesMonthNames = isTrial;
  bool usesSmallCaptions = isOrv;
  bool breaksChapterTitles = !isOrv;  // after each word
  bool namesCardPackages = !isOrv;

  // Offers
  bool hasAgent = !isOrv;
  bool sellsFragments = !isOrv;
  bool opensHonourStoreAtOnce = !isOrv;  // after reaching VIP 14; otherwise on the next visit
  bool marksProducts = !isOrv;           // for example as "hot"
  bool sellsInDollars = isOrv;
  bool confirmsPaymentsTwice = isKorean;
  bool showsExchangeItems = isOrv || isTrial;

  // The publisher
  bool reportsProgress = isOrv;           // the end of the tutorial, and visits to the store
  bool reportsDiamondCategories = isOrv;  // what the player has spent diamonds on
  bool asksPublisherAboutSharing = isOrv;
  bool addsQrCodes = !isOrv;
};

}  // namespace club
