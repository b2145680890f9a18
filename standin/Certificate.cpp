/*
 * Creates a fresh P-256 key and a certificate for localhost that it signs itself, valid for a
 * year. save() writes the certificate alone as PEM, without the key.
 */
#include "standin/Certificate.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <cstdio>
#include <stdexcept>

Certificate::Certificate()
    : key_(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256"), EVP_PKEY_free), x509_(X509_new(), X509_free) {
    // Extensions exist only from version 3 on.
    X509_set_version(x509(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(x509()), 1);
    // Starting an hour back keeps it valid for a clock that runs slightly behind.
    X509_gmtime_adj(X509_getm_notBefore(x509()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(x509()), 365 * 24 * 3600);
    X509_set_pubkey(x509(), key());
    X509_NAME* const name = X509_get_subject_name(x509());
    const unsigned char host[] = "localhost";
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
    // The issuer equals the subject, as a self-signed certificate requires.
    X509_set_issuer_name(x509(), name);
    for (const auto& [id, value] : {std::pair{NID_subject_alt_name, "DNS:localhost"},
                                    std::pair{NID_basic_constraints, "critical,CA:TRUE"}}) {
        X509_EXTENSION* const extension = X509V3_EXT_conf_nid(nullptr, nullptr, id, value);
        // X509_add_ext() stores a copy, so the extension is still ours to free.
        X509_add_ext(x509(), extension, -1);
        X509_EXTENSION_free(extension);
    }
    // The signature covers all the fields above, so it has to come last.
    X509_sign(x509(), key(), EVP_sha256());
}

void Certificate::save(const std::string& path) const {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(path.c_str(), "w"), std::fclose);
    if (!file || !PEM_write_X509(file.get(), x509())) throw std::runtime_error("can't write " + path);
}
