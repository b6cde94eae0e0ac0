#pragma once
#include <functional>

#include "install/DataBase.h"

// A window in time that remote values open: live from its start to its end, and for some minutes more for whoever was
// in time. All times are those of a clock on the wall: see TimeUtil.h.
class ActiveTimer {
public:
    using GetLocalNow = std::function<std::int64_t()>;

    static const ActiveTimer MIN_TIMER;  // never live

    // Closed unless the value of `enableKey` is 1, but a developer can open it. Without an `extraEndKey` there are no
    // minutes more.
    static ActiveTimer CreateFromRemoteConfig(const DataBase& dataBase, const std::string& enableKey,
                                              const std::string& startDateKey, const std::string& endDateKey,
                                              const std::string& extraEndKey, GetLocalNow getLocalNow);

    bool IsLivePeriod() const { return IsBefore(_end); }
    bool IsGracePeriod() const { return IsBefore(_extraEnd); }
    std::int64_t RemainTime() const { return _end - _getLocalNow(); }  // can be negative
    void SetEnd() { _start = _end = _extraEnd = 0; }
    void ForceActive_ForCheat(const Log& log);

private:
    ActiveTimer(std::int64_t start, std::int64_t end, std::int64_t extraEnd, GetLocalNow getLocalNow)
        : _start(start), _end(end), _extraEnd(extraEnd), _getLocalNow(std::move(getLocalNow)) {}
    bool IsBefore(std::int64_t end) const {
        const std::int64_t now = _getLocalNow();
        return _start <= now && now <= end;
    }

    std::int64_t _start, _end, _extraEnd;
    GetLocalNow _getLocalNow;
};
