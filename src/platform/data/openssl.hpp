// For sources that work with OpenSSL: std::unique_ptr<BIO, Freed<BIO_free>>.
#pragma once

namespace platform {

template <auto Free>
struct Freed {
    void operator()(auto* object) const { Free(object); }
};

}  // namespace platform
