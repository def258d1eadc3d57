// Converts and updates the records that the server sends.
#pragma once

#include "tessel/StoreKeys.h"

namespace club {

// Converts a list or map of records to {id: record}, with string keys. Skips list entries without an id.
Value recordsById(const char* idField, const Value& records);
Value toList(const Value& map);                        // skips entries that aren't records
Value toList(const Value& map, const char* keyField);  // copies each key into its record's field `keyField`

// Replaces the fields but not the record itself, so code that holds the record sees the new content.
void replaceContent(const Value& record, const Value& content);
void replaceContent(const StoreKey& key, const Value& content);

}  // namespace club
