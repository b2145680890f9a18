// A self-signed certificate for the host "localhost", valid for a year.
#pragma once
#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>
#include <string>

class Certificate {
public:
    Certificate();

    void save(const std::string& path) const;
    EVP_PKEY* key() const { return key_.get(); }
    X509* x509() const { return x509_.get(); }

private:
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key_;
    std::unique_ptr<X509, decltype(&X509_free)> x509_;
};
