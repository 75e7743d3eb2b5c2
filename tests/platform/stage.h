// A scene with one layer, a pointer and flights, for tests of the platform. A test fails when the log holds a
// mistake that it did not announce.
#pragma once

#include <gtest/gtest.h>

#include <cstdio>
#include <string>
#include <vector>

#include "platform/flights.h"
#include "platform/log.h"
#include "platform/pointer.h"
#include "platform/scene.h"
#include "platform/strings.h"

namespace wendlecott {

class Stage : public testing::Test {
 protected:
  using Trace = std::vector<std::string>;

  void TearDown() override {
    EXPECT_EQ(log.Mistakes().size(), mistakes) << testing::PrintToString(log.Mistakes());
  }

  // Begins a new case of a table, with an empty field and the time at 0.
  void Restart() {
    scene.Clear();
    scene.Advance(1);  // the next click is no double click
    pointer.Reset();
    flights.Reset();
    pointer.MoveTo({0, 0});
    field = scene.AddLayer("field", 0);
    trace.clear();
    start = scene.Now();
  }

  // A square picture of 20 by 20.
  Object Box(std::string_view name, Vec at = {100, 100}) { return Box(field, name, at); }
  Object Box(Object parent, std::string_view name, Vec at) {
    return parent.Add({.name = std::string(name), .kind = Kind::Picture, .at = at, .size = {20, 20}});
  }

  void Write(std::string_view what) {
    char time[32];
    std::snprintf(time, sizeof time, "%g ", scene.Now() - start);
    trace.push_back(time + std::string(what));
  }
  // Writes into the trace when it is called, with the time.
  Callback Note(std::string what) {
    return [this, what = std::move(what)] { Write(what); };
  }

  Log log;
  Strings strings{log};
  Scene scene{log, strings};
  Pointer pointer{scene};
  Flights flights{scene};
  Object field = scene.AddLayer("field", 0);
  Trace trace;
  double start = 0;
  std::size_t mistakes = 0;
};

inline void ExpectNear(Vec a, Vec b, std::string_view what = "") {
  EXPECT_NEAR(a.x, b.x, 1e-6) << what;
  EXPECT_NEAR(a.y, b.y, 1e-6) << what;
}

}  // namespace wendlecott
