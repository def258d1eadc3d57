#include "host/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <unordered_map>

#include "host/Host.h"
#include "libs/Text.h"

namespace club {
namespace {

constexpr size_t maxReplyLength = 16 << 20;  // in bytes, decompressed
constexpr long bufferSize = 512 << 10;       // in bytes
// Limits the reads per frame, so that a fast network can't slow down the display
constexpr int maxRoundsPerFrame = 64;
constexpr int maxWait = 1000;                    // in milliseconds
constexpr const char* protocols = "http,https";  // prevents access to local files

std::string encodeForm(const HttpPost::Fields& form) {
  std::string text;
  for (const auto& [name, value] : form) {
    if (!text.empty()) text += '&';
    text.append(encodeURI(name)).append(1, '=').append(encodeURI(value));
  }
  return text;
}

// Removes line breaks, because they would start another header
std::string headerLine(const std::string& name, std::string value) {
  std::erase_if(value, [](char c) { return c == '\r' || c == '\n' || c == '\0'; });
  return name + ": " + value;
}

}  // namespace

std::string hostNameOf(const std::string& address) {
  if (!address.starts_with("http://") && !address.starts_with("https://")) return "";
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
  // Uses the network library's parser, so that requests go to the host that was checked
  char* found = nullptr;
  if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_DISALLOW_USER) == CURLUE_OK)
    curl_url_get(url.get(), CURLUPART_HOST, &found, 0);
  const std::unique_ptr<char, decltype(&curl_free)> host(found, curl_free);
  return host ? toLowerCase(host.get()) : "";
}

class Http::Network {
 public:
  ~Network() {
    if (multi_) curl_multi_cleanup(multi_);
  }

  void begin(CURL* easy, Transfer& transfer) {
    if (!multi_) multi_ = curl_multi_init();
    transfers_[easy] = &transfer;
    curl_multi_add_handle(multi_, easy);
  }
  void end(CURL* easy) {
    if (transfers_.erase(easy) > 0) curl_multi_remove_handle(multi_, easy);
  }
  bool isBusy() const { return !transfers_.empty(); }

  void step(int wait) {
    int ready = 1;
    for (int round = 0; isBusy() && ready > 0 && round < maxRoundsPerFrame; ++round) {
      int runningCount = 0;
      curl_multi_perform(multi_, &runningCount);
      finishTransfers();
      if (isBusy()) curl_multi_poll(multi_, nullptr, 0, wait, &ready);
    }
  }

 private:
  CURLM* multi_ = nullptr;
  std::unordered_map<CURL*, Transfer*> transfers_;

  void finishTransfers();
};

class Http::Transfer : public HttpResponse {
 public:
  Transfer(std::shared_ptr<Network> network, const HttpPost& post)
      : network_(std::move(network)),
        easy_(curl_easy_init()),
        body_(post.body ? *post.body : encodeForm(post.form)) {
    for (const auto& [name, value] : post.headers) add(headerLine(name, value));
    // Disables this header, because it could delay a request with a long body by a second.
    add("Expect:");
    if (post.body) add("Content-Type: application/octet-stream");
    set(CURLOPT_URL, post.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, protocols);
    if (const std::string& file = host().options().trustedCertificatesFile; !file.empty())
      set(CURLOPT_CAINFO, file.c_str());
    set(CURLOPT_HTTPHEADER, headers_);
    // Sets no seek callback, so that the library can't send the body a second time.
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body_.size()));
    set(CURLOPT_READFUNCTION, &Transfer::sendBody);
    set(CURLOPT_READDATA, this);
    set(CURLOPT_ACCEPT_ENCODING, "gzip");
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(post.timeout * 1000));
    set(CURLOPT_QUICK_EXIT, 1L);  // otherwise, cancelling a request would wait for the DNS lookup
    set(CURLOPT_BUFFERSIZE, bufferSize);
    set(CURLOPT_WRITEFUNCTION, &Transfer::receive);
    set(CURLOPT_WRITEDATA, this);
    network_->begin(easy_, *this);
  }
  Transfer(const Transfer&) = delete;
  ~Transfer() {
    network_->end(easy_);
    curl_easy_cleanup(easy_);
    curl_slist_free_all(headers_);
  }

  void finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
    if (result == CURLE_OPERATION_TIMEDOUT)
      error = "timedout";
    else if (result != CURLE_OK &&
             text.size() < maxReplyLength)  // a reply that is too long is cut, and then invalid
      error = curl_easy_strerror(result);
    else if (status / 100 != 2)
      error = "HTTP " + std::to_string(status);
    isDone = true;
  }

 private:
  std::shared_ptr<Network> network_;
  CURL* easy_;
  curl_slist* headers_ = nullptr;
  std::string body_;
  size_t sentCount_ = 0;  // in bytes

  template <class V>
  void set(CURLoption option, V value) {
    curl_easy_setopt(easy_, option, value);
  }
  void add(const std::string& header) { headers_ = curl_slist_append(headers_, header.c_str()); }

  static size_t sendBody(char* buffer, size_t, size_t room, void* transfer) {
    Transfer& from = *static_cast<Transfer*>(transfer);
    const size_t size = from.body_.copy(buffer, room, from.sentCount_);
    from.sentCount_ += size;
    return size;
  }

  static size_t receive(const char* data, size_t, size_t size, void* transfer) {
    std::string& text = static_cast<Transfer*>(transfer)->text;
    const size_t takenSize = std::min(size, maxReplyLength - text.size());
    text.append(data, takenSize);
    return takenSize == size ? size : CURL_WRITEFUNC_ERROR;
  }
};

void Http::Network::finishTransfers() {
  int remainingCount = 0;
  while (const CURLMsg* message = curl_multi_info_read(multi_, &remainingCount)) {
    if (message->msg != CURLMSG_DONE) continue;
    CURL* const easy = message->easy_handle;
    const CURLcode result = message->data.result;
    Transfer* const transfer = transfers_.at(easy);
    end(easy);
    transfer->finish(result);
  }
}

struct Http::Delayed {
  std::shared_ptr<HttpResponse> response;
  HttpResponse content;
  double dueAt;
};

void Http::deliverDueResponses() {
  std::erase_if(delayedResponses_, [](Delayed& each) {
    const bool isDue = each.dueAt <= hostTime().realTime;
    if (isDue) *each.response = std::move(each.content);
    return isDue;
  });
}

Http::Http() : network_(std::make_shared<Network>()) {}
Http::~Http() = default;

std::shared_ptr<const HttpResponse> Http::post(const HttpPost& post) {
  HttpHandler* const standIn = host().options().network;
  if (!standIn) return std::make_shared<Transfer>(network_, post);
  auto [reply, delay] = standIn->handle(post);
  if (delay > post.timeout) reply = {.error = "timedout"};
  reply.isDone = true;
  const auto response = std::make_shared<HttpResponse>();
  delayedResponses_.push_back(
      {response, std::move(reply), hostTime().realTime + std::min(delay, post.timeout)});
  return response;
}

void Http::poll() {
  network_->step(0);
  deliverDueResponses();
}

void Http::waitForAll() {
  while (network_->isBusy()) network_->step(maxWait);
}

Http& http() { return host().permanentServices.get<Http>(); }

}  // namespace club
