// Activities are limited-time events, such as sales and challenges. `Kinds.h` lists their kinds.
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

inline constexpr Endpoint activityList{"activity/activityList"};
inline constexpr Endpoint activityRead{"activity/read", "type", "id"};
inline constexpr Endpoint activityFirstPay{"activity/firstPay", "type", "id"};

inline constexpr Event<> Changed{"Activity_Changed"};

struct Activity {
  Value record;

  std::string kind() const { return record["type"].text(); }
  // Distinguishes simultaneous activities of the same kind
  int id() const { return record.has("id") ? record["id"].toint() : 1; }
  std::vector<Value> rows() const;      // one for each reward
  Value row(const Value& subID) const;  // absent if there is no such row
  Value firstRow() const;
  std::string period(std::string (*formatTime)(const Value& moment) = formatTimestampUnpadded) const;
  Value endTimeFrom(const char* secondsLeftField) const;
  Value momentAfterReply(double seconds) const;  // counts from the reply that contained the record
  double now() const;                            // estimates the server's time
};

void replaceActivities(const Value& list);
void updateActivity(const Value& record);
std::vector<Activity> all();
void reload();  // requests all records in the background

// Continues even if the page closes.
void claim(const Activity& activity, const Value& subID, Request request);

}  // namespace club::activities
