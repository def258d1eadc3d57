# Warnings, sanitizers and the compiler cache, the same for every target.
add_compile_options(-Wall -Wextra -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual)
# Naming only the members that matter, as in Clip{.state = "Open"}, is meant. The standard library itself uses what it
# calls deprecated, in every stable sort.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options(-Wno-missing-designated-field-initializers -Wno-deprecated-declarations)
else()
  # GCC 12 sees the last three where there are none: in its own std::string, and in GoogleTest's macros.
  add_compile_options(-Wno-missing-field-initializers -Wno-restrict -Wno-dangling-pointer -Wno-dangling-else)
endif()

if(CLUB_SANITIZE)
  # Reports name lines only, so that is all that is kept for them.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer -g1)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/cached)
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)  # the only way in which ccache takes its path as relative
  add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}=.)
endif()

# What nearly every file of the client includes is compiled once for each target, which halves the time of a screen.
# With sanitizers only the tests have that: the sources show where an include is missing.
function(precompile target)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang AND (NOT CLUB_SANITIZE OR target MATCHES "-tests$"))
    target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
    target_precompile_headers(${target} PRIVATE ${ARGN})
  endif()
endfunction()

function(compile_quickly)
  foreach(target ${ARGN})
    target_compile_options(${target} PRIVATE -O0)
  endforeach()
endfunction()

find_program(LLD ld.lld-19)
if(LLD AND CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_link_options(-fuse-ld=lld)

  # A library with INTERPROCEDURAL_OPTIMIZATION is optimised as if it were one file, and becomes one object, so that
  # the programs that use it needn't do that again.
  set(CAN_OPTIMIZE_AS_ONE ON)
  set(CMAKE_CXX_COMPILE_OPTIONS_IPO -flto)
  set(CMAKE_CXX_ARCHIVE_CREATE_IPO
      "<CMAKE_CXX_COMPILER> -O3 -flto -fuse-ld=lld -r -nostdlib <OBJECTS> -o <TARGET>.o"
      "<CMAKE_AR> qc <TARGET> <TARGET>.o")
  set(CMAKE_CXX_ARCHIVE_FINISH_IPO "<CMAKE_RANLIB> <TARGET>")  # it's machine code by then, so any will do
endif()
