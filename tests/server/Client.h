#pragma once

#include <boost/json.hpp>
#include <stdexcept>
#include <string>

#include "engine/web/Web.h"

namespace json = boost::json;

/// A player's game, as the server sees it.
struct Client {
    std::string Uri;
    std::string Bearer = "";
    std::int64_t Id = 0;
    std::string RefreshToken = "";

    engine::WebAnswer Ask(const std::string& verb, const std::string& path, const std::string& body = "") {
        engine::Web web;
        auto exchange = web.Send({.Verb = verb,
                                  .Uri = Uri + path,
                                  .Headers = {{"Authorization", "Bearer " + Bearer}},
                                  .Body = body});
        while (!exchange->IsDone()) web.EveryFrame(1);
        return exchange->Answer();
    }
    json::value AskJson(const std::string& verb, const std::string& path, const std::string& body = "") {
        engine::WebAnswer answer = Ask(verb, path, body);
        const std::string* type = answer.Header("Content-Type");
        if (!type || *type != "application/json") throw std::runtime_error(path + ": " + answer.Body);
        return json::parse(answer.Body);
    }

    void Register(const std::string& device) {
        json::value account = AskJson("GET", "/identity-1/create/" + device);
        Id = account.at("id").as_int64();
        RefreshToken = account.at("refreshToken").as_string();
        Refresh();
    }
    void Refresh() {
        Bearer = AskJson("POST", "/identity-1/refresh/any", RefreshToken).at("jwt").as_string();
    }
};
