/*
 * Hashes a message piece by piece with libcrypto: initialise, update as often as needed, then
 * finalise, all on the one state in the context.
 */
#include "base/Sha256.h"

#include <openssl/evp.h>

void Sha256Initialise(Sha256Context* context) {
    // The assignment also frees the state of an earlier message.
    context->state = {EVP_MD_CTX_new(), EVP_MD_CTX_free};
    EVP_DigestInit_ex(context->state.get(), EVP_sha256(), nullptr);
}

void Sha256Update(Sha256Context* context, const void* bytes, size_t length) {
    EVP_DigestUpdate(context->state.get(), bytes, length);
}

void Sha256Finalise(Sha256Context* context, Sha256Digest* digest) {
    EVP_DigestFinal_ex(context->state.get(), digest->data(), nullptr);
}
