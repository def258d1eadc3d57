#include "libs/Value.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <functional>
#include <memory>
#include <span>
#include <unordered_map>

#include "libs/ChangeRecorder.h"
#include "libs/Number.h"

namespace club {
namespace {

size_t indexOf(const Value::Key& key, size_t size) {
  const double index = key.number();
  const bool isIndex = key.kind() == Value::Kind::Number && index >= 0 && index < static_cast<double>(size) &&
                       index == std::floor(index);
  return isIndex ? static_cast<size_t>(index) : size;
}

}  // namespace

// A short string as two integers, which are fast to compare. They have the same bytes as an `InlineText`.
struct Value::Words {
  uint64_t first = 0, second = 0;

  Words() = default;
  explicit Words(std::string_view text) {
    static_assert(std::endian::native == std::endian::little);
    static_assert(offsetof(InlineText, length) == 1 && offsetof(InlineText, chars) == 2);
    const char* const from = text.data();
    const size_t size = text.size();
    uint64_t low = 0, high = 0;  // the first 8 characters, and the others
    // The second read overlaps the first, because it must end with the text.
    if (size >= 8) {
      low = load<uint64_t>(from);
      if (size > 8) high = load<uint64_t>(from + size - 8) >> 8 * (16 - size);
    } else if (size >= 4) {
      low = load<uint32_t>(from) | uint64_t{load<uint32_t>(from + size - 4)} << 8 * (size - 4);
    } else {
      for (size_t i = 0; i < size; ++i) low |= uint64_t{static_cast<uint8_t>(from[i])} << 8 * i;
    }
    first = static_cast<uint64_t>(Kind::Text) | size << 8 | low << 16;
    second = low >> 48 | high << 16;
  }
  explicit Words(const Value& value) { std::memcpy(this, &value.payload_, sizeof *this); }
  bool operator==(const Words&) const = default;
  Value value() const {
    Value text;
    std::memcpy(&text.payload_, this, sizeof *this);
    return text;
  }

  size_t hash() const {
    const uint64_t mixed = (first ^ second * 0x9E3779B97F4A7C15) * 0xD6E8FEB86659FD93;
    return mixed ^ mixed >> 32;
  }

 private:
  template <class Word>
  static Word load(const char* from) {
    Word word;
    std::memcpy(&word, from, sizeof word);
    return word;
  }
};

struct Value::TextNode : Node {
  std::string text;
  explicit TextNode(std::string_view t) : Node(Kind::Text), text(t) {}
};

struct Value::ListNode : Node {
  std::vector<Value> items;
  explicit ListNode(std::vector<Value> i) : Node(Kind::List), items(std::move(i)) {}
};

struct Value::ObjectNode : Node {
  std::shared_ptr<SharedObject> object;
  explicit ObjectNode(std::shared_ptr<SharedObject> o) : Node(Kind::Object), object(std::move(o)) {}
};

struct Value::RecordNode : Node {
  struct SearchKey {
    const Key& key;
    const bool isShort = key.kind() == Kind::Text && key.text().size() <= maxInlineLength;
    const Words words = isShort ? Words(key.text()) : Words();
    const size_t hash = isShort ? words.hash() : key.hash();

    uint64_t hashBit() const { return uint64_t{1} << hash % 64; }
    bool matches(const Value& other) const { return isShort ? Words(other) == words : key.matches(other); }
    Value value() const { return isShort ? words.value() : key.value(); }
  };

  static constexpr uint32_t maxUnindexedCount = 12, none = ~0u;

  static RecordNode* create(size_t capacity) {
    return new (::operator new(sizeof(RecordNode) + capacity * sizeof(Entry))) RecordNode(capacity);
  }
  static void free(RecordNode* record) {
    record->~RecordNode();
    ::operator delete(record);
  }

  std::span<Entry> entries() { return {entries_, size_}; }

  uint32_t find(const SearchKey& searchKey) {
    if (!(keyHashBits_ & searchKey.hashBit())) return none;
    if (size_ > maxUnindexedCount) {
      if (slots_.empty()) indexAll();
      return slots_[slotOf(searchKey)];
    }
    for (uint32_t i = 0; i < size_; ++i)
      if (searchKey.matches(entries_[i].key)) return i;
    return none;
  }

  void append(const SearchKey& searchKey, Value value) {
    if (size_ == capacity_) grow();
    new (entries_ + size_) Entry(searchKey.value(), std::move(value));
    keyHashBits_ |= searchKey.hashBit();
    if ((size_ + 1) * 2 > slots_.size()) slots_.clear();
    if (!slots_.empty()) slots_[slotOf(searchKey)] = size_;
    ++size_;
  }

