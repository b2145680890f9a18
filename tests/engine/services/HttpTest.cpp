/*
 * Checks posting and downloading against servers on this machine. Answers are delivered through
 * tasks of the main thread, so post() and the download tests keep running those tasks until a
 * callback has come. LocalServer plays a normal web server, while KeptLines works on bare sockets
 * to misbehave on connections that are used again. Further tests cover proxies, certificates and
 * time limits. Downloads must report one outcome each and leave either the whole file or none.
 */
#include "engine/services/Http.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <optional>

#include "engine/services/Downloader.h"
#include "standin/Certificate.h"
#include "standin/LocalServer.h"
#include "support/MainThread.h"
#include "support/TempDirectory.h"

using namespace engine;

static HttpResponse post(HttpRequest request) {
    std::optional<HttpResponse> answer;
    httpPost(std::move(request), [&](const HttpResponse& response) { answer = response; });
    // The callback must not run inside httpPost(), or callers would be re-entered before the call
    // returns.
    EXPECT_FALSE(answer);
    EXPECT_TRUE(stepUntil([&] { return answer.has_value(); }));
    return answer.value_or(HttpResponse());
}

TEST(Http, HeadersAndBytesArriveAndTheAnswerComesBack) {
    LocalServer server;
    server->Post("/echo", [](const httplib::Request& request, httplib::Response& response) {
        response.status = 201;
        response.set_content(request.get_header_value("X-LC-Id") + "|" +
                                 request.get_header_value("Content-Type") + "|" + request.body,
                             "application/octet-stream");
    });
    server.start();
    // A zero byte, a byte that isn't text and two million more show that the body is neither cut
    // at a zero nor limited in size.
    const std::string body = std::string("a\0\xff", 3) + std::string(2'000'000, 'b');
    const HttpResponse answer =
        post({server.url("/echo"), {"X-LC-Id: 12", "Content-Type: application/json"}, body});
    EXPECT_EQ(answer.status, 201);
    // A plain comparison keeps a failure from printing megabytes.
    EXPECT_TRUE(answer.body == "12|application/json|" + body);
    EXPECT_EQ(answer.error, "");

    const HttpResponse missing = post({server.url("/none")});
    EXPECT_EQ(missing.status, 404);
    EXPECT_FALSE(missing.succeeded());
}

TEST(Http, SeveralRequestsAreUnderWayAtOnce) {
    LocalServer server;
    std::atomic<int> inside = 0;
    server->Post("/meet", [&](const httplib::Request&, httplib::Response& response) {
        inside++;
        // Each request waits about two seconds at most for the other three. Sent one after
        // another, the first would give up and answer "alone".
        for (int i = 0; i < 2000 && inside < 4; i++)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        response.set_content(inside == 4 ? "all" : "alone", "text/plain");
    });
    server.start();
    std::vector<std::string> answers;
    for (int i = 0; i < 4; i++)
        httpPost({server.url("/meet")},
                 [&](const HttpResponse& response) { answers.push_back(response.body); });
    ASSERT_TRUE(stepUntil([&] { return answers.size() == 4; }));
    EXPECT_THAT(answers, testing::Each("all"));
}

TEST(Http, NoAnswerGivesStatusMinusOne) {
    LocalServer server;
    server->Post("/slow", [](const httplib::Request&, httplib::Response&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(600));
    });
    server.start();
    const std::pair<HttpRequest, bool> cases[] = {
        {{"http://127.0.0.1:1/nobody"}, false},
        {{"no address"}, false},
        {{"file:///etc/hostname"}, false},
        {{server.url("/slow"), {}, {}, std::chrono::milliseconds(100)}, true},
    };
    for (const auto& [request, mayHaveArrived] : cases) {
        const HttpResponse answer = post(request);
        EXPECT_EQ(answer.status, -1) << request.url;
        EXPECT_EQ(answer.body, "") << request.url;
        EXPECT_NE(answer.error, "") << request.url;
        EXPECT_EQ(answer.mayHaveArrived, mayHaveArrived) << request.url;
    }
}

