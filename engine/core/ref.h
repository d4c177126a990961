#pragma once
#include <cstddef>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

/// Base of everything that a Ref may point at. Once it is dead, every Ref to it reads as none.
class Living {
public:
    Living() = default;
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;
    bool alive() const { return !dead; }

protected:
    ~Living() { die(); }
    void die() {
        dead = true;
        if (life) {
            life->self = nullptr;
            if (--life->holders == 0) delete life;
            life = nullptr;
        }
    }

private:
    template <class T>
    friend class Ref;
    struct Life {
        Living* self;
        int holders;
    };
    Life* life = nullptr;
    bool dead = false;
};

namespace detail {
[[noreturn]] void usedEmptyRef(const std::type_info& target);
}

/// A checked reference to a scene object or behaviour: safe to keep across frames, empty once the target is destroyed.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : Ref(&target) {}
    Ref(T* target) {
        Living* living = target;
        if (!living || living->dead) return;
        if (!living->life) living->life = new Living::Life{living, 1};
        life = living->life;
        ++life->holders;
    }
    Ref(const Ref& o) : life(o.life) {
        if (life) ++life->holders;
    }
    Ref(Ref&& o) noexcept : life(std::exchange(o.life, nullptr)) {}
    template <class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ref(const Ref<U>& o) : Ref(static_cast<T*>(o.get())) {}
    Ref& operator=(Ref o) noexcept {
        std::swap(life, o.life);
        return *this;
    }
    ~Ref() {
        if (life && --life->holders == 0) delete life;
    }

    T* get() const { return life ? static_cast<T*>(life->self) : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = get();
        if (!target) detail::usedEmptyRef(typeid(T));
        return *target;
    }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Ref& o) const { return get() == o.get(); }
    bool operator==(const T* o) const { return get() == o; }

private:
    Living::Life* life = nullptr;
};

}  // namespace engine
