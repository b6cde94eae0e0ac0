#pragma once
#include <deque>
#include <set>

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/OrderedMap.h"

// Tells the team's chat of each error in a developer's run: an alert, and below it what had happened before, on which
// machine, and how the game looked.
class SlackLogger final : public Component {
public:
    void OnCreate() override;

    void Send(const std::string& logType, const std::string& condition, const std::string& stackTrace);

    std::string testerName = "Unknown";  // who plays on this machine, once somebody knows

private:
    using Answer = std::optional<OrderedMap<std::string, std::string>>;  // nothing: refused, or nobody answered

    Task<> Report(std::string logType, std::string condition, std::string stackTrace);
    Task<> SendPicture(std::string thread);
    Task<Answer> Post(std::string url, std::string json);
    Task<Answer> Ask(struct WebRequest request);
    std::string Message(const std::string& thread, const std::string& text, const std::string& attachments) const;

    std::deque<std::string> lastLines;  // of the log
    std::set<std::string> told;         // an error may come back in every frame
    bool isSending = false;
    Subscription logWritten;
};
