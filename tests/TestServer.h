#pragma once
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

// Answers requests on this machine, one after the other, and remembers what was asked. An empty answer is silence.
class TestServer {
public:
    explicit TestServer(std::vector<std::string> answers) {
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        auto* anyAddress = reinterpret_cast<sockaddr*>(&address);
        EXPECT_EQ(bind(door, anyAddress, size), 0);
        EXPECT_EQ(listen(door, 1), 0);
        getsockname(door, anyAddress, &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
        thread = std::thread([this, answers = std::move(answers)] {
            for (const std::string& answer : answers) {
                const int guest = accept(door, nullptr, nullptr);
                if (guest < 0) return;
                asked.push_back(Hear(guest));
                send(guest, answer.data(), answer.size(), MSG_NOSIGNAL);
                char part;
                if (answer.empty()) recv(guest, &part, 1, 0);  // until the other one gives up
                close(guest);
            }
        });
    }
    ~TestServer() {
        shutdown(door, SHUT_RDWR);
        thread.join();
        close(door);
    }

    // Frames of a game pass until the network has brought what it waits for, or for some seconds.
    static void PlayUntil(auto& game, const auto& isDone) {
        for (int i = 0; i < 5000 && !isDone(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            game.Frame(1 / 60.0f);
        }
    }

    static std::string Ok(const std::string& body) {
        return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
               body;
    }

    std::string url;
    std::vector<std::string> asked;

private:
    // A request ends with its head, or with as many bytes after it as the head says.
    static std::string Hear(int guest) {
        std::string request;
        char part[4096];
        for (ssize_t size; (size = recv(guest, part, sizeof part, 0)) > 0;) {
            request.append(part, static_cast<std::size_t>(size));
            const std::size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
            if (end == request.npos) continue;
            const std::size_t body = length < end ? std::stoul(request.substr(length + 16)) : 0;
            if (request.size() >= end + 4 + body) break;
        }
        return request;
    }

    const int door = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread;
};
