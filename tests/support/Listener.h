// A port of this machine that only notes whether anybody came.
#pragma once

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>

class Listener {
  public:
    explicit Listener(int type = SOCK_STREAM) : socket_(::socket(AF_INET, type | SOCK_CLOEXEC, 0)) {
        sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        auto* const any = reinterpret_cast<sockaddr*>(&place);
        socklen_t size = sizeof place;
        EXPECT_EQ(::bind(socket_, any, size) | ::getsockname(socket_, any, &size), 0);
        if (type == SOCK_STREAM) {
            EXPECT_EQ(::listen(socket_, 16), 0);
        }
        host = "127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    }
    ~Listener() { ::close(socket_); }
    bool wasCalled() const {
        pollfd waiting{.fd = socket_, .events = POLLIN};
        return ::poll(&waiting, 1, 0) > 0;
    }
    std::string host;

  private:
    int socket_;
};
