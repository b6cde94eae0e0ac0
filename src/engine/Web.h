#pragma once
#include <string>
#include <vector>

#include "engine/Task.h"

struct WebRequest {
    std::string url;  // http or https
    std::string method = "GET";
    std::vector<std::string> headers = {};  // "Content-Type: application/json"
    std::string body = {};
    float timeout = 10;  // s, for all of it
};

struct WebAnswer {
    enum class Result { Success, HttpError, NetworkError };
    Result result = Result::NetworkError;
    int status = 0;  // 200 and so on; 0 if nobody answered
    std::string body;
    std::string error;  // in words; empty after a success
};

// Asks a server and waits for its answer, while the game goes on. A task that is stopped gives the request up.
Task<WebAnswer> Ask(WebRequest request);

// A text as a part of an address: "a b" is "a%20b".
std::string EscapeForUrl(std::string_view text);
