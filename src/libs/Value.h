// A value whose type is known only at run time, such as a part of a server's reply.
//
// A copy of a list or record changes with the original. Use `clone` for an independent copy.
//
//   Value player = {{"name", "Ann"}, {"lvl", 9}, {"cards", Value::list({7, 8})}};
//   player["lvl"].num();                                   // 9
//   player["guild"]["name"].text();                        // "", because there is no guild
//   player.add("lvl", 1);
//   for (const Value& card : player["cards"].items()) ...
//   for (const auto& [key, value] : player.entries()) ...  // in the order in which the keys were added
//
// Threads mustn't share a value, because its reference count isn't atomic.
#pragma once

#include <concepts>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace club {

struct SharedObject {
  virtual ~SharedObject() = default;
};

template <class T>
concept Arithmetic = (std::integral<T> || std::floating_point<T>) && !std::same_as<T, bool>;

struct ValueError : std::logic_error {
  using std::logic_error::logic_error;
};

class Value {
 public:
  enum class Kind : uint8_t { Absent, Flag, Number, Text, List, Record, Object };
  struct Entry;
  class Key;
  template <class Element>
  class ElementRange;
  using Items = ElementRange<Value>;
  using Entries = ElementRange<Entry>;

  Value() { inlineText_.kind = Kind::Absent; }
  template <std::same_as<bool> Flag>  // a template, because pointers would otherwise convert to bool
  Value(Flag flag) {
    payload_ = {Kind::Flag, 0, {.flag = flag}};
  }
  template <Arithmetic N>
  Value(N number) {
    payload_ = {Kind::Number, 0, {.number = static_cast<double>(number)}};
  }
  Value(std::string_view text);
  Value(const char* text) : Value(std::string_view(text)) {}
  Value(const std::string& text) : Value(std::string_view(text)) {}
  Value(std::initializer_list<Entry> entries);
  template <std::derived_from<SharedObject> T>
  Value(std::shared_ptr<T> object) : Value(ObjectTag{}, std::move(object)) {}

  static Value list(std::initializer_list<Value> items = {});
  static Value list(std::vector<Value> items);
  static Value record(std::initializer_list<Entry> entries = {});
  static Value recordWithCapacity(size_t entries);
  // The records must not have a key in common.
  static Value joinDisjointRecords(const Value& record, const Value& other);

  Value(const Value& other) {
    copyBytes(other);
    if (ownsNode()) ++payload_.node->referenceCount;
  }
  Value(Value&& other) noexcept {
    copyBytes(other);
    other.inlineText_.kind = Kind::Absent;
  }
  // Without the `&`, `record["price"] = 5` would compile, but have no effect.
  Value& operator=(Value other) & noexcept {
    swap(other);
    return *this;
  }
  ~Value() {
    if (ownsNode() && --payload_.node->referenceCount == 0) free(payload_.node);
  }
  void swap(Value& other) noexcept;

  Kind kind() const { return inlineText_.kind; }
  bool isAbsent() const { return kind() == Kind::Absent; }
  bool isNumber() const { return kind() == Kind::Number; }
  bool isText() const { return kind() == Kind::Text; }
  bool isList() const { return kind() == Kind::List; }
  bool isRecord() const { return kind() == Kind::Record; }

  // Absent, false, 0, "0" and "" count as false. Empty lists and records count as true.
  bool isTruthy() const;
  double num() const;  // "12" becomes 12, and "abc" becomes 0
  std::optional<double> optionalNumber() const;
  int toint() const;               // rounds, and clamps the result to ±1 billion
  std::string text() const;        // "" for absent, lists, records and objects
  std::string_view view() const&;  // the string without copying it, or "" if the value isn't a string
  std::string_view view() && = delete;
  template <class T>
  std::shared_ptr<T> as() const {
    return std::dynamic_pointer_cast<T>(object());
  }

  // List indexes start at 0. In a record, 6 and "6" are different keys.
  Value operator[](const Key& key) const;
  bool has(const Key& key) const { return !(*this)[key].isAbsent(); }
  bool hasElement(const std::string& text) const;  // whether an element of the list has this text
  size_t size() const;
  // Safe even if the list or record changes during a loop.
  Items items() const;
  Entries entries() const;
  // Faster, but unsafe if the list or record changes during a loop.
  const std::vector<Value>& elements() const;
  std::span<const Entry> entriesView() const;

