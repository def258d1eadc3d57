# Warnings, sanitizers and the compiler cache, the same for every target.
add_compile_options(-Wall -Wextra -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual)
# Designated initializers such as Clip{.state = "Open"} leave out members on purpose. The standard library uses its own
# deprecated functions in every stable sort.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options(-Wno-missing-designated-field-initializers -Wno-deprecated-declarations)
else()
  # GCC 12 reports the last three by mistake, in its own std::string and in GoogleTest's macros.
  add_compile_options(-Wno-missing-field-initializers -Wno-restrict -Wno-dangling-pointer -Wno-dangling-else)
endif()

if(CLUB_SANITIZE)
  # Reports only need line numbers, so -g1 is enough.
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer -g1)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${PROJECT_SOURCE_DIR}/cmake/cached)
  set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -include <PCH_HEADER>)  # the only way in which ccache takes its path as relative
  add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}=.)
endif()

# Precompiles headers that nearly every file includes, which halves the compile time of a screen. The build with
# sanitizers precompiles only for tests, so missing includes in src/ show there.
function(precompile target)
  if(CMAKE_CXX_COMPILER_ID STREQUAL Clang AND (NOT CLUB_SANITIZE OR target MATCHES "-tests$"))
    target_compile_options(${target} PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
    target_precompile_headers(${target} PRIVATE ${ARGN})
  endif()
endfunction()

# For targets that take longer to compile than to run. The preset `release` optimises them, too.
function(compile_quickly)
  if(CLUB_QUICK_BUILD)
    foreach(target ${ARGN})
      target_compile_options(${target} PRIVATE -O0)
    endforeach()
  endif()
endfunction()

find_program(LLD ld.lld-19)
if(LLD AND CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_link_options(-fuse-ld=lld)

  # A library with INTERPROCEDURAL_OPTIMIZATION is optimised as a whole and stored as one object file, so programs
  # don't optimise the library again.
  set(CAN_OPTIMIZE_AS_ONE ON)
  set(CMAKE_CXX_COMPILE_OPTIONS_IPO -flto)
  set(CMAKE_CXX_ARCHIVE_CREATE_IPO
      "<CMAKE_CXX_COMPILER> -O3 -flto -fuse-ld=lld -r -nostdlib <OBJECTS> -o <TARGET>.o"
      "<CMAKE_AR> qc <TARGET> <TARGET>.o")
  set(CMAKE_CXX_ARCHIVE_FINISH_IPO "<CMAKE_RANLIB> <TARGET>")  # the object is machine code, so any ranlib works
endif()
