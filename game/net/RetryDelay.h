// How long a screen waits before it repeats a call that has failed.
#pragma once

namespace ZubClient {

inline constexpr float RetryDelay = 2; // seconds

} // namespace ZubClient
