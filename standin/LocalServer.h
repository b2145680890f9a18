// A web server on a port of this machine.
#pragma once
#include <httplib.h>

#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

class LocalServer {
public:
    /// On the wanted port or, when that is 0 or taken, on a free one; throws when there is none.
    explicit LocalServer(std::unique_ptr<httplib::Server> server = std::make_unique<httplib::Server>(),
                         int wantedPort = 0)
        : server_(std::move(server)), port_(bind(wantedPort)) {}
    ~LocalServer() {
        server_->stop();
        if (thread_.joinable()) thread_.join();
    }
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    httplib::Server* operator->() { return server_.get(); }
    int port() const { return port_; }
    /// Call it once, when all handlers are set.
    void start() {
        server_->set_keep_alive_max_count(1);  // an open connection would hold up the end for seconds
        thread_ = std::thread([this] { server_->listen_after_bind(); });
        while (!server_->is_running()) std::this_thread::yield();
    }
    std::string url(const std::string& path, const std::string& host = "http://127.0.0.1") const {
        return host + ":" + std::to_string(port_) + path;
    }

private:
    int bind(int wantedPort) {
        const std::string host = "127.0.0.1";
        // Without sharing, a taken port is noticed.
        server_->set_socket_options([](socket_t socket) {
            const int on = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
        });
        if (wantedPort > 0 && server_->bind_to_port(host, wantedPort)) return wantedPort;
        server_->stop();  // or newer versions of it refuse all ports after a taken one
        const int port = server_->bind_to_any_port(host);
        if (port < 0) throw std::runtime_error("no port of this machine is free");
        return port;
    }

    std::unique_ptr<httplib::Server> server_;
    int port_;
    std::thread thread_;
};