/// A variable of the environment, for as long as it lives.
class Variable {
public:
    Variable(const char* name, const std::string& value) : name_(name) {
        // The old value is copied, because the pointer from getenv() may not outlive the change.
        if (const char* const old = std::getenv(name)) old_ = old;
        setenv(name, value.c_str(), 1);
    }
    // A variable that wasn't set before is removed, since an empty one is not the same as none.
    ~Variable() { old_ ? setenv(name_, old_->c_str(), 1) : unsetenv(name_); }

private:
    const char* const name_;
    std::optional<std::string> old_;
};

TEST(Http, AProxyIsAskedForOtherMachinesOnly) {
    LocalServer proxy;
    proxy->Post(".*", [](const httplib::Request&, httplib::Response&) {});
    proxy.start();
    const std::string closed = "http://127.0.0.1:1", elsewhere = "http://127.0.0.2:1/";
    const struct {
        std::string proxy, except, url;
        int status;
    } cases[] = {
        {closed, "none", proxy.url("/"), 200},
        {closed, "none", proxy.url("/", "http://localhost"), 200},
        {proxy.url(""), "none", elsewhere, 200},
        {proxy.url(""), "127.0.0.2", elsewhere, -1},
    };
    for (const auto& [address, except, url, status] : cases) {
        const Variable http("http_proxy", address), all("all_proxy", address), no("no_proxy", except);
        EXPECT_EQ(post({url}).status, status) << url << " through " << address << " except " << except;
    }
}

/// Answers the first request of each connection. It hangs up on the next, is silent, or answers that too.
class KeptLines {
public:
    enum class Then { kHangsUp, kIsSilent, kAnswers };
    explicit KeptLines(Then then) : then_(then) {
        // The port is left at zero, so the system picks a free one, and getsockname() tells which
        // it was.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener_, SOMAXCONN);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        acceptor_ = std::thread([this] {
            // accept() fails once the destructor shuts the listener down, and that ends the loop.
            // Each connection gets its own thread, because it stays open between requests.
            for (int line = 0; (line = accept(listener_, nullptr, nullptr)) >= 0; ++opened)
                lines_.emplace_back(line, std::thread([this, line] { serve(line); }));
        });
    }
    ~KeptLines() {
        shutdown(listener_, SHUT_RDWR);
        // The acceptor is the one that adds to lines_, so the list may be walked only after it has
        // ended.
        acceptor_.join();
        close(listener_);
        for (auto& [line, thread] : lines_) {
            // The shutdown makes a waiting recv() return, so that the thread can be joined.
            // Closing comes last, or the number could be given to a new socket while the thread
            // still uses it.
            shutdown(line, SHUT_RDWR);
            thread.join();
            close(line);
        }
    }

    std::string url;
    std::atomic<int> received = 0, opened = 0;

private:
    void serve(int line) {
        constexpr std::string_view kAnswer = "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n";
        char request[1000];
        // Each piece received counts as one request, so the tests must send requests small enough
        // to arrive in one piece. isKept is false for the first request alone.
        for (bool isKept = false; recv(line, request, sizeof request, 0) > 0; isKept = true) {
            ++received;
            if (!isKept || then_ == Then::kAnswers)
                send(line, kAnswer.data(), kAnswer.size(), 0);
            else if (then_ == Then::kHangsUp)
                shutdown(line, SHUT_RDWR);
        }
    }

    const Then then_;
    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    std::vector<std::pair<int, std::thread>> lines_;
    std::thread acceptor_;
};

