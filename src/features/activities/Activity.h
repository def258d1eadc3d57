// What is on for a while: sales, challenges, rewards for this and that. The server keeps a record of each,
// and an `Activity` is a handle on one: newer records change it in place. `Kinds.h` tells what is there.
//
//   const Activity activity{pages::Sign.read(args)};
//   time->set(activity.period());
//   for (const Value& row : activity.rows()) ...
//   claim(activity, row["subID"], req::activityReceive(activity.kind(), row["subID"]));
#pragma once

#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "core/Format.h"
#include "libs/Order.h"
#include "tessel/Request.h"

namespace club::activities {

inline constexpr Event<> Changed{"Activity_Changed"};  // newer records, or a reward was claimed

struct Activity {
  Value record;

  std::string kind() const { return record["type"].text(); }
  int id() const { return record.has("id") ? record["id"].toint() : 1; }  // a kind may be on more than once
  std::vector<Value> rows() const;                                        // its rewards
  Value row(const Value& subID) const;                                    // absent if there is none
  Value firstRow() const;                                                 // the only one that some kinds have
  // From when until when
  std::string period(std::string (*written)(const Value& moment) = convertSecondToMonth) const;
  Value endAt(const char* secondsLeft) const;  // of a field that told them: for `countDown`
  Value timeAfter(double seconds) const;       // counted from when the record came
  double now() const;                          // on the server: the device's date may be wrong
};

void take(const Value& list);     // the server's newest; what isn't on it is over
void renew(const Value& record);  // only one of them is newer
std::vector<Activity> all();      // in the order of their tabs
void reload();                    // quietly, and once a frame however often it is asked for

// The reward comes once, whatever becomes of the page, and its row has been received then.
void claim(const Activity& activity, const Value& subID, Request request);

}  // namespace club::activities
