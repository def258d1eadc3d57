// Activities are limited-time events: sales, challenges and rewards. `Kinds.h` lists their kinds. An
// `Activity` refers to a shared record, so it's always up to date.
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

inline constexpr Event<> Changed{"Activity_Changed"};

struct Activity {
  Value record;

  std::string kind() const { return record["type"].text(); }
  // Distinguishes simultaneous activities of the same kind
  int id() const { return record.has("id") ? record["id"].toint() : 1; }
  std::vector<Value> rows() const;      // one for each reward
  Value row(const Value& subID) const;  // absent if there is no such row
  Value onlyRow() const;
  std::string period(std::string (*written)(const Value& moment) = convertSecondToMonth) const;
  // Returns the end time for `countDown`. `secondsLeftField` is the name of the field with the seconds that
  // were left when the record arrived.
  Value endTimeFrom(const char* secondsLeftField) const;
  Value momentAfterReply(double seconds) const;
  double now() const;  // the server's time, or the device's if unknown
};

void take(const Value& list);  // replaces all records
void renew(const Value& record);
std::vector<Activity> all();
void reload();  // requests all records in the background, at most once per frame

// Collects a reward, even if the page closes.
void claim(const Activity& activity, const Value& subID, Request request);

}  // namespace club::activities
