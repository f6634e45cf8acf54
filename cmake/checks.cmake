# Checks of the source itself, among the tests.
foreach(check check_floors check_format check_lambdas check_references check_arm64 ui_check)
  add_test(NAME ${check} COMMAND ${PROJECT_SOURCE_DIR}/tools/${check} ${PROJECT_BINARY_DIR})
  set_tests_properties(${check} PROPERTIES TIMEOUT 900)
endforeach()
