#include "core/net/NetworkRequest.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/describe/Json.h"

namespace game {
namespace {

constexpr const char* Verbs[] = {"GET", "POST", "PUT", "DELETE", "HEAD"};

engine::WebRequest ToWebRequest(const NetworkRequest::Form& form) {
    engine::WebRequest request;
    request.Verb = Verbs[static_cast<int>(form.RequestOperator)];
    request.Uri = form.CustomUri.empty() ? GetService<NetworkService>().UriOf(form.ServerAPI, form.Method)
                                         : form.CustomUri;
    request.TimeOut = form.TimeOut;
    request.Headers = form.AdditionalHeaders;
    request.Body = form.Body;
    if (form.RequestOperator == RequestOperator::Post || form.RequestOperator == RequestOperator::Put) {
        request.Headers["Content-Type"] = form.ContentType;
    }
    return request;
}

}  // namespace

NetworkRequest::NetworkRequest(Form form) : _form(std::move(form)), _webRequest(ToWebRequest(_form)) {}

std::string NetworkRequest::LogName() const {
    if (!IsSecret()) return _webRequest.Verb + " " + _webRequest.Uri;
    return _webRequest.Verb + " " + _form.ServerAPI + "/" + _form.Method.substr(0, _form.Method.find('/'));
}

std::string NetworkRequest::LogText(const NetworkResponse& response) const {
    return IsSecret() ? "" : Shortened(response.Text);
}

void NetworkRequest::MarkDone() {
    _done = true;
    for (auto* signal : {&OnSuccess, &OnParsingError, &OnConnectionError, &OnError}) signal->Clear();
}

void NetworkRequest::RequestSucceeded(const NetworkResponse& response) {
    if (_form.Accepts && response.StatusCode != _form.Accepts) return Fail(response);
    Report(response, ReadBody(response));
}

void NetworkRequest::Fail(const NetworkResponse& response) {
    _statusCode = response.StatusCode;
    OnError.Raise(response);
}

void NetworkRequest::RequestConnectionFailed(const NetworkResponse& response) {
    OnConnectionError.Raise(response);
    Fail(response);
}

void NetworkRequest::Report(const NetworkResponse& response, bool bodyRead) {
    if (!bodyRead) {
        OnParsingError.Raise(response);
        return Fail(response);
    }
    _succeeded = true;
    _statusCode = response.StatusCode;
    OnSuccess.Raise(response);
    Finish();
}

bool NetworkRequest::ParseResponseToResult(const NetworkResponse& response, const TypeTable& type,
                                           void* result) const {
    const std::string* contentType = response.ResponseHeaders.Find("Content-Type");
    if (response.Text.empty() || !contentType) return false;
    if (*contentType == "application/json") {
        Problems problems = ReadText(response.Text, type, result);
        if (problems.empty()) return true;
        Log::Error("[NetworkService/NetworkRequest] EXCEPTION when trying to parse response ",
                   LogText(response), " from ", LogName(), "\n ", problems.front());
        return false;
    }
    if (contentType->find("text/") == std::string::npos || type.Form != TypeTable::Form::Text) return false;
    *static_cast<std::string*>(result) = response.Text;
    return true;
}

}  // namespace game
