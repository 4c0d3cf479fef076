#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/web/Web.h"

namespace game {

/// One finished exchange with the game server, as every callback of its request gets it.
struct NetworkResponse {
    std::string Url;
    bool IsSuccessful = false;  // an answer with a status below 400
    engine::WebRequestResult WebRequestResult = engine::WebRequestResult::InProgress;
    std::int64_t StatusCode = 0;  // 0 when no answer came
    std::string Text;
    std::string Error;
    WebHeaders ResponseHeaders;
};

}  // namespace game
