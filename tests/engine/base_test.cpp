#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/base/Map.h"
#include "engine/base/Shared.h"
#include "engine/base/Signal.h"

using namespace engine;

namespace {

struct IThing {
    virtual ~IThing() = default;
};

/// Writes down what it is told.
struct Listener : Owner, virtual IThing {
    std::string heard;
    void Hear(int number) { heard += std::to_string(number); }
    void HearSomething() { heard += "!"; }
    void Fail() { throw std::runtime_error("broken"); }
};

TEST(Signal, CallsHandlersInOrderWhileTheListChanges) {
    Signal<int> signal;
    Listener first, second;
    signal.Add(&first, [&] {
        first.heard += "a";
        signal.Remove(&second, &Listener::Hear);
        signal.Add(&first, &Listener::Hear);
    });
    signal.Add(&second, &Listener::Hear);
    signal.Raise(1);
    EXPECT_EQ(first.heard, "a") << "added during the raise: not called in it";
    EXPECT_EQ(second.heard, "") << "removed during the raise: not called in it";
    signal.Raise(2);
    EXPECT_EQ(first.heard, "aa2");
}

TEST(Signal, TheSameHandlerCountsAsOftenAsItWasAdded) {
    Signal<int> signal;
    Listener listener;
    signal.Remove(&listener, &Listener::Hear);
    signal.Add(&listener, &Listener::Hear);
    signal.Add(&listener, &Listener::Hear);
    signal.Raise(1);
    signal.Remove(&listener, &Listener::Hear);
    signal.Raise(2);
    EXPECT_EQ(listener.heard, "112");
    Signal<int> copy = signal;
    EXPECT_FALSE(copy.HasHandlers());
}

TEST(Signal, ASubscriptionEndsWithItsOwner) {
    Signal<int> signal;
    auto owner = MakeShared<Listener>();
    int calls = 0;
    signal.Add(owner.Get(), [&] {
        ++calls;
        owner = {};  // its own last holder
    });
    signal.Raise(1);
    signal.Raise(2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(signal.HasHandlers());
}

TEST(Signal, SubscribersThatComeAndGoLeaveNothingBehind) {
    Signal<int> signal;
    auto memory = std::make_shared<int>();
    for (int i = 0; i < 100; ++i) {
        Listener passing;
        signal.Add(&passing, [memory] {});
    }
    EXPECT_LT(memory.use_count(), 5);
}

TEST(Signal, AFailingHandlerStopsNoOther) {
    Signal<int> signal;
    Listener failing, listener;
    signal.Add(&failing, &Listener::Fail);
    signal.Add(&listener, &Listener::Hear);
    std::string logged;
    auto before = Log::SetSink([&](Log::Level, std::string_view line) { logged = line; });
    EXPECT_FALSE(signal.TryRaise(2));
    Log::SetSink(before);
    EXPECT_EQ(listener.heard, "2");
    EXPECT_EQ(logged, "[Signal] broken");
}

TEST(Ref, ReadsAsNoneOnceTheObjectIsGone) {
    auto thing = std::make_unique<Listener>();
    Ref<Listener> byClass = thing.get();
    Ref<IThing> byInterface = byClass;
    EXPECT_TRUE(byInterface);
    thing.reset();
    EXPECT_FALSE(byClass);
    EXPECT_EQ(byInterface, nullptr);
    try {
        byClass->HearSomething();
        FAIL();
    } catch (const std::logic_error& e) {
        EXPECT_NE(std::string(e.what()).find("Listener"), std::string::npos) << e.what();
    }
}

TEST(Map, KeepsTheOrderOfItsKeys) {
    Map<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    map["c"] = 4;
    map.Remove("a");
    map["a"] = 5;
    std::string order;
    for (auto& [key, value] : map) order += key + std::to_string(value);
    EXPECT_EQ(order, "c4b3a5");
    EXPECT_EQ(map.At("b"), 3);
    EXPECT_EQ(map.Find("x"), nullptr);
}

TEST(DateTime, ReadsWhatItWrites) {
    EXPECT_EQ(DateTime().ToText(), "0001-01-01T00:00:00");
    DateTime moment = DateTime(2026, 12, 22, 19, 48, 5) + TimeSpan(1'230'000);
    EXPECT_EQ(moment.ToText(), "2026-12-22T19:48:05.123Z");
    EXPECT_EQ(DateTime::FromText(moment.ToText()), moment);
    EXPECT_EQ(DateTime::FromText("2026-12-22T21:48:05.123+02:00"), moment);
    EXPECT_EQ(DateTime::FromText("2026-12-22"), moment.Date());
    for (auto* bad :
         {"", "today", "2026-13-01", "2026-02-30", "2026-12-22T25:00:00Z", "2026-12-22T10:00:00Q"})
        EXPECT_FALSE(DateTime::FromText(bad)) << bad;
}

}  // namespace
