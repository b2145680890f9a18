/*
 * Starts real servers on local ports to see that a taken port leads to another one and that having
 * none at all throws.
 */
#include "standin/LocalServer.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

TEST(LocalServer, ServesOnAnotherPortWhenTheWantedOneIsTaken) {
    LocalServer first;
    first.start();
    LocalServer second(std::make_unique<httplib::Server>(), first.port());
    second.start();
    EXPECT_NE(second.port(), first.port());
    EXPECT_TRUE(httplib::Client(second.url("")).Get("/"));
}

TEST(LocalServer, ThrowsWhenNoPortIsFree) {
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // Lowers the soft limit alone; with the hard one kept, the saved limits can be put back
    // afterwards.
    const rlimit none{0, files.rlim_max};  // nor any socket
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_THROW(LocalServer(), std::runtime_error);
    setrlimit(RLIMIT_NOFILE, &files);
}
