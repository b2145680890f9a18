// A real web server on a free port of this machine.
#pragma once
#include <httplib.h>

#include <memory>
#include <string>
#include <thread>

class LocalServer {
public:
    explicit LocalServer(std::unique_ptr<httplib::Server> server = std::make_unique<httplib::Server>())
        : server_(std::move(server)), port_(server_->bind_to_any_port("127.0.0.1")) {}
    ~LocalServer() {
        server_->stop();
        if (thread_.joinable()) thread_.join();
    }
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    httplib::Server* operator->() { return server_.get(); }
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
    std::unique_ptr<httplib::Server> server_;
    int port_;
    std::thread thread_;
};
