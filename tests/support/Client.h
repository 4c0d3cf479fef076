#pragma once

#include <boost/json.hpp>
#include <chrono>
#include <stdexcept>
#include <string>
#include <thread>

#include "engine/web/Web.h"
#include "engine/web/WebLine.h"

/// A player's game, as the server sees it.
struct Client {
    std::string Uri;
    std::string Bearer = "";
    std::int64_t Id = 0;
    std::string RefreshToken = "";
    engine::Web Web{};
    engine::Shared<engine::WebLine> Line = {};

    engine::WebAnswer Ask(const std::string& verb, const std::string& path, const std::string& body = "") {
        auto exchange = Web.Send({.Verb = verb,
                                  .Uri = Uri + path,
                                  .Headers = {{"Authorization", "Bearer " + Bearer}},
                                  .Body = body});
        while (!exchange->IsDone()) Web.EveryFrame(1);
        return exchange->Answer();
    }
    boost::json::value AskJson(const std::string& verb, const std::string& path,
                               const std::string& body = "") {
        engine::WebAnswer answer = Ask(verb, path, body);
        if (*answer.Headers.Find("Content-Type") != "application/json") throw Unexpected(path, answer.Body);
        return boost::json::parse(answer.Body);
    }

    void Register(const std::string& device) {
        boost::json::value account = AskJson("GET", "/identity-1/create/" + device);
        Id = account.at("id").as_int64();
        RefreshToken = account.at("refreshToken").as_string();
        Refresh();
    }
    void Refresh() {
        Bearer = AskJson("POST", "/identity-1/refresh/any", RefreshToken).at("jwt").as_string();
    }

    /// Opens a line, and waits until the server has heard its first text: a token, as a rule.
    void OpenLine(const std::string& firstText) {
        Line = Web.OpenLine("ws" + Uri.substr(4) + "/push");
        while (!Line->IsDone()) Web.EveryFrame(1);
        if (!Line->IsOpen()) throw Unexpected("/push", Line->Error());
        Line->Send(firstText);
        Ask("GET", "/identity-1/status");
    }
    void OpenLine() { OpenLine("1-~#{\"UserJWT\":\"" + Bearer + "\"}"); }
    /// The next text on the line; empty when it is closed, or nothing comes for some seconds.
    std::string Hear() {
        for (int i = 0; i < 5000; ++i) {
            Web.EveryFrame();
            if (auto text = Line->Receive()) return *text;
            if (!Line->IsOpen()) break;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return "";
    }

 private:
    static std::runtime_error Unexpected(const std::string& path, const std::string& answer) {
        return std::runtime_error(path + " answers: " + answer);
    }
};
