#pragma once

#include "tessel/StoreKeys.h"

namespace club {

// Converts a list or map of records to {id: record}, with string keys. Skips list entries without an id.
Value recordsById(const char* idField, const Value& records);
Value toList(const Value& map);
Value toList(const Value& map, const char* keyField);  // also stores each key in its record

// Replaces the content in place, so references stay up to date.
void refill(const Value& record, const Value& content);
void refill(const StoreKey& key, const Value& content);

}  // namespace club
