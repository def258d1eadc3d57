// A self-signed certificate for this machine, and connections with this certificate:
//
//   const Certificate own;
//   LoopbackServer server(game, own);
//   HostOptions options = server.options();
//   options.authorities = own.save(folder);   // makes the client trust the server
#pragma once

#include <openssl/ssl.h>
#include <openssl/x509v3.h>

#include <memory>
#include <string>

#include "support/LoopbackServer.h"

namespace club {

class Certificate : public LoopbackServer::Security {
 public:
  Certificate() {
    constexpr long day = 24 * 3600;
    X509* const x509 = x509_.get();
    X509_set_version(x509, X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(x509), 1);
    X509_gmtime_adj(X509_getm_notBefore(x509), -day);
    X509_gmtime_adj(X509_getm_notAfter(x509), day);
    X509_set_pubkey(x509, key_.get());
    X509_NAME* const name = X509_get_subject_name(x509);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("test"), -1,
                               -1, 0);
    X509_set_issuer_name(x509, name);
    X509_EXTENSION* const where = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
    X509_add_ext(x509, where, -1);
    X509_EXTENSION_free(where);
    X509_sign(x509, key_.get(), EVP_sha256());
    SSL_CTX_use_certificate(context_.get(), x509);
    SSL_CTX_use_PrivateKey(context_.get(), key_.get());
  }

  std::string save(const std::string& folder) const {
    const std::string file = folder + "/authorities.pem";
    const std::unique_ptr<BIO, decltype(&BIO_free)> to(BIO_new_file(file.c_str(), "w"), BIO_free);
    PEM_write_bio_X509(to.get(), x509_.get());
    return file;
  }

  std::unique_ptr<LoopbackServer::Connection> secured(int socket) const override {
    return std::make_unique<Secured>(socket, SSL_new(context_.get()));
  }

 private:
  struct Secured : LoopbackServer::Connection {
    const std::unique_ptr<SSL, decltype(&SSL_free)> ssl;
    Secured(int socket, SSL* made) : Connection(socket), ssl(made, SSL_free) {
      SSL_set_fd(made, socket);
      SSL_accept(made);
    }
    bool readable() const override { return SSL_pending(ssl.get()) > 0 || Connection::readable(); }
    ssize_t read(char* to, size_t size) override { return SSL_read(ssl.get(), to, static_cast<int>(size)); }
    ssize_t write(const char* from, size_t size) override {
      return SSL_write(ssl.get(), from, static_cast<int>(size));
    }
  };

  const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key_{EVP_EC_gen("P-256"), EVP_PKEY_free};
  const std::unique_ptr<X509, decltype(&X509_free)> x509_{X509_new(), X509_free};
  const std::unique_ptr<SSL_CTX, decltype(&SSL_CTX_free)> context_{SSL_CTX_new(TLS_server_method()),
                                                                   SSL_CTX_free};
};

}  // namespace club
