// A web server that has to prove who it is, and has nothing to say.
#pragma once
#include <arpa/inet.h>
#include <netinet/in.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/files/folder.h"
#include "engine/settings/settings.h"

namespace morva {

/// Its certificate holds between two times, in seconds from now. The game believes who made it.
class SecureServer {
 public:
  // Everything serve() reads is made before the thread starts. Both bounds are offsets from now,
  // so a negative until gives a certificate that has already run out, and a positive from gives
  // one that isn't valid yet.
  SecureServer(long from, long until) {
    // The port stays zero here, which asks the system for a free one; getsockname() then writes
    // the chosen one back into place.
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof place;
    auto* plain = reinterpret_cast<sockaddr*>(&place);
    if (::bind(_listener, plain, size) || ::listen(_listener, 64) ||
        ::getsockname(_listener, plain, &size))
      throw std::system_error(errno, std::generic_category(), "secure server");
    port = ntohs(place.sin_port);

    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_set_version(certificate, X509_VERSION_3);
    X509_gmtime_adj(X509_getm_notBefore(certificate), from);
    X509_gmtime_adj(X509_getm_notAfter(certificate), until);
    X509_set_pubkey(certificate, key);
    auto* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("morva"), -1, -1, 0);
    // Issuer and subject are the same and the key signs its own certificate, so the certificate is
    // its own authority.
    X509_set_issuer_name(certificate, name);
    // A client that connects by address checks it against this entry, not against the common name.
    auto* address = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
    X509_add_ext(certificate, address, -1);
    // The signature covers all that was set above, so a later change would spoil it.
    X509_sign(certificate, key, EVP_sha256());
    // The context takes its own references, so the frees below leave it whole.
    SSL_CTX_use_certificate(_context, certificate);
    SSL_CTX_use_PrivateKey(_context, key);
    keep(certificate);
    X509_EXTENSION_free(address);
    X509_free(certificate);
    EVP_PKEY_free(key);
    _thread = std::thread([this] { serve(); });
  }
  ~SecureServer() {
    ::shutdown(_listener, SHUT_RDWR);
    // The shutdown makes accept() fail, which ends serve(). The listener and the context may go
    // only after the join, since serve() uses both.
    _thread.join();
    ::close(_listener);
    SSL_CTX_free(_context);
  }
  SecureServer(const SecureServer&) = delete;

  int port = 0;

 private:
  void keep(X509* certificate) const {
    BIO* text = BIO_new(BIO_s_mem());
    PEM_write_bio_X509(text, certificate);
    char* begin = nullptr;
    const auto size = BIO_get_mem_data(text, &begin);
    const auto file = fmt::format("authority{}", port);  // one that was read is remembered
    // begin points into the BIO's own memory, so the text must be written before BIO_free().
    dataFolder().writeText(file, {begin, size_t(size)});
    BIO_free(text);
    settings().set("AUTHORITIES", dataFolder().path(file).string());
  }
  void serve() {
    for (int client; (client = ::accept(_listener, nullptr, nullptr)) >= 0; ::close(client)) {
      SSL* talk = SSL_new(_context);
      SSL_set_fd(talk, client);
      char request[4096];
      // A client that rejects the certificate breaks off the handshake and gets no answer.
      if (SSL_accept(talk) == 1 && SSL_read(talk, request, sizeof request) > 0) {
        constexpr std::string_view kAnswer = "HTTP/1.1 404 .\r\nContent-Length: 0\r\n\r\n";
        SSL_write(talk, kAnswer.data(), int(kAnswer.size()));
        SSL_shutdown(talk);
      }
      SSL_free(talk);
    }
  }

  SSL_CTX* _context = SSL_CTX_new(TLS_server_method());
  int _listener = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  std::thread _thread;
};

}  // namespace morva
