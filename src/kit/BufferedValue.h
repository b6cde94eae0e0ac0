#pragma once
#include <utility>

// What somebody shows, and writes anew only when it is another:
//
//     if ((seconds = stock.Seconds()).IsChanged()) text->Show(std::to_string(seconds.Confirm()));
template <class T> class BufferedValue {
public:
    explicit BufferedValue(T value = {}) : value(std::move(value)) {}
    BufferedValue& operator=(T newValue) {
        if (newValue == value) return *this;
        value = std::move(newValue);
        isChanged = true;
        return *this;
    }

    const T& Value() const { return value; }
    bool IsChanged() const { return isChanged; }  // since the last Confirm; a new one is
    const T& Confirm() {
        isChanged = false;
        return value;
    }

private:
    T value;
    bool isChanged = true;
};
