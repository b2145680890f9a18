# Reading the headers and making the same templates again is most of what a small file costs, so the files of
# a folder are compiled a few at a time. Names of file scope must therefore differ within a folder.
set(BATCH_SIZE 8)

# Adds sources, named from the project's root, to a target.
function(batched_sources target)
  set(batches)
  foreach(file ${ARGN})
    get_filename_component(folder ${file} DIRECTORY)
    string(REPLACE / _ folder ${folder})
    list(LENGTH files_${folder} count)
    math(EXPR number "${count} / ${BATCH_SIZE}")
    list(APPEND files_${folder} ${file})
    list(APPEND batches ${folder}_${number})
    string(APPEND text_${folder}_${number} "#include \"${file}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES batches)
  foreach(batch ${batches})
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/batches/${batch}.cpp CONTENT "${text_${batch}}")
    target_sources(${target} PRIVATE ${CMAKE_BINARY_DIR}/batches/${batch}.cpp)
  endforeach()
  target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR})
endfunction()
