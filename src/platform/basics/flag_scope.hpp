// A flag that is set while something runs, and cleared however that ends.
#pragma once

namespace platform {

class FlagScope {
public:
    explicit FlagScope(bool& flag) : _flag(flag) { _flag = true; }
    ~FlagScope() { _flag = false; }
    FlagScope(const FlagScope&) = delete;

private:
    bool& _flag;
};

}  // namespace platform
