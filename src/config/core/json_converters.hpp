// Short JSON forms for callers that choose them in place of an object: "gold:5" for an amount, "10101:3" for a record of the task
// target 10101, and the 26 characters of a ULID. What is no such text is an error.
#pragma once

#include "config/core/res_amount.hpp"
#include "config/core/task_progress.hpp"
#include "platform/data/json.hpp"
#include "platform/data/ulid.hpp"

namespace Dorrik {

class ResAmountConverter {
public:
    void WriteJson(platform::JsonWriter& writer, const ResAmount& value) const;
    ResAmount ReadJson(const platform::Value& token) const;
};

class TaskRecordConverter {
public:
    void WriteJson(platform::JsonWriter& writer, const TaskRecord& value) const;
    TaskRecord ReadJson(const platform::Value& token) const;
};

class UlidConverter {
public:
    void WriteJson(platform::JsonWriter& writer, const platform::Ulid& value) const;
    platform::Ulid ReadJson(const platform::Value& token) const;
};

}  // namespace Dorrik
