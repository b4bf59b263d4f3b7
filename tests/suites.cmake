# CTest reads this before it runs. A process for each suite, not for each test: starting one costs more than most tests.
foreach(program IN LISTS programs)
  get_filename_component(name ${program} NAME)
  set(suites "${name}.")  # one that isn't built fails by itself
  if(EXISTS ${program})
    execute_process(COMMAND ${program} --gtest_list_tests OUTPUT_VARIABLE listed COMMAND_ERROR_IS_FATAL ANY)
    string(REGEX MATCHALL "\n[A-Za-z0-9_/]+\\." suites "\n${listed}")  # whole names, such as "Sizes/Page/0."
  endif()
  if(suites AND DEFINED ENV{GTEST_FILTER})
    add_test(${name} ${program})
    set_tests_properties(${name} PROPERTIES TIMEOUT 1200 WORKING_DIRECTORY ${folder})
    continue()
  endif()
  foreach(suite IN LISTS suites)
    string(REGEX REPLACE "\n|\\." "" suite ${suite})
    add_test(${name}.${suite} ${program} --gtest_filter=${suite}.* --gtest_brief=1)
    set_tests_properties(${name}.${suite} PROPERTIES TIMEOUT 1200 WORKING_DIRECTORY ${folder})
  endforeach()
endforeach()
