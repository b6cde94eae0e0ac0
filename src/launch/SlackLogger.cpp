/*
 * Listens to the scene's log and reports its errors to a chat. OnCreate remembers the latest lines
 * and hands an error to Send, which drops what was told before or comes during another report.
 * Report posts an alert, answers it in its thread with the earlier lines and the device, and then
 * SendPicture adds a screenshot. Each step needs the answer to the one before, so the first
 * failure ends the report.
 */
#include "launch/SlackLogger.h"

#include "engine/AtExit.h"
#include "engine/Device.h"
#include "engine/Format.h"
#include "engine/IDesktop.h"
#include "engine/LooseJson.h"
#include "engine/Scene.h"
#include "engine/Web.h"
#include "install/BuildSetting.h"
#include "install/RuntimeEnvironment.h"
#include "kit/StringExtensions.h"
#include "kit/TimeUtil.h"
#include "outside/IAttribution.h"
#include "outside/OutsideSettings.h"

static constexpr std::size_t rememberedLines = 30;
static constexpr int longestPicture = 960;  // pixels; it is only looked at in the chat

void SlackLogger::OnCreate() {
    logWritten = Object().scene.log.written.Subscribe([this](LogLevel level, const std::string& written) {
        const std::string line = WithoutHome(written);
        // Sent before the line itself is remembered, so the report holds only what came before the
        // error.
        if (level == LogLevel::Error)
            Send("Error", line, Join(std::vector<std::string>(lastLines.begin(), lastLines.end()), "\n"));
        lastLines.push_back(line);
        if (lastLines.size() > rememberedLines) lastLines.pop_front();
    });
}

// What happens while a report is on its way is most likely the same.
void SlackLogger::Send(const std::string& logType, const std::string& condition, const std::string& stackTrace) {
    // The order of the tests matters: while a report is on its way, the condition isn't put into
    // told, so the same error can still be reported later. Once it is in told it stays there, even
    // if its report fails.
    if (!isSending && told.insert(condition).second) Run(Report(logType, condition, stackTrace));
}

// {"title": "..."}, of names and texts.
static std::string Record(std::initializer_list<std::pair<const char*, std::string>> texts) {
    std::string members;
    // Empty texts are left out: "channel" with "c" and "thread_ts" with "" give {"channel": "c"}.
    // So the first alert names no thread and starts one of its own.
    for (const auto& [name, text] : texts)
        if (!text.empty()) members += (members.empty() ? "" : ", ") + ToJson(name) + ": " + ToJson(text);
    return "{" + members + "}";
}

// Three backquotes make the chat show the text as a block, with its line breaks kept.
static std::string Quoted(const std::string& text) { return "```" + text + "```"; }

std::string SlackLogger::Message(const std::string& thread, const std::string& text,
                                 const std::string& attachments) const {
    const auto& build = Service<BuildSetting>();
    std::string message = Record({{"channel", build.SLACK()},
                                  {"text", text},
                                  {"username", RuntimeEnvironment::productName},
                                  {"icon_emoji", ":" + build._code + ":"},
                                  {"thread_ts", thread}});
    // Record can only write texts, and the attachments are finished JSON already. So its closing
    // brace is taken off, and the list is added before a new one.
    message.pop_back();
    return message + ", \"attachments\": [" + attachments + "]}";
}

// Its own failures are no errors, or it would have to report them, too.
Task<SlackLogger::Answer> SlackLogger::Ask(WebRequest request) {
    // The global function; without the colons this method would be meant.
    const WebAnswer answer = co_await ::Ask(std::move(request));
    Answer members = MembersIn(answer.body);
    // A request can get through and still be refused, so a missing error isn't enough: the body
    // must also say that "ok" is true.
    if (answer.error.empty() && members && members->GetOr("ok", "") == "true") co_return members;
    Object().scene.log.Warn("[SlackLogger] Send message failed. " +
                            (answer.error.empty() ? answer.body : answer.error));
    co_return Answer();
}

static std::string KeyFor(const OutsideSettings& outside) { return "Authorization: Bearer " + outside.keys.teamChat; }

Task<SlackLogger::Answer> SlackLogger::Post(std::string url, std::string json) {
    return Ask({.url = std::move(url),
                .method = "POST",
                .headers = {"Content-Type: application/json; charset=utf-8", KeyFor(Service<OutsideSettings>())},
                .body = std::move(json)});
}