  void erase(uint32_t index) {
    // Destroys the old entry last, because its destructor may run code that reads this record.
    const Entry old = std::move(entries_[index]);
    std::move(entries_ + index + 1, entries_ + size_, entries_ + index);
    std::destroy_at(entries_ + --size_);
    slots_.clear();
  }

 private:
  Entry* entries_ = inlineEntries();
  uint32_t size_ = 0, capacity_;
  // Each key sets one of these bits. A key whose bit isn't set isn't in the record.
  uint64_t keyHashBits_ = 0;
  // A hash table with the positions of the entries. Small records leave it empty.
  std::vector<uint32_t> slots_;

  explicit RecordNode(size_t capacity) : Node(Kind::Record), capacity_(static_cast<uint32_t>(capacity)) {}
  ~RecordNode() {
    std::destroy_n(entries_, size_);
    if (entries_ != inlineEntries()) ::operator delete(entries_);
  }
  Entry* inlineEntries() { return reinterpret_cast<Entry*>(this + 1); }

  void grow() {
    const uint32_t capacity = std::max(4u, 2 * capacity_);
    auto* const newEntries = static_cast<Entry*>(::operator new(capacity * sizeof(Entry)));
    std::uninitialized_move_n(entries_, size_, newEntries);
    std::destroy_n(entries_, size_);
    if (entries_ != inlineEntries()) ::operator delete(entries_);
    entries_ = newEntries;
    capacity_ = capacity;
  }

  size_t slotOf(const SearchKey& searchKey) const {
    const size_t mask = slots_.size() - 1;
    size_t slot = searchKey.hash & mask;
    while (slots_[slot] != none && !searchKey.matches(entries_[slots_[slot]].key)) slot = (slot + 1) & mask;
    return slot;
  }

