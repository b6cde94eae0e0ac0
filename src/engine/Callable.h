#pragma once

// What a function shall call before it returns. Where hundreds of lambdas are passed, std::function would make the
// compiler write a class for each.
class Callable {
public:
    template <class Function> Callable(const Function& function)
        : function(&function), call([](const void* self) { (*static_cast<const Function*>(self))(); }) {}
    void operator()() const { call(function); }

private:
    const void* function;
    void (*call)(const void*);
};
