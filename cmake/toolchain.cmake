# Compiler settings that every target shares.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
      CCACHE_PCH_EXTSUM=1 ${CCACHE})
endif()

# The compiler cache knows a precompiled header by the checksum beside it instead of its 100 MB.
function(shared_precompiled_header target header)
  target_precompile_headers(${target} PRIVATE ${header})
  file(SHA256 ${CMAKE_SOURCE_DIR}/cmake/precompiled.h common)
  file(SHA256 ${CMAKE_CURRENT_SOURCE_DIR}/${header} own)
  file(WRITE ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum "${common}${own}")
endfunction()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

set(CMAKE_CXX_FLAGS_DEBUG -g1)  # enough for stack traces, and much quicker to build

if(GAME_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

add_library(game_warnings INTERFACE)
target_compile_options(game_warnings INTERFACE -Wall -Wextra -Wshadow -Wnon-virtual-dtor -Wold-style-cast -Wformat=2 -Werror)
