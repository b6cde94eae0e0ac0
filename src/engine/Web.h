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

// Asks a server and waits for its answer, while the game goes on. A task that is stopped gives the request up. A server
// may name another address only with https.
Task<WebAnswer> Ask(WebRequest request);

// "http://localhost:8080/x", "https://127.0.0.1"
bool IsOnThisMachine(std::string_view address);

// A text as a part of an address: "a b" is "a%20b".
std::string EscapeForUrl(std::string_view text);
