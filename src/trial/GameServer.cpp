#include "trial/GameServer.h"

#include <algorithm>
#include <ctime>
#include <span>

#include "libs/Debug.h"

namespace club {
namespace {

// For tasks that ask how often something was done. Nobody waits for these: they are no change.
constexpr const char* deeds = "deeds";

void count(const Value& state, const std::string& path) {
  if (!state.isRecord()) return;
  if (!state.has(deeds)) state.set(deeds, Value::record());
  state[deeds].set(path, state[deeds][path].num() + 1);
}

// All lists and records of a value with what they held, to go back to. Whoever holds one of them goes on
// holding it.
class Before {
 public:
  explicit Before(const Value& state) : deeds_(state[deeds]) { keep(state); }

  void restore() const {
    for (const Node& was : nodes_) {
      was.node.clear();
      for (const auto& [key, value] : heldBy(was))
        was.node.isList() ? was.node.push(value) : was.node.set(key, value);
    }
  }

  bool isNow() const {
    return std::ranges::all_of(nodes_, [this](const Node& was) {
      const auto isThere = [&](const Value::Entry& entry) { return was.node[entry.key] == entry.value; };
      return was.node.size() == was.count && std::ranges::all_of(heldBy(was), isThere);
    });
  }

 private:
  struct Node {
    Value node;
    size_t first, count;  // of what it held
  };
  std::vector<Node> nodes_;
  std::vector<Value::Entry> held_;  // by place in a list
  Value deeds_;

  std::span<const Value::Entry> heldBy(const Node& was) const {
    return std::span(held_).subspan(was.first, was.count);
  }

  void keep(const Value& node) {
    if ((!node.isList() && !node.isRecord()) || node.sameAs(deeds_)) return;
    const size_t first = held_.size(), count = node.size();
    nodes_.push_back({node, first, count});
    for (const Value& item : node.items()) held_.push_back({held_.size() - first, item});
    for (const Value::Entry& entry : node.entries()) held_.push_back(entry);
    for (size_t place = first; place < first + count; ++place) keep(Value(held_[place].value));
  }
};

std::string fieldOf(const ServerRequest& request, const char* name) {
  const auto found = request.form.find(name);
  return found == request.form.end() ? "" : found->second;
}

}  // namespace

GameServer::Wire::Wire(const ServerAnswer& a)
    : text(a.text),
      val(writeJson(a.val)),
      code(writeJson(a.code)),
      delay(a.delay),
      fault(a.fault),
      status(a.status),
      gzip(a.gzip) {}

HostOptions GameServer::options(HostOptions with) {
  with.network = this;
  with.addresses = {{"account", address}};
  return with;
}

void GameServer::on(const std::string& path, const ServerAnswer& answer) {
  table_[path] = [wire = Wire(answer)](const ServerRequest&) { return wire; };
}

double GameServer::now() const {
  return inProcess_ ? gameClock().epoch : static_cast<double>(std::time(nullptr));
}

void GameServer::remember(const Value& state, std::function<void()> changed) {
  state_ = state;
  happening_.clear();
  changed_ = std::move(changed);
}

std::vector<std::string> GameServer::answered() const {
  std::vector<std::string> paths;
  for (const auto& [path, answering] : table_) paths.push_back(path);
  return paths;
}

GameServer::Wire GameServer::answerTo(ServerRequest request) {
  const std::lock_guard lock(guard_);
  if (fieldOf(request, "rseq") == "1") unheard_.clear();  // the client has started anew, and counts from 1
  const Before before(state_);
  for (const auto& happen : happening_) guarded("what time brings", happen);
  Wire answer = act(request);
  if (answer.text.empty())
    answer.text = R"({"r":)" + answer.code + R"(,"d":)" + answer.val + R"(,"e":)" + pushes() + '}';
  if (changed_ && !before.isNow()) changed_();
  if (keepsRequests) received.push_back(std::move(request));
  return answer;
}

GameServer::Wire GameServer::act(const ServerRequest& request) {
  const std::string number = fieldOf(request, "seq");
  if (const auto known = unheard_.find(number); known != unheard_.end()) return known->second;
  auto& first = first_[request.path];
  if (first.empty()) return answerOfTable(request);
  Wire answer = std::move(first.front());
  first.pop_front();
  if (answer.fault != Fault::Lost) return answer;
  answer = answerOfTable(request);
  if (answer.code == "null" && !number.empty()) unheard_[number] = answer;
  answer.fault = Fault::Lost;
  return answer;
}

GameServer::Wire GameServer::answerOfTable(const ServerRequest& request) {
  const Answering answering = table_[request.path];  // a copy, as it may put another in its place
  if (!answering) return {};
  const Before before(state_);
  try {
    Wire answer = answering(request);
    if (answer.code == "null") count(state_, request.path);
    return answer;
  } catch (const Refused& refused) {
    before.restore();
    return Wire({.val = refused.why, .code = refused.code});
  } catch (...) {
    before.restore();
    report(request.path, std::current_exception());
    return Wire({.val = "Something went wrong on the server. Nothing has changed.", .code = 1});
  }
}

std::string GameServer::pushes() const {
  if (counters_.empty()) return pushed_;
  const Value all = Value::record();
  for (const auto& [name, count] : counters_) all.set(name, count());
  for (const auto& [name, value] : readJson(pushed_).entries()) all.set(name, value);
  return writeJson(all);
}

HttpStandIn::Answer GameServer::answer(const HttpPost& post) {
  constexpr double never = 1e9;
  inProcess_ = true;
  const size_t server = post.url.find("://");
  const size_t path = server == post.url.npos ? 0 : post.url.find('/', server + 3) + 1;
  ServerRequest request{.path = post.url.substr(path)};
  request.headers.insert(post.headers.begin(), post.headers.end());
  request.form.insert(post.form.begin(), post.form.end());
  request.raw = post.body.value_or("");
  Wire wire = answerTo(std::move(request));
  if (takes) wire.delay += takes();
  if (wire.fault == Fault::Silent) return {{}, never};
  if (wire.fault != Fault::None) return {{.error = "connection lost"}, wire.delay};
  if (wire.status != 200) return {{.error = "HTTP " + std::to_string(wire.status)}, wire.delay};
  return {{.text = wire.text}, wire.delay};
}

}  // namespace club
