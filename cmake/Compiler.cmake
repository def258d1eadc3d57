# Warnings, sanitizers and the compiler cache, the same for every target.
add_compile_options(-Wall -Wextra -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Werror)
# Naming only the members that matter, as in Clip{.state = "Open"}, is meant.
if(CMAKE_CXX_COMPILER_ID STREQUAL Clang)
  add_compile_options(-Wno-missing-designated-field-initializers)
else()
  # GCC 12 sees the last three where there are none: in its own std::string, and in GoogleTest's macros.
  add_compile_options(-Wno-missing-field-initializers -Wno-restrict -Wno-dangling-pointer -Wno-dangling-else)
endif()

if(CLUB_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CCACHE})
endif()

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
endif()
