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
  foreach(ending gch pch)
    file(CONFIGURE OUTPUT CMakeFiles/${target}.dir/cmake_pch.hxx.${ending}.sum CONTENT "${common}${own}")
  endforeach()
endfunction()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# Lines are enough for stack traces, and much quicker to build.
set(CMAKE_CXX_FLAGS_DEBUG -g1)
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1 -DNDEBUG")
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
  # Without the header's own path on the command line, the compiler cache serves every checkout.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
  # Every `init` hides its base's on purpose, and the standard library calls what it deprecates itself.
  set(TOLERATED -Wno-overloaded-virtual -Wno-deprecated-declarations)
else()
  # A type of an unnamed namespace is no mistake in a source file, though a batch includes it like a header.
  add_compile_options(-Wno-subobject-linkage)
endif()

if(GAME_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

add_library(game_warnings INTERFACE)
target_compile_options(game_warnings INTERFACE -Wall -Wextra -Wshadow -Wnon-virtual-dtor -Wold-style-cast -Wformat=2
  -Wno-missing-field-initializers ${TOLERATED} -Werror)
