#include "support/SecureProxy.h"

#include <arpa/inet.h>
#include <openssl/pem.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <csignal>
#include <memory>
#include <stdexcept>

#include "support/Folders.h"

namespace {

sockaddr_in LocalPort(int port) {
    return {.sin_family = AF_INET,
            .sin_port = htons(static_cast<std::uint16_t>(port)),
            .sin_addr = {htonl(INADDR_LOOPBACK)}};
}

}  // namespace

SecureProxy::SecureProxy(const std::string& server)
    : _folder(FreshFolder()),
      _context(SSL_CTX_new(TLS_server_method())),
      _listener(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    Forward(server);
    MakeCertificate();
    SSL_CTX_clear_mode(_context, SSL_MODE_AUTO_RETRY);  // or reading could wait for more than has come
    sockaddr_in address = LocalPort(0);
    socklen_t size = sizeof address;
    auto* place = reinterpret_cast<sockaddr*>(&address);
    if (::bind(_listener, place, size) || ::listen(_listener, 10) || ::getsockname(_listener, place, &size))
        throw std::runtime_error("No port is free");
    _port = ntohs(address.sin_port);
    _accepting = std::thread([this] { Accept(); });
}

SecureProxy::~SecureProxy() {
    ::shutdown(_listener, SHUT_RDWR);
    _accepting.join();
    for (auto& talk : _talks) talk.join();
    ::close(_listener);
    SSL_CTX_free(_context);
    std::filesystem::remove_all(_folder);
}

void SecureProxy::Forward(const std::string& server) {
    _serverPort = std::stoi(server.substr(server.rfind(':') + 1));
}

void SecureProxy::MakeCertificate() {
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509* it = certificate.get();
    X509_set_version(it, 2);
    X509_gmtime_adj(X509_getm_notBefore(it), -3600);
    X509_gmtime_adj(X509_getm_notAfter(it), 3600);
    X509_set_pubkey(it, key.get());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(it), "CN", MBSTRING_ASC,
                               reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
    X509_set_issuer_name(it, X509_get_subject_name(it));
    X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
    X509_add_ext(it, names, -1);
    X509_EXTENSION_free(names);
    X509_sign(it, key.get(), EVP_sha256());
    SSL_CTX_use_certificate(_context, it);
    SSL_CTX_use_PrivateKey(_context, key.get());

    std::FILE* file = std::fopen((_folder / "certificate.pem").c_str(), "w");
    PEM_write_X509(file, it);
    std::fclose(file);
}

void SecureProxy::Accept() {
    for (int client; (client = ::accept4(_listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        _talks.emplace_back([this, client] { Serve(client); });
    }
}

/// Carries bytes both ways until one side hangs up.
void SecureProxy::Serve(int client) {
    // Who answers a client that has just left gets this signal, which would end the tests.
    sigset_t brokenPipe;
    sigemptyset(&brokenPipe);
    sigaddset(&brokenPipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

    std::unique_ptr<SSL, decltype(&SSL_free)> secure(SSL_new(_context), SSL_free);
    SSL_set_fd(secure.get(), client);
    const int server = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const sockaddr_in address = LocalPort(_serverPort);
    bool goesOn = SSL_accept(secure.get()) == 1 &&
                  ::connect(server, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    char bytes[1 << 14];
    while (goesOn) {
        pollfd ends[] = {{client, POLLIN, 0}, {server, POLLIN, 0}};
        if (SSL_pending(secure.get()) == 0) ::poll(ends, 2, -1);
        if (ends[0].revents || SSL_pending(secure.get())) {
            const int count = SSL_read(secure.get(), bytes, sizeof bytes);
            goesOn = count > 0 ? ::send(server, bytes, count, MSG_NOSIGNAL) == count
                               : SSL_get_error(secure.get(), count) == SSL_ERROR_WANT_READ;
        }
        if (ends[1].revents) {
            const auto count = static_cast<int>(::read(server, bytes, sizeof bytes));
            goesOn = goesOn && count > 0 && SSL_write(secure.get(), bytes, count) == count;
        }
    }
    ::close(server);
    ::close(client);
}

SecureProxy::Trust::Trust(const SecureProxy& proxy) {
    ::setenv("SSL_CERT_FILE", (proxy._folder / "certificate.pem").c_str(), 1);
}

SecureProxy::Trust::~Trust() { ::unsetenv("SSL_CERT_FILE"); }
