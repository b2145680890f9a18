# Debian packages; ./run and ./test install what is missing (packages.txt).
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(CURL REQUIRED)  # with pkg-config, the second run would name another include folder than the first
pkg_check_modules(DEPS REQUIRED IMPORTED_TARGET
  sdl2 SDL2_image freetype2 SDL2_mixer zlib minizip libcrypto jsoncpp pugixml)

add_library(game_dependencies INTERFACE)
target_link_libraries(game_dependencies INTERFACE PkgConfig::DEPS CURL::libcurl GLESv2 Threads::Threads)