TEST(Http, WhatMayBePostedOnlyOnceTakesAFreshConnection) {
    KeptLines server(KeptLines::Then::kHangsUp);
    EXPECT_EQ(post({server.url}).status, 200);
    EXPECT_EQ(post({server.url}).status, 200);
    // The second post used the kept connection, which hung up, and was sent again on a new one.
    // That makes one request for the first post and two for the second.
    EXPECT_EQ(server.received, 3) << "the library posts again by itself";
    // That new connection is now idle and would hang up on its next request. Just one more request
    // arrives, so this post didn't try it.
    EXPECT_EQ(post({.url = server.url, .onlyOnce = true}).status, 200);
    EXPECT_EQ(server.received, 4);
}

TEST(Http, AfterOneConnectionFellSilentNoOlderOneIsUsed) {
    constexpr std::chrono::milliseconds kOldEnough(2500);  // connections tell their age in whole seconds
    KeptLines server(KeptLines::Then::kIsSilent);
    const auto keepSome = [&server] {
        // Posts of this kind open a connection each, so three are left idle, and all will be
        // silent if used again.
        for (int i = 0; i < 3; ++i) EXPECT_EQ(post({.url = server.url, .onlyOnce = true}).status, 200);
    };
    keepSome();
    // This post takes one of the idle connections and waits in vain until its limit. Meanwhile the
    // other two grow old enough to be told from new ones.
    EXPECT_EQ(post({.url = server.url, .timeLimit = kOldEnough}).status, -1);
    // It succeeds only on a fresh connection, so the remaining old ones must have been passed
    // over.
    EXPECT_EQ(post({.url = server.url}).status, 200);

    keepSome();
    std::this_thread::sleep_for(kOldEnough);
    // Here no request failed first. The call itself has to keep the three idle connections from
    // being used.
    retireConnections();
    EXPECT_EQ(post({.url = server.url}).status, 200);
}

TEST(Http, RequestsSentAtOnceFindTheConnectionsOfTheLastOnes) {
    constexpr int kRequestsOfTheCity = 12;
    KeptLines server(KeptLines::Then::kAnswers);
    for (int visit = 0; visit < 2; ++visit) {
        int answers = 0;
        for (int i = 0; i < kRequestsOfTheCity; ++i)
            httpPost({server.url}, [&answers](const HttpResponse&) { ++answers; });
        EXPECT_TRUE(stepUntil([&answers] { return answers == kRequestsOfTheCity; }));
        // Single requests in between need one connection at a time, and must not cause the others
        // to be dropped before the next visit.
        for (int i = 0; i < kRequestsOfTheCity; ++i) EXPECT_EQ(post({server.url}).status, 200);
    }
    // Both visits together may open no more than the 12 that the first burst needs.
    EXPECT_LE(server.opened, kRequestsOfTheCity);
}

TEST(Http, OnlyATrustedCertificateOfTheRightHostIsAccepted) {
    const TempDirectory dir;
    const Certificate certificate;
    certificate.save(dir.path() + "ca.pem");
    LocalServer server(std::make_unique<httplib::SSLServer>(certificate.x509(), certificate.key()));
    int reached = 0;
    server->Post("/", [&](const httplib::Request&, httplib::Response&) { reached++; });
    server.start();

    // The certificate isn't known yet, so the request must fail before it is sent.
    EXPECT_EQ(post({server.url("/", "https://localhost")}).status, -1);
    setExtraCertificates(dir.path() + "ca.pem");
    EXPECT_EQ(post({server.url("/", "https://localhost")}).status, 200);
    // The certificate is trusted by now, but the address doesn't match the name in it.
    EXPECT_EQ(post({server.url("/", "https://127.0.0.1")}).status, -1);
    setExtraCertificates("");
    // The server handled the accepted request alone, so the refused ones gave nothing away.
    EXPECT_EQ(reached, 1);
}

