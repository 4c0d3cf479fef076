#include "engine/web/Wire.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>

namespace engine {

namespace asio = boost::asio;
using asio::ip::tcp;

asio::ssl::context& WebLoop::Encryption() {
    if (!_encryption) {
        _encryption.emplace(asio::ssl::context::tls_client);
        _encryption->set_default_verify_paths();
        _encryption->set_verify_mode(asio::ssl::verify_peer);
        SSL_CTX_set_min_proto_version(_encryption->native_handle(), TLS1_2_VERSION);
    }
    return *_encryption;
}

void Wire::Open(const WebAddress& address, std::function<void(Error)> opened) {
    if (address.IsEncrypted) {
        _encrypted.emplace(_socket, _loop.Encryption());
        _encrypted->set_verify_callback(asio::ssl::host_name_verification(address.Host));
        // A machine may serve several names, each with a certificate of its own.
        SSL_set_tlsext_host_name(_encrypted->native_handle(), address.Host.c_str());
    }
    _resolver.async_resolve(
        address.Host, address.Port,
        [this, opened = std::move(opened)](Error error, const tcp::resolver::results_type& places) mutable {
            if (_isClosed) error = asio::error::operation_aborted;
            error ? opened(error) : Connect(places, std::move(opened));
        });
}

void Wire::Connect(const tcp::resolver::results_type& places, std::function<void(Error)> opened) {
    asio::async_connect(_socket, places,
                        [this, opened = std::move(opened)](Error error, const tcp::endpoint&) mutable {
                            if (error || !_encrypted) return opened(error);
                            _encrypted->async_handshake(asio::ssl::stream_base::client, std::move(opened));
                        });
}

void Wire::Close() {
    _isClosed = true;
    _resolver.cancel();
    Error ignored;
    _socket.close(ignored);
}

}  // namespace engine
