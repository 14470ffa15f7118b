# The key that verifies downloaded content, and the one that signs what this build makes. Without settings the build makes a pair
# of its own in its folder, worth nothing elsewhere.
set(DORRIK_MODULE_KEY "" CACHE FILEPATH "Public Ed25519 key (PEM) that verifies content")
set(DORRIK_SIGNING_KEY "" CACHE FILEPATH "Its private key (PEM), for the content tool")

set(verification_key ${DORRIK_MODULE_KEY})
set(module_signing_key ${DORRIK_SIGNING_KEY})
if(NOT verification_key)
  set(verification_key ${PROJECT_BINARY_DIR}/keys/verification.pem)
  set(module_signing_key ${PROJECT_BINARY_DIR}/keys/signing.pem)
  if(NOT EXISTS ${verification_key})
    find_program(OPENSSL openssl REQUIRED)
    file(MAKE_DIRECTORY ${PROJECT_BINARY_DIR}/keys)
    execute_process(COMMAND ${OPENSSL} genpkey -algorithm ed25519 -out ${module_signing_key} COMMAND_ERROR_IS_FATAL ANY)
    execute_process(COMMAND ${OPENSSL} pkey -in ${module_signing_key} -pubout -out ${verification_key} COMMAND_ERROR_IS_FATAL ANY)
  endif()
endif()

file(READ ${verification_key} key_text)
file(CONFIGURE OUTPUT ${PROJECT_BINARY_DIR}/generated/module_key.hpp CONTENT [[#pragma once

#include <string_view>

inline constexpr std::string_view moduleKey = R"(@key_text@)";
]] @ONLY)
