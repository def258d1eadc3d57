// How what the server sends is put in order on its way into the store, so that all others can rely on it.
#pragma once

#include "tessel/StoreKeys.h"

namespace club {

// A list or a map of records as a map by their ids, which are texts. What is no record or has no id stays
// out.
Value keyedBy(const char* id, const Value& records);
Value listOf(const Value& map);                   // its records alone, and those of a list
Value listOf(const Value& map, const char* key);  // each with its key in it, from then on

// New content for a record that others hold, too: whoever has it on screen sees the change.
void refill(const Value& record, const Value& content);
void refill(const StoreKey& key, const Value& content);  // for the first time, too

}  // namespace club
