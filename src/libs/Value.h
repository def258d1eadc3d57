// A value whose shape is known only at run time: what the server sends, the store keeps and screens hand
// over.
//
// Copying a list or a record shares it: whoever holds it sees every change, and `clone` makes one of its own.
// Reading never fails and never creates anything: what is not there reads as absent, and absent reads as 0,
// "" and false. Writing into something that is no list or record throws, as a change must not get lost in
// silence.
//
//   Value player = {{"name", "Ann"}, {"lvl", 9}, {"cards", Value::list({7, 8})}};
//   player["lvl"].num();                                   // 9
//   player["guild"]["name"].text();                        // "", as there is no guild
//   player.add("lvl", 1);
//   for (const Value& card : player["cards"].items()) ...
//   for (const auto& [key, value] : player.entries()) ...  // in the order in which the keys came
//
// A value and all it shares belong to one thread at a time: between threads goes text.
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

// What a value can hold besides data: models, functions, anything that a screen hands to the next.
struct Shared {
  virtual ~Shared() = default;
};

template <class T>
concept Arithmetic = (std::integral<T> || std::floating_point<T>) && !std::same_as<T, bool>;

// Thrown by a write into something that is no list or record.
struct ValueError : std::logic_error {
  using std::logic_error::logic_error;
};

class Value {
 public:
  enum class Kind : uint8_t { Absent, Flag, Number, Text, List, Record, Object };
  struct Entry;
  class Key;
  template <class Element>
  class Walk;
  using Items = Walk<Value>;
  using Entries = Walk<Entry>;

  Value() { short_.kind = Kind::Absent; }
  template <std::same_as<bool> Flag>  // a template, as a pointer would otherwise pass for a flag
  Value(Flag flag) {
    long_ = {Kind::Flag, 0, {.flag = flag}};
  }
  template <Arithmetic N>
  Value(N number) {
    long_ = {Kind::Number, 0, {.number = static_cast<double>(number)}};
  }
  Value(std::string_view text);
  Value(const char* text) : Value(std::string_view(text)) {}
  Value(const std::string& text) : Value(std::string_view(text)) {}
  Value(std::initializer_list<Entry> entries);
  template <std::derived_from<Shared> T>
  Value(std::shared_ptr<T> object) : Value(ObjectTag{}, std::move(object)) {}

  static Value list(std::initializer_list<Value> items = {});
  static Value list(std::vector<Value> items);
  static Value record(std::initializer_list<Entry> entries = {});
  static Value recordFor(size_t entries);                        // empty, with room for so many
  static Value joined(const Value& record, const Value& other);  // records that have no key in common

  Value(const Value& other) {
    copyBytes(other);
    if (ownsNode()) ++long_.node->uses;
  }
  Value(Value&& other) noexcept {
    copyBytes(other);
    other.short_.kind = Kind::Absent;
  }
  // What a record hands out is a copy: `record["price"] = 5` would change nothing, and doesn't compile.
  Value& operator=(Value other) & noexcept {
    swap(other);
    return *this;
  }
  ~Value() {
    if (ownsNode() && --long_.node->uses == 0) free(long_.node);
  }
  void swap(Value& other) noexcept;

  Kind kind() const { return short_.kind; }
  bool isAbsent() const { return kind() == Kind::Absent; }
  bool isNumber() const { return kind() == Kind::Number; }
  bool isText() const { return kind() == Kind::Text; }
  bool isList() const { return kind() == Kind::List; }
  bool isRecord() const { return kind() == Kind::Record; }

  bool isTrue() const;  // false for absent, false, 0, "0" and ""; lists and records are true, empty ones too
  double num() const;   // a text that holds a number counts as that number, all else as 0
  std::optional<double> number() const;  // none where `num` reads what isn't one as 0
  int toint() const;         // the same, halves rounded up; at most a billion, so that two can be added
  std::string text() const;  // numbers and flags as they print; "" for absent, lists, records and objects
  std::string_view view() const&;  // the text without a copy, "" if it is none
  std::string_view view() && = delete;
  template <class T>
  std::shared_ptr<T> as() const {
    return std::dynamic_pointer_cast<T>(object());
  }

  // Lists count from 0. In a record the keys 6 and "6" are two.
  Value operator[](const Key& key) const;
  bool has(const Key& key) const { return !(*this)[key].isAbsent(); }
  size_t size() const;      // of a list or record
  Items items() const;      // both hand out copies and mind the length at every step,
  Entries entries() const;  // so that the body of a loop may change what it walks over
  // Quicker, for the standard algorithms and for loops that change nothing
  const std::vector<Value>& elements() const;
  std::span<const Entry> entriesInPlace() const;

