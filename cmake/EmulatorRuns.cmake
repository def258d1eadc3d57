# The simulator's programs also run as tests. Each must print the expected text, or end with exit code 0 if the text
# is empty.
function(run program expected)
  add_test(NAME ${program} COMMAND ${program} ${ARGN})
  set_tests_properties(${program} PROPERTIES PASS_REGULAR_EXPRESSION "${expected}")
endfunction()

run(soak-test "" 200 1 varied)
run(batch-statistics "errorTimes = 0" 20 1)
run(single-match "possession +[0-9]+%" 7 42)
run(match-digests "1 [0-9a-f]+ [0-9a-f]+" 1)
run(driver-test "" 3)
run(driver-timing "time=.*time=" 2)
run(movement-test "9[.][0-9]+, +9[.][0-9]+" 10 10)
run(behaviour-tree-example "20\nsuccess:haha")

# Without fused multiply-add the C library uses other functions, whose results differ in the last bit.
add_test(NAME Replay.WithoutFusedMultiplyAdd COMMAND emulator-tests --gtest_filter=Replay.TheSameRecord*
         WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
set_tests_properties(Replay.WithoutFusedMultiplyAdd PROPERTIES
  ENVIRONMENT GLIBC_TUNABLES=glibc.cpu.hwcaps=-AVX2_Usable,-FMA_Usable,-AVX2,-FMA)