  // These are const, because they change the shared list or record, not this value.
  void set(const Key& key, Value value) const;     // an absent value removes the key from a record
  Value add(const Key& key, double number) const;  // returns the sum; an absent number counts as 0
  // These return the record or list at `key`. If there is none, they first store an empty one.
  Value ensureRecordAt(const Key& key) const;
  Value ensureListAt(const Key& key) const;
  void push(Value item) const;
  void insert(size_t position, Value item) const;
  Value take(const Key& key) const;
  void clear() const;
  std::vector<Value>& mutableElements() const;

  Value clone() const;  // copies nested lists and records too
  const void* identity() const;
  bool isSameObject(const Value& other) const { return identity() && identity() == other.identity(); }
  // Compares deeply. A number equals the same number in a string, because servers may send either.
  friend bool operator==(const Value& a, const Value& b) { return a.equals(b); }

 private:
  struct Node {
    uint32_t referenceCount = 1;
    uint32_t recordingId;
    Kind kind;
    explicit Node(Kind k);
  };
  struct Words;
  struct TextNode;
  struct ListNode;
  struct RecordNode;
  struct ObjectNode;
  struct ObjectTag {};

  // A value takes 16 bytes, and short strings fit inside.
  static constexpr size_t maxInlineLength = 14;
  static constexpr uint8_t nodeMarker = 255;
  struct InlineText {
    Kind kind;
    uint8_t length;
    char chars[maxInlineLength];
  };
  struct Payload {
    Kind kind;
    uint8_t length;
    union {
      bool flag;
      double number;
      Node* node;
    };
  };
  union {
    InlineText inlineText_;
    Payload payload_;
  };

  Value(ObjectTag, std::shared_ptr<SharedObject> object);
  explicit Value(Node* node) { payload_ = {node->kind, nodeMarker, {.node = node}}; }
  void copyBytes(const Value& other) { std::memcpy(&payload_, &other.payload_, sizeof payload_); }
  bool ownsNode() const {
    return kind() > Kind::Text || (kind() == Kind::Text && inlineText_.length == nodeMarker);
  }
  static void free(Node* node);
  std::shared_ptr<SharedObject> object() const;
  bool equals(const Value& other) const;
  ListNode& listNode(const char* action) const;
  RecordNode& recordNode(const char* action) const;
  void saveOldContents() const;
};

struct Value::Entry {
  Value key, value;
  Entry(Value k, Value v) : key(std::move(k)), value(std::move(v)) {}
};

// The key in a call such as `record["name"]`. It doesn't copy the string.
class Value::Key {
 public:
  Key(std::string_view text) : text_(text), kind_(Kind::Text) {}
  Key(const char* text) : Key(std::string_view(text)) {}
  Key(const std::string& text) : Key(std::string_view(text)) {}
  template <Arithmetic N>
  Key(N number) : number_(static_cast<double>(number)), kind_(Kind::Number) {}
  Key(const Value& value);  // a value that is neither a string nor a number matches no entry

  Kind kind() const { return kind_; }
  std::string_view text() const { return text_; }
  double number() const { return number_; }
  Value value() const;
  std::string displayText() const;
  size_t hash() const;
  bool matches(const Value& key) const;

 private:
  std::string_view text_;
  double number_ = 0;
  Kind kind_ = Kind::Absent;
};

// Keeps the list or record alive during a loop.
template <class Element>
class Value::ElementRange {
 public:
  struct End {};
  struct Iterator {
    const ElementRange* range;
    size_t index;
    Element operator*() const { return range->element(index); }
    Iterator& operator++() {
      ++index;
      return *this;
    }
    bool operator==(End) const { return index >= range->size(); }
  };
  explicit ElementRange(Value container) : container_(std::move(container)) {}
  Iterator begin() const { return {this, 0}; }
  End end() const { return {}; }
  size_t size() const { return container_.size(); }

 private:
  Value container_;
  Element element(size_t index) const;
};
template <>
Value Value::Items::element(size_t index) const;
template <>
Value::Entry Value::Entries::element(size_t index) const;

// Arguments of screens and messages, such as `{id, "name"}`. Missing ones read as absent.
struct Args : std::vector<Value> {
  using std::vector<Value>::vector;
  const Value& operator[](size_t index) const;
};

}  // namespace club
