# Compiler settings that every target shares.

# The system's headers keep old dates when they are upgraded, so a precompiled header depends on the versions of
# their packages. So does the compiler cache, which takes a header with another comment for the same.
set(HEADER_VERSIONS ${CMAKE_BINARY_DIR}/header-versions.txt)
execute_process(OUTPUT_VARIABLE VERSIONS ERROR_QUIET
  COMMAND dpkg-query -W libc6-dev linux-libc-dev libstdc++-*-dev libclang-common-*-dev libjsoncpp-dev libgtest-dev
    libgmock-dev)
file(CONFIGURE OUTPUT ${HEADER_VERSIONS} CONTENT "${VERSIONS}")
if(EXISTS /var/lib/dpkg/status)
  file(TIMESTAMP /var/lib/dpkg/status INSTALLED %s UTC)
  file(WRITE ${CMAKE_BINARY_DIR}/now now)
  file(TIMESTAMP ${CMAKE_BINARY_DIR}/now NOW %s UTC)
  if(NOT INSTALLED GREATER NOW)  # while the clock was ahead of the folder's; the build would never be newer
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS /var/lib/dpkg/status)
  endif()
endif()

find_program(CCACHE ccache)
if(CCACHE)  # which compiles nothing where its folder in the home can't be written
  execute_process(COMMAND ${CCACHE} ${CMAKE_CXX_COMPILER} -x c++ -c /dev/null -o ${CMAKE_BINARY_DIR}/CMakeFiles/empty.o
    RESULT_VARIABLE CCACHE_FAILED ERROR_QUIET)
endif()
if(CCACHE AND NOT CCACHE_FAILED)
  set(CMAKE_CXX_COMPILER_LAUNCHER
      ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
      CCACHE_PCH_EXTSUM=1 CCACHE_EXTRAFILES=${HEADER_VERSIONS} ${CCACHE})
endif()

# The compiler cache knows a precompiled header by a checksum beside it instead of its 100 MB: that of all our
# own headers in it.
function(shared_precompiled_header target header)
  target_precompile_headers(${target} PRIVATE ${header})
  set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.cxx
    PROPERTIES OBJECT_DEPENDS ${HEADER_VERSIONS})
  set(open ${CMAKE_CURRENT_SOURCE_DIR}/${header})
  set(seen)
  set(sum)
  while(open)
    list(POP_FRONT open file)
    cmake_path(NORMAL_PATH file)
    if(NOT file IN_LIST seen AND EXISTS ${file})
      list(APPEND seen ${file})
      file(SHA256 ${file} own)
      string(SHA256 sum "${sum}${own}")
      file(STRINGS ${file} included REGEX "^#include \"")
      list(TRANSFORM included REPLACE "#include \"(.*)\".*" "${CMAKE_SOURCE_DIR}/src/\\1")
      list(APPEND open ${included})
    endif()
  endwhile()
  get_property(watched DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTY CMAKE_CONFIGURE_DEPENDS)
  list(APPEND watched ${seen})
  list(REMOVE_DUPLICATES watched)
  set_property(DIRECTORY ${CMAKE_SOURCE_DIR} PROPERTY CMAKE_CONFIGURE_DEPENDS ${watched})
  foreach(ending gch pch)
    file(CONFIGURE OUTPUT CMakeFiles/${target}.dir/cmake_pch.hxx.${ending}.sum CONTENT "${sum}")
  endforeach()
endfunction()

find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

# A program needn't be linked anew because the code of the game's library changed.
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)

# Lines are enough for stack traces, and much quicker to build.
set(CMAKE_CXX_FLAGS_DEBUG -g1)
set(CMAKE_CXX_FLAGS_RELWITHDEBINFO "-O2 -g1 -DNDEBUG")
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options("SHELL:-Xclang -fno-pch-timestamp")
  # Without the header's own path on the command line, the compiler cache serves every checkout.
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)
  # The standard library calls what it deprecates itself.
  set(TOLERATED -Wno-deprecated-declarations)
else()
  # A type of an unnamed namespace is no mistake in a source file, though a batch includes it like a header.
  add_compile_options(-Wno-subobject-linkage)
endif()

# Some processors can form a product and a sum in one step. That rounds otherwise, so a battle might end otherwise.
add_compile_options(-ffp-contract=off)

if(GAME_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

add_library(game_warnings INTERFACE)
# Every `init` hides its base's on purpose.
target_compile_options(game_warnings INTERFACE -Wall -Wextra -Wshadow -Wnon-virtual-dtor -Wold-style-cast -Wformat=2
  -Wno-missing-field-initializers -Wno-overloaded-virtual ${TOLERATED} -Werror)
