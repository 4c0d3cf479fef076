#include "engine/web/Web.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "support/CannedServer.h"

using namespace engine;

namespace {

struct WebTest : testing::Test {
    engine::Web Web;

    const WebAnswer& Ask(WebRequest request) {
        _exchange = Web.Send(std::move(request));
        while (!_exchange->IsDone()) Web.EveryFrame(1);
        return _exchange->Answer();
    }

 private:
    Shared<WebExchange> _exchange;
};

TEST_F(WebTest, ARequestArrivesAsItWasWritten) {
    CannedServer server("HTTP/1.1 201 Created\r\nContent-Type: text/plain\r\nContent-Length: 4\r\n\r\nnoté");
    const WebAnswer& answer = Ask({.Verb = "POST",
                                   .Uri = server.Uri + "/diary/a%20b?ids[]=5&page=2",
                                   .Headers = {{"Authorization", "Bearer x"}},
                                   .Body = "grüße<end>"});
    EXPECT_EQ(answer.Result, WebRequestResult::Success);
    EXPECT_EQ(answer.Status, 201);
    EXPECT_EQ(answer.Error, "");
    ASSERT_TRUE(answer.Headers.Find("content-type"));
    EXPECT_EQ(*answer.Headers.Find("content-type"), "text/plain");
    EXPECT_FALSE(answer.Headers.Find("Content"));
    EXPECT_EQ(server.Asked, "POST /diary/a%20b?ids[]=5&page=2 HTTP/1.1\r\nConnection: close\r\nHost: " +
                                server.Uri.substr(7) +
                                "\r\nAuthorization: Bearer x\r\nContent-Length: 12\r\n\r\ngrüße<end>");
}

TEST_F(WebTest, EveryEndOfARequestHasItsResult) {
    using enum WebRequestResult;
    auto sized = [](std::size_t size) {
        return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(size) + "\r\n\r\n" +
               std::string(size, 'x');
    };
    struct {
        std::string Answer;
        WebRequestResult Result;
        int Status;
        std::size_t Size;
    } cases[] = {
        {sized(16 << 20), Success, 200, 16 << 20},
        {sized((16 << 20) + 1), DataProcessingError, 200, 0},
        {"HTTP/1.1 302 Found\r\nLocation: /x\r\nContent-Length: 0\r\n\r\n", Success, 302, 0},
        {"HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", ProtocolError, 404, 4},
        {"HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf", DataProcessingError, 200, 4},
        {"Good evening\r\n\r\n", DataProcessingError, 0, 0},
        {"", ConnectionError, 0, 0},
    };
    for (auto& [canned, result, status, size] : cases) {
        CannedServer server(canned);
        const WebAnswer& answer = Ask({.Uri = server.Uri});
        EXPECT_EQ(answer.Result, result) << canned.substr(0, 60);
        EXPECT_EQ(answer.Status, status) << canned.substr(0, 60);
        EXPECT_EQ(answer.Body.size(), size) << canned.substr(0, 60);
        EXPECT_EQ(answer.Error.empty(), result == Success) << canned.substr(0, 60);
    }
}

TEST_F(WebTest, AnImpossibleRequestIsAConnectionError) {
    WebRequest requests[] = {
        {.Uri = ""},
        {.Uri = "http://"},
        {.Uri = "https://127.0.0.1:1/"},
        {.Uri = "ftp://127.0.0.1/"},
        {.Uri = "http://127.0.0.1:1/nobody-listens"},
        {.Uri = "http://127.0.0.1:99999/"},
        {.Uri = "http://127.0.0.1/a b"},
        {.Uri = "http://127.0.0.1:1/", .Headers = {{"Device", "X1\r\nAuthorization: Bearer stolen"}}},
    };
    for (auto& request : requests) {
        const WebAnswer& answer = Ask(request);
        EXPECT_EQ(answer.Result, WebRequestResult::ConnectionError) << request.Uri;
        EXPECT_EQ(answer.Status, 0) << request.Uri;
        EXPECT_NE(answer.Error, "") << request.Uri;
    }
}

TEST_F(WebTest, ASilentServerIsLeftInTime) {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(listen(listener, 1), 0);
    sockaddr_in address;
    socklen_t size = sizeof address;
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    std::string uri = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));

    EXPECT_EQ(Ask({.Uri = uri, .TimeOut = 1}).Result, WebRequestResult::ConnectionError);

    auto dropped = Web.Send({.Uri = uri, .TimeOut = 0});
    Web.EveryFrame(0.01);
    EXPECT_TRUE(Web.Busy());
    dropped = nullptr;
    Web.EveryFrame(1);
    EXPECT_FALSE(Web.Busy()) << "nobody waits for it any more";

    auto ended = std::make_unique<engine::Web>();
    auto outliving = ended->Send({.Uri = uri});
    ended.reset();
    EXPECT_FALSE(outliving->IsDone());
    close(listener);
}

}  // namespace