// The texts are taken by value, because the task goes on after the log's callback has returned and
// its strings are gone.
Task<> SlackLogger::Report(std::string logType, std::string condition, std::string stackTrace) {
    isSending = true;
    // Clears the flag on each way out, the early returns included; if it stayed set, Send would
    // drop every later error.
    const AtExit done([this] { isSending = false; });
    const auto& build = Service<BuildSetting>();
    const std::string chat = Service<OutsideSettings>().addresses.teamChat;
    // The chat turns <@id> into a mention. A developer "A" and a former one "B" give "<@A> <@B>".
    std::string developers = build._developerId.empty() ? "" : "<@" + build._developerId + ">";
    for (const std::string& id : build._exDeveloperIds) developers += " <@" + id + ">";
    const std::string alert =
        Format("`Alert!`  `{0}`  `{1}`  `v{2}`\n\n{3}\n\n  ",
               {build._isDeployAll ? "QA" : "DEV", "Android", Service<RuntimeEnvironment>().version, developers});
    const Answer posted = co_await Post(
        chat,
        Message("", alert, Record({{"color", "ff5040"}, {"title", "🚨" + logType + ":"}, {"text", Quoted(condition)}})));
    if (!posted) co_return;

    // The chat names a message by its "ts"; a post that carries it as "thread_ts" appears below
    // that message.
    const std::string thread = posted->GetOr("ts", "");
    const Device device = Device::This();
    const std::string about = "\n`Tester Name:`  " + testerName + "\n`Ad Id:`      " +
                              Service<IAttribution>().AdvertisingId() + "\n`Device Name:` " + device.name +
                              "\n`Device Model:` " + device.model + "\n`Operating System:` " + device.system;
    const Answer replied = co_await Post(
        chat, Message(thread, "\n\n  ",
                      Record({{"color", "5040ff"}, {"title", "📄 Callstack"}, {"text", Quoted(stackTrace)}}) + ", " +
                          Record({{"color", "50ff40"}, {"title", "🔍 Additional Data"}, {"text", about}})));
    if (replied) co_await SendPicture(thread);
}

static WebRequest Form(const std::string& url, const std::string& file, const std::string& bytes) {
    // The border must not occur inside the picture. Twenty characters from the hash of the same
    // bytes make that most unlikely, without a need for chance.
    const std::string border = "border-" + ToSha256(bytes).substr(0, 20);
    return {.url = url,
            .method = "POST",
            .headers = {"Content-Type: multipart/form-data; boundary=\"" + border + "\""},
            .body = "--" + border + "\r\nContent-Disposition: form-data; name=\"file\"; filename=\"" + file +
                    "\"\r\nContent-Type: image/png\r\n\r\n" + bytes + "\r\n--" + border + "--\r\n"};
}

// The chat says where it wants the picture, gets it, and hears that it is there.
Task<> SlackLogger::SendPicture(std::string thread) {
    const auto& addresses = Service<OutsideSettings>().addresses;
    const std::string picture = Service<IDesktop>().TakePicture(longestPicture);
    // Tested before the first request, so that no place is asked for that would then stay unused.
    if (picture.empty() || addresses.teamChatUpload.empty() || addresses.teamChatUploaded.empty()) co_return;
    const std::string file =
        "Mine_and_Forge_screenshot_" + DateTimeToString(ToLocalTime(Time().utc), "yyyyMMddHHmmss") + ".png";

    // First the name and the size in bytes are announced; the answer brings the upload_url for the
    // bytes and the file_id for the last post.
    const Answer place = co_await Ask(
        {.url = Format("{0}?filename={1}&length={2}", {addresses.teamChatUpload, EscapeForUrl(file), picture.size()}),
         .headers = {KeyFor(Service<OutsideSettings>())}});
    const std::string url = place ? place->GetOr("upload_url", "") : "";
    // This address comes from an answer and not from the settings, so it is checked before the
    // picture goes there.
    if (!IsSafeAddress(url)) co_return;
    // Sent past the member Ask, because this answer needn't be JSON with "ok"; only its error
    // counts. The form doesn't carry the chat's key.
    const WebAnswer uploaded = co_await ::Ask(Form(url, file, picture));
    if (!uploaded.error.empty()) co_return Object().scene.log.Warn("[SlackLogger] Failed to upload file. " + file);

    const std::string& channel = Service<BuildSetting>().SLACK();
    // This local text hides the member told, the set of reported errors, to the end of the method.
    std::string told = Record(
        {{"channel_id", channel}, {"initial_comment", "Screenshot"}, {"thread_ts", thread}, {"channels", channel}});
    told.pop_back();
    // Only this post ties the uploaded file to the channel and the thread.
    co_await Post(addresses.teamChatUploaded,
                  told + ", \"files\": [" + Record({{"id", place->GetOr("file_id", "")}, {"title", file}}) + "]}");
}
