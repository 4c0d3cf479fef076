#include "core/save/CloudsaveRequests.h"

#include "engine/describe/Register.h"

namespace game {

using Form = NetworkRequest::Form;

CloudsaveRecordPostRequest::CloudsaveRecordPostRequest(std::string save)
    : NetworkRequest({.RequestOperator = RequestOperator::Post,
                      .ServerAPI = "cloudsave",
                      .Method = "record",
                      .Body = std::move(save)}) {}

CloudsaveRecordGetRequest::CloudsaveRecordGetRequest(int timeOut)
    : RequestFor(Form{.ServerAPI = "cloudsave", .Method = "record", .TimeOut = timeOut}) {}

CloudsaveRecordUserIdRequest::CloudsaveRecordUserIdRequest(std::int32_t playerId)
    : RequestFor(Form{.ServerAPI = "cloudsave", .Method = "record/" + std::to_string(playerId)}) {}

void CloudsaveRecordUserIdRequest::RequestFailed(const NetworkResponse& response) {
    if (response.StatusCode == 404) return void(OnNoRecordFound.Raise());
    RequestFor::RequestFailed(response);
}

}  // namespace game
