// A game server behind a real connection on this machine.
//
//   GameServer game;
//   LoopbackServer server(game);
//   Client c(server.options());
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <ctime>
#include <thread>

#include "trial/GameServer.h"

namespace club {

class LoopbackServer {
 public:
  struct Connection {
    const int socket;
    explicit Connection(int s) : socket(s) {}
    Connection(const Connection&) = delete;
    virtual ~Connection() { ::close(socket); }
    virtual bool readable() const { return LoopbackServer::readable(socket); }
    virtual ssize_t read(char* to, size_t size) { return ::read(socket, to, size); }
    virtual ssize_t write(const char* from, size_t size) { return ::send(socket, from, size, MSG_NOSIGNAL); }
  };
  struct Security {  // see `Certificate`
    virtual ~Security() = default;
    virtual std::unique_ptr<Connection> secured(int socket) const = 0;
  };

  LoopbackServer(GameServer& game, const Security& security) : LoopbackServer(game, &security) {}
  explicit LoopbackServer(GameServer& game, const Security* security = nullptr)
      : game_(game), security_(security), socket_(::socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof address;
    auto* const generic = reinterpret_cast<sockaddr*>(&address);
    if (::bind(socket_, generic, size) || ::listen(socket_, 64) || ::getsockname(socket_, generic, &size))
      throw std::runtime_error("can't listen");
    port_ = ntohs(address.sin_port);
    game_.date = [] { return static_cast<double>(std::time(nullptr)); };
    accepting_ = std::thread([this] { accept(); });
  }
  ~LoopbackServer() {
    stopping_ = true;
    accepting_.join();
    for (std::thread& connection : connections_) connection.join();
    ::close(socket_);
  }

  std::string address() const {
    return (security_ ? "https://127.0.0.1:" : "http://127.0.0.1:") + std::to_string(port_) + '/';
  }
  HostOptions options() const {
    HostOptions options;
    options.addresses = {{"account", address()}};
    return options;
  }

 private:
  static constexpr int patience = 20;  // milliseconds between two checks for the end of the test
  GameServer& game_;
  const Security* const security_;
  int socket_;
  int port_;
  std::atomic<bool> stopping_ = false;
  std::thread accepting_;
  std::vector<std::thread> connections_;

  void accept() {
    while (!stopping_) {
      if (!readable(socket_)) continue;
      connections_.emplace_back([this, socket = ::accept(socket_, nullptr, nullptr)] {
        serve(security_ ? *security_->secured(socket) : *std::make_unique<Connection>(socket));
      });
    }
  }

  static bool readable(int from) {
    pollfd waiting{from, POLLIN, 0};
    return ::poll(&waiting, 1, patience) > 0;
  }

  void serve(Connection& connection) {
    ServerRequest request;
    if (!read(connection, request)) return;
    const GameServer::SerializedReply reply = game_.replyTo(std::move(request));
    const auto due = std::chrono::steady_clock::now() + std::chrono::duration<double>(reply.delay);
    // Waits until the reply is due, the client disconnects, or the test ends.
    while (reply.fault == ConnectionFault::NoReply || std::chrono::steady_clock::now() < due)
      if (stopping_ || connection.readable()) return;
    if (reply.fault == ConnectionFault::RequestLost || reply.fault == ConnectionFault::ReplyLost) return;
    const std::string body = reply.gzip ? gzipped(reply.text) : reply.text;
    write(connection, "HTTP/1.1 " + std::to_string(reply.status) + " Answer\r\nConnection: close\r\n" +
                          (reply.gzip ? "Content-Encoding: gzip\r\n" : "") +
                          "Content-Length: " + std::to_string(body.size()) + "\r\n\r\n");
    write(connection,
          reply.fault == ConnectionFault::ReplyTruncated ? body.substr(0, body.size() / 2) : body);
  }

  bool read(Connection& connection, ServerRequest& request) {
    std::string text;
    size_t head = text.npos, length = 0;
    while (head == text.npos || text.size() < head + length) {
      if (stopping_) return false;
      if (!connection.readable()) continue;
      char piece[1 << 16];
      const ssize_t size = connection.read(piece, sizeof piece);
      if (size <= 0) return false;
      text.append(piece, static_cast<size_t>(size));
      if (head != text.npos || (head = text.find("\r\n\r\n")) == text.npos) continue;
      head += 4;
      readHead(text.substr(0, head), request);
      length = std::stoul(request.headers["Content-Length"]);
    }
    request.raw = text.substr(head);
    readForm(request);
    return true;
  }

  static void readHead(std::string_view head, ServerRequest& request) {
    const size_t path = head.find('/') + 1;
    request.path = head.substr(path, head.find(' ', path) - path);
    for (size_t line = head.find("\r\n") + 2; line + 2 < head.size(); line = head.find("\r\n", line) + 2) {
      const size_t colon = head.find(": ", line), end = head.find("\r\n", line);
      if (colon < end)
        request.headers.emplace(head.substr(line, colon - line), head.substr(colon + 2, end - colon - 2));
    }
  }

  static void readForm(ServerRequest& request) {
    if (request.headers["Content-Type"] != "application/x-www-form-urlencoded") return;
    std::string name, value, *part = &name;
    for (size_t i = 0; i <= request.raw.size(); ++i) {
      const char c = i < request.raw.size() ? request.raw[i] : '&';
      if (c == '&') {
        request.form[std::exchange(name, "")] = std::exchange(value, "");
        part = &name;
      } else if (c == '=') {
        part = &value;
      } else if (c == '%') {
        *part += static_cast<char>(std::stoi(request.raw.substr(i + 1, 2), nullptr, 16));
        i += 2;
      } else {
        *part += c == '+' ? ' ' : c;
      }
    }
  }

  static void write(Connection& connection, std::string_view text) {
    while (!text.empty()) {
      const ssize_t sent = connection.write(text.data(), text.size());
      if (sent <= 0) return;
      text.remove_prefix(static_cast<size_t>(sent));
    }
  }

  // Uses stored blocks, which every reader must accept, too.
  static std::string gzipped(std::string_view text) {
    const auto number = [](uint32_t value, int bytes) {
      std::string little;
      for (; bytes > 0; --bytes, value >>= 8) little += static_cast<char>(value);
      return little;
    };
    uint32_t check = ~0u;
    for (const char c : text) {
      check ^= static_cast<unsigned char>(c);
      for (int bit = 0; bit < 8; ++bit) check = check >> 1 ^ (check & 1 ? 0xEDB88320u : 0);
    }
    std::string packed("\x1f\x8b\x08\0\0\0\0\0\0\xff", 10);
    const auto length = static_cast<uint32_t>(text.size());
    do {
      const std::string_view block = text.substr(0, 0xffff);
      text.remove_prefix(block.size());
      const auto size = static_cast<uint32_t>(block.size());
      packed.append(1, text.empty() ? 1 : 0).append(number(size, 2)).append(number(~size, 2)).append(block);
    } while (!text.empty());
    return packed + number(~check, 4) + number(length, 4);
  }
};

}  // namespace club
