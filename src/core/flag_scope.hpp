// A flag that is set while something runs, also when that ends with an error.
#pragma once

namespace Dorrik {

class FlagScope {
public:
    explicit FlagScope(bool& flag) : _flag(flag) { _flag = true; }
    ~FlagScope() { _flag = false; }
    FlagScope(const FlagScope&) = delete;

private:
    bool& _flag;
};

}  // namespace Dorrik
