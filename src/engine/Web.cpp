#include "engine/Web.h"

#include <curl/curl.h>

#include <atomic>
#include <memory>
#include <thread>

namespace {

constexpr std::size_t largestAnswer = 16 << 20;  // bytes; whoever sends more is not answering what was asked

// One request on its way, on a thread of its own.
class Sending {
public:
    explicit Sending(WebRequest request) : request(std::move(request)), thread([this] { Send(); }) {}
    ~Sending() {
        isGivenUp = true;
        curl_multi_wakeup(sender.get());  // or the game would stand still until the line says something
        thread.join();
    }

    bool IsDone() const { return isDone; }
    WebAnswer answer;  // only once it is done

private:
    static std::size_t Receive(char* bytes, std::size_t, std::size_t size, void* self) {
        std::string& body = static_cast<Sending*>(self)->answer.body;
        if (body.size() + size > largestAnswer) return 0;
        body.append(bytes, size);
        return size;
    }
    static CURLM* NewSender() {
        static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
        return ready == CURLE_OK ? curl_multi_init() : nullptr;
    }

    void Send() {
        const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), curl_easy_cleanup);
        if (sender && curl) Send(curl.get());
        isDone = true;
    }

    CURLcode Perform(CURL* curl) {
        curl_multi_add_handle(sender.get(), curl);
        for (int running = 1; running && !isGivenUp;) {
            curl_multi_perform(sender.get(), &running);
            if (running) curl_multi_poll(sender.get(), nullptr, 0, 1000, nullptr);
        }
        int others = 0;
        const CURLMsg* end = curl_multi_info_read(sender.get(), &others);
        const CURLcode code = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
        curl_multi_remove_handle(sender.get(), curl);
        return code;
    }

    void Send(CURL* curl) {
        curl_slist* lines = nullptr;
        for (const std::string& header : request.headers) lines = curl_slist_append(lines, header.c_str());
        const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(lines, curl_slist_free_all);
        char problem[CURL_ERROR_SIZE] = "";
        curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "https");
        // No proxy can bring us to ourselves. All else obeys the player's own exceptions.
        if (IsOnThisMachine(request.url)) curl_easy_setopt(curl, CURLOPT_NOPROXY, "127.0.0.1,localhost,::1");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
        curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, problem);
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, lines);
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
        if (!request.body.empty()) {
            curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.body.data());
            curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        }
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);

        const CURLcode code = Perform(curl);
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        answer.status = static_cast<int>(status);
        if (code != CURLE_OK) {
            answer.error = *problem ? problem : curl_easy_strerror(code);
        } else if (status >= 400) {
            answer.result = WebAnswer::Result::HttpError;
            answer.error = "the server answers " + std::to_string(status);
        } else {
            answer.result = WebAnswer::Result::Success;
        }
    }

    const WebRequest request;
    std::atomic<bool> isGivenUp = false;
    std::atomic<bool> isDone = false;
    const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> sender{NewSender(), curl_multi_cleanup};
    std::thread thread;  // last, because it uses all of the others
};

}  // namespace

Task<WebAnswer> Ask(WebRequest request) {
    Sending sending(std::move(request));
    co_await Until([&] { return sending.IsDone(); });
    co_return std::move(sending.answer);
}

bool IsOnThisMachine(std::string_view address) {
    const std::size_t end = address.find("://");  // of http or https
    if (end == address.npos) return false;
    address.remove_prefix(end + 3);
    for (const std::string_view here : {"127.0.0.1", "localhost", "[::1]"}) {
        if (!address.starts_with(here)) continue;
        std::string_view rest = address.substr(here.size());
        if (rest.starts_with(':')) rest.remove_prefix(std::min(rest.find_first_not_of("0123456789", 1), rest.size()));
        if (rest.empty() || rest.starts_with('/')) return true;
    }
    return false;
}

std::string EscapeForUrl(std::string_view text) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const unsigned char letter : text) {
        const bool isPlain =
            (letter < 128 && std::isalnum(letter)) || std::string_view("-._~").find(letter) != std::string_view::npos;
        if (isPlain)
            escaped += static_cast<char>(letter);
        else
            escaped += {'%', digits[letter >> 4], digits[letter & 15]};
    }
    return escaped;
}
