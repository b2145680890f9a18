# A phone's toolchain has no Java virtual machine; its build needs the bridge to Java all the same. Nor has it
# what only the desktop program, the stand-in server and the tests use.
file(REMOVE_RECURSE ${BUILD})
file(WRITE ${BUILD}/pkg-config [[#!/bin/sh
case "$*" in *glesv2* | *cpp-httplib*) exit 1 ;; esac
exec pkg-config "$@"
]])
file(CHMOD ${BUILD}/pkg-config PERMISSIONS OWNER_READ OWNER_WRITE OWNER_EXECUTE)
foreach(package JNI GTest benchmark)
  list(APPEND missing -D CMAKE_DISABLE_FIND_PACKAGE_${package}=ON)
endforeach()
execute_process(COMMAND_ERROR_IS_FATAL ANY OUTPUT_QUIET
  COMMAND ${CMAKE_COMMAND} -S ${SOURCE} -B ${BUILD} -G Ninja -D ANDROID=ON --no-warn-unused-cli
    -D PKG_CONFIG_EXECUTABLE=${BUILD}/pkg-config ${missing})
file(READ ${BUILD}/compile_commands.json commands)
foreach(file EntryPoints JavaText JniSide)
  if(NOT commands MATCHES "src/app/start/jni/${file}.cpp")
    message(FATAL_ERROR "${file}.cpp isn't compiled")
  endif()
endforeach()
