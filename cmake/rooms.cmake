# One library a folder of src/, one test program a folder of tests/, one benchmark program a folder of bench/.
# Sources are found by themselves; a folder's CMakeLists.txt only says what it needs.

find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

# The libraries' headers that nearly every source reads, compiled once for the kind of target. None of ours is among them and the
# first is the main one, so that the result has no path of this checkout in it and the compiler cache works across checkouts.
set(common_headers algorithm chrono cmath functional map memory optional ranges span string tsl/ordered_map.h unordered_map variant
    vector)
function(precompile kind pic first)
  set(file ${PROJECT_BINARY_DIR}/${kind}.pch)
  get_directory_property(options COMPILE_OPTIONS)
  list(FILTER options EXCLUDE REGEX prefix-map)
  string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}}")
  set(includes)
  foreach(header IN LISTS common_headers)
    list(APPEND includes -include ${header})
  endforeach()
  add_custom_command(OUTPUT ${file} DEPFILE ${file}.d VERBATIM COMMENT "Precompiling ${kind}"
    COMMAND ${CMAKE_CXX_COMPILER} ${flags} ${options} ${pic} ${ARGN} -DFMT_SHARED -std=c++20 -fpch-instantiate-templates
            -Xclang -fno-pch-timestamp -x c++-header ${first} ${includes} -o ${file}
            -MD -MF ${file}.d -MT ${file})
  add_custom_target(${kind}_headers DEPENDS ${file})
endfunction()
# The release build does without, so that every source still has to name what it uses.
function(use_precompiled target kind)
  if(NOT DORRIK_SANITIZE)
    return()
  endif()
  add_dependencies(${target} ${kind}_headers)
  target_compile_options(${target} PRIVATE "SHELL:-include-pch ${PROJECT_BINARY_DIR}/${kind}.pch" -fpch-instantiate-templates
                         "SHELL:-Xclang -fno-pch-timestamp")
endfunction()
precompile(library -fPIC /usr/include/tsl/ordered_map.h)
precompile(test -fPIE /usr/include/gmock/gmock.h -DGTEST_HAS_PTHREAD=1)

# A folder inside that has a CMakeLists.txt is a room of its own.
function(room_sources result)
  file(GLOB_RECURSE found CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*.cpp)
  file(GLOB_RECURSE rooms CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/*/CMakeLists.txt)
  foreach(room IN LISTS rooms)
    cmake_path(GET room PARENT_PATH folder)
    file(GLOB_RECURSE others ${folder}/*.cpp)
    list(REMOVE_ITEM found ${others})
  endforeach()
  set(${result} ${found} PARENT_SCOPE)
endfunction()

# room(core platform): the library "core" of this folder, which may include the headers of "platform".
function(room name)
  room_sources(sources)
  add_library(${name} STATIC ${sources})
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${ARGN})
  add_dependencies(${name} includes)
  if(NOT name STREQUAL test_support)
    use_precompiled(${name} library)
  endif()
  file(RELATIVE_PATH folder ${PROJECT_SOURCE_DIR}/src ${CMAKE_CURRENT_SOURCE_DIR})
  set_property(GLOBAL APPEND_STRING PROPERTY ROOM_LINKS "${name};${folder};${ARGN}\n")
  set_property(GLOBAL APPEND PROPERTY ROOMS ${name})
endfunction()

# all_rooms(platform basics data): one name for the rooms platform_basics and platform_data.
function(all_rooms name)
  list(TRANSFORM ARGN PREPEND ${name}_)
  add_library(${name} INTERFACE)
  target_link_libraries(${name} INTERFACE ${ARGN})
  set_property(GLOBAL APPEND_STRING PROPERTY ROOM_LINKS "${name};;${ARGN}\n")
endfunction()

# Before anything compiles: no room includes a header of a room that it doesn't link.
function(check_includes)
  get_property(links GLOBAL PROPERTY ROOM_LINKS)
  set(rooms ${PROJECT_BINARY_DIR}/rooms.txt)
  file(CONFIGURE OUTPUT ${rooms} CONTENT "${links}" @ONLY)
  set(checker ${PROJECT_SOURCE_DIR}/tools/check_includes.py)
  set(stamp ${PROJECT_BINARY_DIR}/includes.stamp)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/src/*.hpp ${PROJECT_SOURCE_DIR}/src/*.cpp)
  add_custom_command(
    OUTPUT ${stamp}
    COMMAND Python3::Interpreter ${checker} ${PROJECT_SOURCE_DIR}/src ${rooms} ${stamp}
    DEPENDS ${checker} ${rooms} ${sources}
    COMMENT "Includes between rooms"
    VERBATIM)
  add_custom_target(includes DEPENDS ${stamp})
endfunction()

# room_tests(core_tests core): the tests of this folder as one program and one line of ctest.
function(room_tests name)
  room_sources(sources)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE test_support ${ARGN})
  use_precompiled(${name} test)
  add_test(NAME ${name} COMMAND ${name})
endfunction()

function(room_benchmarks name)
  room_sources(sources)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE ${ARGN} benchmark::benchmark_main)
  set_property(GLOBAL APPEND PROPERTY BENCHMARKS ${name})
endfunction()

# room_fuzzers(platform core): each source of this folder as a fuzzer of its own. As a test it runs for a few seconds and begins with
# the files in the folder beside it that has its name, if there is one; started by hand it goes on until it finds something.
function(room_fuzzers)
  room_sources(sources)
  foreach(source IN LISTS sources)
    cmake_path(GET source STEM name)
    add_executable(fuzz_${name} ${source})
    target_link_libraries(fuzz_${name} PRIVATE ${ARGN})
    target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
    cmake_path(REMOVE_EXTENSION source OUTPUT_VARIABLE folder)
    file(GLOB seeds CONFIGURE_DEPENDS ${folder}/*)
    list(JOIN seeds "," seeds)
    if(seeds)
      set(seeds -seed_inputs=${seeds})
    endif()
    add_test(NAME fuzz_${name} COMMAND fuzz_${name} -max_total_time=10 -rss_limit_mb=512 -print_final_stats=0 ${seeds})
  endforeach()
endfunction()
