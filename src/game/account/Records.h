// Converts the server's records to a uniform format before they are stored.
#pragma once

#include "tessel/StoreKeys.h"

namespace club {

// Converts a list or map of records to a map from id (as text) to record. Leaves out list entries without an
// id. In a map, a record without an id gets its key as its id.
Value recordsById(const char* idField, const Value& records);
Value toList(const Value& map);                        // returns the map's records as a list
Value toList(const Value& map, const char* keyField);  // also stores each key in its record

// Replaces the content of a record. Other references to this record see the new content.
void refill(const Value& record, const Value& content);
void refill(const StoreKey& key, const Value& content);  // also works for a key without a record

}  // namespace club