class Download : public testing::Test {
protected:
    Download() {
        server->Get("/patch.zip", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content(content, "application/zip");
        });
        server->Get("/moved", [](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("/patch.zip");
        });
        server->Get("/short", [](const httplib::Request&, httplib::Response& response) {
            // The server announces 1000 bytes, sends four and breaks off, which must count as an
            // error and not as a short file.
            response.set_content_provider(1000, "application/zip",
                                          [](size_t, size_t, httplib::DataSink& sink) {
                                              sink.write("half", 4);
                                              return false;
                                          });
        });
        server->Get("/endless", [](const httplib::Request&, httplib::Response& response) {
            // The length isn't announced, and four bytes come about every millisecond without end,
            // so a download can be stopped on its way.
            response.set_chunked_content_provider("application/zip", [](size_t, httplib::DataSink& sink) {
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
                return sink.write("more", 4);
            });
        });
        server.start();
        watch(downloader.emplace());
    }

    void watch(Downloader& one) {
        one.onProgress = [this](int64_t now, int64_t total) { received = now, expected = total; };
        one.onSuccess = [this] { outcomes.push_back("success"); };
        // An error without a text is noted as an empty string, which fails the comparison with
        // "error".
        one.onError = [this](const std::string& error) { outcomes.push_back(error.empty() ? "" : "error"); };
    }

    const TempDirectory dir;
    // The target is built from dir, which therefore has to be declared before it.
    const std::string content = std::string(3'000'000, 'z'), target = dir.path() + "1234.zip";
    LocalServer server;
    std::optional<Downloader> downloader;
    std::vector<std::string> outcomes;
    int64_t received = 0, expected = 0;
};

TEST_F(Download, EndsExactlyOnceWithTheFileOrAnError) {
    // Failures come first, because they expect no file at the target. The last two rows both write
    // it, so a download must also replace an existing file.
    const std::tuple<std::string, std::string, bool> cases[] = {
        {server.url("/short"), target, false},
        {server.url("/none"), target, false},
        {"http://127.0.0.1:1/", target, false},
        {server.url("/patch.zip"), dir.path() + "none/1234.zip", false},
        {server.url("/moved"), target, true},
        {server.url("/patch.zip"), target, true},
    };
    for (const auto& [url, path, good] : cases) {
        outcomes.clear();
        downloader->start(url, path);
        EXPECT_TRUE(outcomes.empty());
        ASSERT_TRUE(stepUntil([&] { return !outcomes.empty(); })) << url;
        // More rounds of tasks give a second outcome the chance to show up.
        for (int i = 0; i < 20; i++) runMainThreadTasks();
        EXPECT_EQ(outcomes, std::vector<std::string>{good ? "success" : "error"}) << url;
        EXPECT_EQ(files().exists(path), good) << url;
    }
    EXPECT_TRUE(dir.stored("1234.zip") == content);
    EXPECT_EQ(received, 3'000'000);
    EXPECT_EQ(expected, 3'000'000);
}

TEST_F(Download, ADestroyedDownloaderIsSilentAndLeavesNoFile) {
    downloader->start(server.url("/endless"), target);
    ASSERT_TRUE(stepUntil([&] { return received > 0; }));
    // Data is already flowing, so this stops a transfer that is under way. None of the callbacks
    // may run afterwards.
    downloader.reset();
    const auto filesLeft = [&] {
        return std::distance(std::filesystem::directory_iterator(dir.path()),
                             std::filesystem::directory_iterator());
    };
    // The unfinished file may go a little later than the downloader, so the test waits for it.
    EXPECT_TRUE(stepUntil([&] { return filesLeft() == 1; }));  // the writable directory
    EXPECT_TRUE(outcomes.empty());
}

TEST_F(Download, TheCallbackMayDestroyTheDownloader) {
    // Destroying the downloader also destroys the function that is running. The long text lies on
    // the heap, so using it after reset() works only if the function is kept alive during the
    // call.
    downloader->onSuccess = [this, text = std::string("a text too long to be kept in place")] {
        downloader.reset();
        outcomes.push_back(text);
    };
    downloader->start(server.url("/patch.zip"), target);
    ASSERT_TRUE(stepUntil([&] { return !outcomes.empty(); }));
    EXPECT_EQ(outcomes[0], "a text too long to be kept in place");
}
