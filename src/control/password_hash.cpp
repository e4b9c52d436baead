/*
 * Turns password and salt into decimal digits, and checks a password by making the digits again
 * and comparing the whole string.
 */
#include "control/password_hash.h"

#include <openssl/sha.h>

#include <algorithm>

std::string generate_tervo_hash(const std::string& password, const std::string& salt, int count)
{
    const std::string salted = password + salt;
    unsigned char hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(), hash);
    std::string digits;
    // A byte of 7 gives "007", so each byte takes three places.
    for (int i = 0; i < std::min(count, SHA256_DIGEST_LENGTH); ++i)
        for (const int unit : {100, 10, 1})
            digits += static_cast<char>('0' + hash[i] / unit % 10);
    return digits;
}

bool compare_tervo_hash(const std::string& password, const std::string& stored, const std::string& salt,
                        int count)
{
    // A count of 0 gives an empty string, which would equal an empty stored one.
    return count > 0 && generate_tervo_hash(password, salt, count) == stored;
}