  // A value is a handle, so these change what every holder sees.
  void set(const Key& key, Value value) const;     // an absent value takes the key out of a record
  Value add(const Key& key, double number) const;  // to what is there, or to 0: the sum
  Value recordAt(const Key& key) const;            // what stands there, made if it's no record
  Value listAt(const Key& key) const;              // the same for a list
  void push(Value item) const;
  void insert(size_t position, Value item) const;
  Value take(const Key& key) const;  // removes and returns; the rest of a list moves up
  void clear() const;
  std::vector<Value>& mutableElements() const;

  Value clone() const;           // deep; what was shared inside stays shared inside
  const void* identity() const;  // of a list, record or object, else null
  bool isSameObject(const Value& other) const { return identity() && identity() == other.identity(); }
  // Deep. A number equals the text that it prints as, as a server may send either.
  friend bool operator==(const Value& a, const Value& b) { return a.equals(b); }

 private:
  struct Node {
    uint32_t uses = 1;
    uint32_t changeLogId;  // the last `Changes` that knows it, by number
    Kind kind;
    explicit Node(Kind k);
  };
  struct Words;
  struct TextNode;
  struct ListNode;
  struct RecordNode;
  struct ObjectNode;
  struct ObjectTag {};

  // 16 bytes: a text of up to 14 bytes lies in the value itself, so that most need no memory of their own.
  static constexpr size_t shortest = 14;
  static constexpr uint8_t isLong = 255;
  struct Short {
    Kind kind;
    uint8_t length;
    char chars[shortest];
  };
  struct Wide {
    Kind kind;
    uint8_t length;
    union {
      bool flag;
      double number;
      Node* node;
    };
  };
  union {
    Short short_;
    Wide long_;
  };

  Value(ObjectTag, std::shared_ptr<Shared> object);
  explicit Value(Node* node) { long_ = {node->kind, isLong, {.node = node}}; }
  // Whatever it holds: a short text takes the same place.
  void copyBytes(const Value& other) { std::memcpy(&long_, &other.long_, sizeof long_); }
  bool ownsNode() const { return kind() > Kind::Text || (kind() == Kind::Text && short_.length == isLong); }
  static void free(Node* node);
  std::shared_ptr<Shared> object() const;
  bool equals(const Value& other) const;
  ListNode& listNode(const char* doing) const;
  RecordNode& recordNode(const char* doing) const;
  void note() const;  // before each change of a list or record
};

struct Value::Entry {
  Value key, value;
  Entry(Value k, Value v) : key(std::move(k)), value(std::move(v)) {}
};

// Names an entry for the length of a call, without copying the name.
class Value::Key {
 public:
  Key(std::string_view text) : text_(text), kind_(Kind::Text) {}
  Key(const char* text) : Key(std::string_view(text)) {}
  Key(const std::string& text) : Key(std::string_view(text)) {}
  template <Arithmetic N>
  Key(N number) : number_(static_cast<double>(number)), kind_(Kind::Number) {}
  Key(const Value& value);  // what is neither text nor number names nothing

  Kind kind() const { return kind_; }
  std::string_view text() const { return text_; }
  double number() const { return number_; }
  Value value() const;
  std::string shown() const;
  size_t hash() const;
  bool names(const Value& key) const;

 private:
  std::string_view text_;
  double number_ = 0;
  Kind kind_ = Kind::Absent;
};

// What a loop goes through: by position, and held for as long as the loop runs.
template <class Element>
class Value::Walk {
 public:
  struct End {};
  struct Iterator {
    const Walk* walk;
    size_t at;
    Element operator*() const { return walk->element(at); }
    Iterator& operator++() {
      ++at;
      return *this;
    }
    bool operator==(End) const { return at >= walk->size(); }
  };
  explicit Walk(Value over) : container_(std::move(over)) {}
  Iterator begin() const { return {this, 0}; }
  End end() const { return {}; }
  size_t size() const { return container_.size(); }

 private:
  Value container_;
  Element element(size_t at) const;
};
template <>
Value Value::Items::element(size_t at) const;
template <>
Value::Entry Value::Entries::element(size_t at) const;

// What one screen or message hands to another, absent values included: `{id, "name"}`. One that was not given
// reads as absent.
struct Args : std::vector<Value> {
  using std::vector<Value>::vector;
  const Value& operator[](size_t index) const;
};

}  // namespace club
