# Debian packages; ./run and ./test install what is missing (packages.txt).
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
pkg_check_modules(DEPS REQUIRED IMPORTED_TARGET
  sdl2 SDL2_image freetype2 SDL2_mixer glesv2 libcurl zlib minizip libcrypto jsoncpp pugixml)
pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)

add_library(game_dependencies INTERFACE)
target_link_libraries(game_dependencies INTERFACE PkgConfig::DEPS Threads::Threads)
