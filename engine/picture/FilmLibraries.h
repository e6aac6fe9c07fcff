// The functions of the libraries that read films, for Film.cpp alone.
#pragma once

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace Engine::FilmLibraries {

// The libraries are loaded with the first film. They need a hundred others: if they were linked to the program, loading
// them would take half of the time in which it starts.
void* Find(const char* function);

// Stands in for one library function. `function` serves only for its type, which the call below
// needs; the address that is really called comes from Find. As the function is part of the type,
// each one gets a class of its own, and with it a separate place to remember its address.
template <auto function>
class Loaded {
public:
    // Keeps the pointer without copying the text, so the name must live as long as the object. The
    // string literals below do.
    explicit constexpr Loaded(const char* name) : name_(name) {}

    // The argument types are deduced from the call and converted only at the inner one. A null
    // pointer must thus be written as nullptr: a plain 0 would arrive as an int, which doesn't
    // convert to a pointer.
    template <class... Arguments>
    auto operator()(Arguments... arguments) const {
        // Looked up at the first call, then kept. If Find throws, nothing is kept and the next
        // call tries again. Calls with other argument types have a `found` of their own, so one
        // function may be looked up more than once.
        static const auto found = reinterpret_cast<decltype(function)>(Find(name_));
        return found(arguments...);
    }

private:
    const char* name_;
};

// These have the functions' own names, so that they are called as if the libraries were linked.
inline constexpr Loaded<&::av_find_best_stream> av_find_best_stream("av_find_best_stream");
// Both names in a line must agree. The compiler checks the first against the headers, but the
// string is looked up only while running, and another function's name there would be called with
// the wrong parameters.
inline constexpr Loaded<&::av_find_input_format> av_find_input_format("av_find_input_format");
inline constexpr Loaded<&::av_frame_alloc> av_frame_alloc("av_frame_alloc");
inline constexpr Loaded<&::av_frame_free> av_frame_free("av_frame_free");
// Takes the address of the pointer, not the pointer itself. Its parameter is a void*, so the
// compiler accepts either.
inline constexpr Loaded<&::av_freep> av_freep("av_freep");
inline constexpr Loaded<&::av_log_set_level> av_log_set_level("av_log_set_level");
inline constexpr Loaded<&::av_malloc> av_malloc("av_malloc");
inline constexpr Loaded<&::av_packet_alloc> av_packet_alloc("av_packet_alloc");
inline constexpr Loaded<&::av_packet_free> av_packet_free("av_packet_free");
inline constexpr Loaded<&::av_packet_unref> av_packet_unref("av_packet_unref");
inline constexpr Loaded<&::av_read_frame> av_read_frame("av_read_frame");
inline constexpr Loaded<&::avcodec_alloc_context3> avcodec_alloc_context3("avcodec_alloc_context3");
inline constexpr Loaded<&::avcodec_flush_buffers> avcodec_flush_buffers("avcodec_flush_buffers");
inline constexpr Loaded<&::avcodec_free_context> avcodec_free_context("avcodec_free_context");
inline constexpr Loaded<&::avcodec_open2> avcodec_open2("avcodec_open2");
inline constexpr Loaded<&::avcodec_parameters_to_context> avcodec_parameters_to_context(
    "avcodec_parameters_to_context");
inline constexpr Loaded<&::avcodec_receive_frame> avcodec_receive_frame("avcodec_receive_frame");
inline constexpr Loaded<&::avcodec_send_packet> avcodec_send_packet("avcodec_send_packet");
inline constexpr Loaded<&::avformat_alloc_context> avformat_alloc_context("avformat_alloc_context");
inline constexpr Loaded<&::avformat_close_input> avformat_close_input("avformat_close_input");
inline constexpr Loaded<&::avformat_find_stream_info> avformat_find_stream_info("avformat_find_stream_info");
inline constexpr Loaded<&::avformat_open_input> avformat_open_input("avformat_open_input");
inline constexpr Loaded<&::avformat_seek_file> avformat_seek_file("avformat_seek_file");
inline constexpr Loaded<&::avio_alloc_context> avio_alloc_context("avio_alloc_context");
inline constexpr Loaded<&::avio_context_free> avio_context_free("avio_context_free");
inline constexpr Loaded<&::swr_alloc_set_opts2> swr_alloc_set_opts2("swr_alloc_set_opts2");
inline constexpr Loaded<&::swr_convert> swr_convert("swr_convert");
inline constexpr Loaded<&::swr_free> swr_free("swr_free");
inline constexpr Loaded<&::swr_get_out_samples> swr_get_out_samples("swr_get_out_samples");
inline constexpr Loaded<&::swr_init> swr_init("swr_init");
inline constexpr Loaded<&::sws_freeContext> sws_freeContext("sws_freeContext");
// May free the context it is given and return another, so the result must replace the old pointer.
inline constexpr Loaded<&::sws_getCachedContext> sws_getCachedContext("sws_getCachedContext");
inline constexpr Loaded<&::sws_scale> sws_scale("sws_scale");

} // namespace Engine::FilmLibraries