  void indexAll() {
    size_t size = 64;
    while (size < size_ * 4) size *= 2;
    slots_.assign(size, none);
    for (uint32_t i = 0; i < size_; ++i) slots_[slotOf({entries_[i].key})] = i;
  }
};

Value::Node::Node(Kind k)
    : recordingId(ChangeRecorder::current_ ? ChangeRecorder::current_->recordingId_ : 0), kind(k) {}

Value::Value(std::string_view text) {
  if (text.size() > maxInlineLength) {
    payload_ = {Kind::Text, nodeMarker, {.node = new TextNode(text)}};
    return;
  }
  const Words words(text);
  std::memcpy(&payload_, &words, sizeof words);
}

Value::Value(std::initializer_list<Entry> entries) : Value(record(entries)) {}

Value::Value(ObjectTag, std::shared_ptr<SharedObject> object) : Value() {
  if (object) *this = Value(new ObjectNode(std::move(object)));
}

Value Value::list(std::initializer_list<Value> items) { return list(std::vector<Value>(items)); }
Value Value::list(std::vector<Value> items) { return Value(new ListNode(std::move(items))); }

Value Value::record(std::initializer_list<Entry> entries) {
  const Value result = recordWithCapacity(entries.size());
  for (const Entry& entry : entries) result.set(entry.key, entry.value);
  return result;
}

Value Value::recordWithCapacity(size_t entries) { return Value(RecordNode::create(entries)); }

Value Value::joinDisjointRecords(const Value& record, const Value& other) {
  const Value result = recordWithCapacity(record.size() + other.size());
  for (const Value& part : {record, other})
    for (const Entry& entry : part.recordNode("join").entries())
      result.recordNode("join").append({entry.key}, entry.value);
  return result;
}

void Value::swap(Value& other) noexcept {
  const Words mine(*this);
  copyBytes(other);
  std::memcpy(&other.payload_, &mine, sizeof mine);
}

void Value::free(Node* node) {
  switch (node->kind) {
    case Kind::Text: delete static_cast<TextNode*>(node); break;
    case Kind::List: delete static_cast<ListNode*>(node); break;
    case Kind::Record: RecordNode::free(static_cast<RecordNode*>(node)); break;
    default: delete static_cast<ObjectNode*>(node);
  }
}

bool Value::isTruthy() const {
  switch (kind()) {
    case Kind::Absent: return false;
    case Kind::Flag: return payload_.flag;
    case Kind::Number: return payload_.number != 0;
    case Kind::Text: return !view().empty() && view() != "0";
    default: return true;
  }
}

double Value::num() const { return kind() == Kind::Number ? payload_.number : optionalNumber().value_or(0); }

std::optional<double> Value::optionalNumber() const {
  if (kind() == Kind::Number) return payload_.number;
  return kind() == Kind::Text ? parseNumber(view()) : std::nullopt;
}

int Value::toint() const {
  constexpr double limit = 1e9;
  const double whole = rounded(num());
  return std::isnan(whole) ? 0 : static_cast<int>(std::clamp(whole, -limit, limit));
}

std::string Value::text() const {
  switch (kind()) {
    case Kind::Text: return std::string(view());
    case Kind::Number: return formatNumber(payload_.number);
    case Kind::Flag: return payload_.flag ? "true" : "false";
    default: return {};
  }
}

std::string_view Value::view() const& {
  if (kind() != Kind::Text) return {};
  if (inlineText_.length == nodeMarker) return static_cast<const TextNode*>(payload_.node)->text;
  return {inlineText_.chars, inlineText_.length};
}

std::shared_ptr<SharedObject> Value::object() const {
  return kind() == Kind::Object ? static_cast<ObjectNode*>(payload_.node)->object : nullptr;
}

Value Value::operator[](const Key& key) const {
  if (kind() == Kind::Record) {
    auto& record = *static_cast<RecordNode*>(payload_.node);
    const uint32_t index = record.find({key});
    return index == RecordNode::none ? Value() : record.entries()[index].value;
  }
  if (kind() == Kind::List) {
    const auto& items = static_cast<ListNode*>(payload_.node)->items;
    if (const size_t index = indexOf(key, items.size()); index < items.size()) return items[index];
  }
  return {};
}

bool Value::hasElement(const std::string& text) const {
  return std::ranges::count(elements(), text, &Value::text) > 0;
}

size_t Value::size() const {
  if (kind() == Kind::List) return static_cast<ListNode*>(payload_.node)->items.size();
  return kind() == Kind::Record ? static_cast<RecordNode*>(payload_.node)->entries().size() : 0;
}

Value::Items Value::items() const { return Items(isList() ? *this : Value()); }
Value::Entries Value::entries() const { return Entries(isRecord() ? *this : Value()); }

const std::vector<Value>& Value::elements() const {
  static const std::vector<Value> none;
  return isList() ? static_cast<ListNode*>(payload_.node)->items : none;
}

std::span<const Value::Entry> Value::entriesView() const {
  if (!isRecord()) return {};
  return static_cast<RecordNode*>(payload_.node)->entries();
}

template <>
Value Value::Items::element(size_t index) const {
  return static_cast<ListNode*>(container_.payload_.node)->items[index];
}
template <>
Value::Entry Value::Entries::element(size_t index) const {
  return static_cast<RecordNode*>(container_.payload_.node)->entries()[index];
}

Value::ListNode& Value::listNode(const char* action) const {
  if (kind() != Kind::List) throw ValueError(std::string("no list to ") + action);
  return *static_cast<ListNode*>(payload_.node);
}

Value::RecordNode& Value::recordNode(const char* action) const {
  if (kind() != Kind::Record) throw ValueError(std::string("no record to ") + action);
  return *static_cast<RecordNode*>(payload_.node);
}

void Value::set(const Key& key, Value value) const {
  if (isList()) {
    auto& items = mutableElements();
    const size_t index = indexOf(key, items.size() + 1);
    if (index > items.size()) throw ValueError("a list has no index " + key.displayText());
    if (index == items.size()) return push(std::move(value));
    return items[index].swap(value);
  }
  if (!isRecord()) throw ValueError("no record to set " + key.displayText() + " in");
  if (key.kind() == Kind::Absent) throw ValueError("a key must be a text or a number");
  auto& record = *static_cast<RecordNode*>(payload_.node);
  const RecordNode::SearchKey searchKey{key};
  const uint32_t index = record.find(searchKey);
  saveOldContents();
  if (value.isAbsent()) {
    if (index != RecordNode::none) record.erase(index);
  } else if (index == RecordNode::none) {
    record.append(searchKey, std::move(value));
  } else {
    record.entries()[index].value.swap(value);
  }
}

void Value::push(Value item) const {
  auto& items = listNode("add to").items;
  saveOldContents();
  items.push_back(std::move(item));
}

void Value::insert(size_t position, Value item) const {
  auto& items = listNode("insert into").items;
  if (position > items.size()) throw ValueError("a list has no index " + std::to_string(position));
  saveOldContents();
  items.insert(items.begin() + static_cast<std::ptrdiff_t>(position), std::move(item));
}

Value Value::add(const Key& key, double number) const {
  const Value sum = (*this)[key].num() + number;
  set(key, sum);
  return sum;
}

Value Value::ensureRecordAt(const Key& key) const {
  if (!(*this)[key].isRecord()) set(key, record());
  return (*this)[key];
}

Value Value::ensureListAt(const Key& key) const {
  if (!(*this)[key].isList()) set(key, list());
  return (*this)[key];
}

Value Value::take(const Key& key) const {
  Value taken = (*this)[key];
  if (isList()) {
    auto& items = mutableElements();
    const size_t index = indexOf(key, items.size());
    if (index < items.size()) items.erase(items.begin() + static_cast<std::ptrdiff_t>(index));
  } else {
    recordNode("take from");  // throws if this isn't a record
    if (!taken.isAbsent()) set(key, {});
  }
  return taken;
}

void Value::clear() const {
  if (isList()) return std::vector<Value>().swap(mutableElements());
  auto& record = recordNode("clear");
  saveOldContents();
  while (size() > 0) record.erase(static_cast<uint32_t>(size() - 1));
}

std::vector<Value>& Value::mutableElements() const {
  auto& items = listNode("change").items;
  saveOldContents();
  return items;
}

void Value::saveOldContents() const {
  ChangeRecorder* const changes = ChangeRecorder::current_;
  if (!changes || payload_.node->recordingId == changes->recordingId_) return;
  payload_.node->recordingId = changes->recordingId_;
  // Copies only this list or record, not those inside it.
  changes->changes_.push_back(
      {*this, isList() ? list(listNode("note").items) : joinDisjointRecords(*this, record())});
}

Value Value::clone() const {
  std::unordered_map<const Node*, Value> copies;
  const std::function<Value(const Value&)> copy = [&](const Value& value) -> Value {
    if (!value.isList() && !value.isRecord()) return value;
    const auto [found, isNew] = copies.try_emplace(value.payload_.node);
    if (!isNew) return found->second;
    // Stores the copy before filling it, because the list or record may contain itself.
    const Value result = found->second = value.isList() ? list() : recordWithCapacity(value.size());
    if (value.isList()) {
      result.mutableElements().reserve(value.size());
      for (const Value& item : value.listNode("copy").items) result.push(copy(item));
    } else {
      for (const Entry& entry : value.recordNode("copy").entries())
        result.recordNode("copy").append({entry.key}, copy(entry.value));
    }
    return result;
  };
  return copy(*this);
}

const void* Value::identity() const {
  if (kind() == Kind::Object) return object().get();
  return kind() > Kind::Text ? payload_.node : nullptr;
}

bool Value::equals(const Value& other) const {
  if (kind() == Kind::Number && other.isText()) return formatNumber(payload_.number) == other.view();
  if (kind() == Kind::Text && other.isNumber()) return other.equals(*this);
  if (kind() != other.kind()) return false;
  switch (kind()) {
    case Kind::Absent: return true;
    case Kind::Flag: return payload_.flag == other.payload_.flag;
    case Kind::Number: return payload_.number == other.payload_.number;
    case Kind::Text: return view() == other.view();
    case Kind::Object: return isSameObject(other);
    case Kind::List:
      return isSameObject(other) || listNode("compare").items == other.listNode("compare").items;
    case Kind::Record: break;
  }
  if (isSameObject(other)) return true;
  const auto mine = static_cast<RecordNode*>(payload_.node)->entries();
  return size() == other.size() &&
         std::ranges::all_of(mine, [&](const Entry& entry) { return entry.value == other[entry.key]; });
}

Value::Key::Key(const Value& value) : kind_(value.kind()) {
  if (kind_ == Kind::Text)
    text_ = value.view();
  else if (kind_ == Kind::Number)
    number_ = value.num();
  else
    kind_ = Kind::Absent;
}

Value Value::Key::value() const { return kind_ == Kind::Text ? Value(text_) : Value(number_); }
std::string Value::Key::displayText() const {
  if (kind_ == Kind::Absent) return "(absent)";
  return kind_ == Kind::Text ? '"' + std::string(text_) + '"' : value().text();
}

size_t Value::Key::hash() const {
  return kind_ == Kind::Text ? std::hash<std::string_view>{}(text_) : std::hash<double>{}(number_);
}

bool Value::Key::matches(const Value& key) const {
  if (kind_ != key.kind()) return false;
  return kind_ == Kind::Text ? text_ == key.view() : kind_ == Kind::Number && number_ == key.payload_.number;
}

const Value& Args::operator[](size_t index) const {
  static const Value absent;
  return index < size() ? data()[index] : absent;
}

}  // namespace club
