#pragma once

#include <string>

// What the operator file keeps in place of a password: bytes of the hash of password and salt, each as three
// decimal digits. Empty for a count below 1; there are 32 bytes at most.
std::string generate_tervo_hash(const std::string& password, const std::string& salt, int count);

// Whether these are the password's digits. Without digits no password fits.
bool compare_tervo_hash(const std::string& password, const std::string& stored, const std::string& salt,
                        int count);
