# A phone's toolchain has no Java virtual machine; its build needs the bridge to Java all the same.
file(REMOVE_RECURSE ${BUILD})
execute_process(COMMAND_ERROR_IS_FATAL ANY OUTPUT_QUIET
  COMMAND ${CMAKE_COMMAND} -S ${SOURCE} -B ${BUILD} -G Ninja -D ANDROID=ON -D CMAKE_DISABLE_FIND_PACKAGE_JNI=ON)
file(READ ${BUILD}/compile_commands.json commands)
foreach(file EntryPoints JavaText JniSide)
  if(NOT commands MATCHES "src/app/start/jni/${file}.cpp")
    message(FATAL_ERROR "${file}.cpp isn't compiled")
  endif()
endforeach()
