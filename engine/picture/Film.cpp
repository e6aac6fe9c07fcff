/*
 * Decodes MP4 films from memory with FFmpeg: pictures one at a time onto a texture, sound all at
 * once into samples. A Stream owns the library's objects for one video or audio stream, and its
 * Decode calls Feed whenever the decoder needs more data. Film keeps a Stream for the pictures,
 * while Sound opens its own and drops it when done. Show holds the shown frame and the one after
 * it, to know when the next is due, and rewinds when asked for an earlier time.
 */
#include "engine/picture/Film.h"

#include <cstring>
#include <limits>
#include <span>
#include <tuple>

#include "engine/base/Errors.h"
#include "engine/picture/FilmLibraries.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

using namespace FilmLibraries;

namespace {

constexpr int BufferSize = 32 * 1024;
constexpr int SoundChannels = 2;
constexpr size_t PixelsAtOnce = 16; // the scaler writes whole groups, also past the end of a row
// Counts single values, two for each moment: 57,600,000. At 96,000 a second the limit is reached
// after five minutes.
constexpr size_t LongestSound = size_t{600} * 48'000 * SoundChannels; // ten minutes

template <const auto& release>
struct Releasing {
    template <class T>
    void operator()(T* value) const {
        // The library's release functions take the address of the pointer, and set that pointer to
        // null.
        release(&value);
    }
};
using Frame = std::unique_ptr<AVFrame, Releasing<av_frame_free>>;
using Packet = std::unique_ptr<AVPacket, Releasing<av_packet_free>>;

// A file in memory, for the library to read and seek in.
struct Source {
    Film::File file;
    int64_t at = 0;

    static int Read(void* self, uint8_t* into, int size) {
        auto& source = *static_cast<Source*>(self);
        const int64_t left = std::ssize(*source.file) - source.at;
        // The library expects this code at the end, not a count of 0.
        if (left <= 0) return AVERROR_EOF;
        const int count = static_cast<int>(std::min<int64_t>(size, left));
        std::memcpy(into, source.file->data() + source.at, static_cast<size_t>(count));
        source.at += count;
        return count;
    }

    static int64_t Seek(void* self, int64_t offset, int whence) {
        auto& source = *static_cast<Source*>(self);
        const int64_t size = std::ssize(*source.file);
        // A question for the size, which must not move the position.
        if (whence == AVSEEK_SIZE) return size;
        const int64_t from = whence == SEEK_CUR ? source.at : whence == SEEK_END ? size : 0;
        // Checked before adding, so that the sum can't overflow. In a file of 100 bytes at
        // position 40, offsets from -40 to 60 are accepted.
        if (offset < -from || offset > size - from) return AVERROR(EINVAL);
        return source.at = from + offset;
    }
};

// Called when a container refers to further files. Refusing them limits reading to the bytes in
// memory.
int RefuseOtherFiles(AVFormatContext*, AVIOContext**, const char*, int, AVDictionary**) { return AVERROR(EPERM); }

} // namespace

// The video or the audio stream of a file, decoded frame by frame.
struct Film::Stream {
    // Any failure returns early and leaves isOpen false, so whoever makes a Stream must check it
    // before decoding. The destructor copes with a half-built one.
    Stream(File file, AVMediaType kind) : source{std::move(file)} {
        av_log_set_level(AV_LOG_QUIET);
        auto* buffer = static_cast<uint8_t*>(av_malloc(BufferSize));
        // The library keeps the address of `source`, so a Stream must stay where it was made; that
        // is why copying is deleted.
        input = avio_alloc_context(buffer, BufferSize, 0, &source, &Source::Read, nullptr, &Source::Seek);
        container = avformat_alloc_context();
        // Set before opening, so that the library reads through Source instead of opening a file
        // by name.
        container->pb = input;
        container->io_open = &RefuseOtherFiles;
        if (avformat_open_input(&container, nullptr, av_find_input_format("mp4"), nullptr) < 0) return;
        if (avformat_find_stream_info(container, nullptr) < 0) return;
        const AVCodec* codec = nullptr;
        index = av_find_best_stream(container, kind, -1, -1, &codec, 0);
        if (index < 0 || !codec) return;
        decoder = avcodec_alloc_context3(codec);
        avcodec_parameters_to_context(decoder, container->streams[index]->codecpar);
        // Makes the decoder refuse larger frames, which could turn up later even if the first ones
        // are small.
        decoder->max_pixels = int64_t{Texture::LargestSize} * Texture::LargestSize;
        isOpen = avcodec_open2(decoder, codec, nullptr) >= 0;
    }
    Stream(const Stream&) = delete;
    Stream& operator=(const Stream&) = delete;
    ~Stream() {
        sws_freeContext(scaler);
        avcodec_free_context(&decoder);
        // The container reads through `input`, so it is closed first. Closing doesn't release an
        // input that was supplied from outside.
        avformat_close_input(&container);
        // Taken from `input` and not from the constructor's pointer, because the library may have
        // replaced the buffer.
        av_freep(&input->buffer);
        avio_context_free(&input);
    }

    // Decodes the next frame; false at the end of the stream.
    bool Decode(AVFrame& into) {
        while (true) {
            const int result = avcodec_receive_frame(decoder, &into);
            if (result == 0) return true;
            // EAGAIN means that the decoder needs more packets before it can give a frame. One
            // packet may yield no frame or several, hence the loop.
            if (result != AVERROR(EAGAIN) || !Feed()) return false;
        }
    }

    void Rewind() {
        // Looks for a place to start at or before time 0; the lowest number as the minimum allows
        // any earlier one.
        avformat_seek_file(container, index, std::numeric_limits<int64_t>::min(), 0, 0, 0);
        // Drops frames from the old position and lets a decoder that has reached its end accept
        // packets again. Feed would still refuse without the reset of isDrained.
        avcodec_flush_buffers(decoder);
        isDrained = false;
    }

    double TimeOf(const AVFrame& frame) const {
        // In units of the time base, counted from the stream's start: 3000 with a start of 1000
        // and a base of 1/1000 is 2 seconds. A frame without a time counts as 0.
        const int64_t time = frame.best_effort_timestamp;
        const int64_t start = container->streams[index]->start_time;
        if (time == AV_NOPTS_VALUE) return 0;
        return static_cast<double>(time - (start == AV_NOPTS_VALUE ? 0 : start)) *
               av_q2d(container->streams[index]->time_base);
    }

    Source source;
    AVIOContext* input = nullptr;
    AVFormatContext* container = nullptr;
    AVCodecContext* decoder = nullptr;
    SwsContext* scaler = nullptr;
    int index = -1;
    bool isOpen = false;

    // Only for video: the frame that is shown, and the one after it.
    Frame next{av_frame_alloc()};
    Frame shown{av_frame_alloc()};
    bool hasNext = false;
    // In seconds; below 0 while no frame has been shown since the start or a rewind.
    double shownAt = -1;

private:
    // Gives the decoder the next packet that it accepts, skipping other streams and damaged
    // packets. At the end of the file it sends null once, upon which the decoder hands out the
    // frames it still holds.
    bool Feed() {
        if (isDrained) return false;
        const Packet packet(av_packet_alloc());
        while (av_read_frame(container, packet.get()) >= 0) {
            const bool isTaken =
                packet->stream_index == index && avcodec_send_packet(decoder, packet.get()) >= 0; // fails when damaged
            // Reading fills the same packet again, so its data must be released in each round.
            av_packet_unref(packet.get());
            if (isTaken) return true;
        }
        isDrained = true;
        return avcodec_send_packet(decoder, nullptr) >= 0;
    }

    bool isDrained = false; // the file is at its end
};

// ---- Pictures ----

Film::Film(File file) : pictures_(std::make_unique<Stream>(std::move(file), AVMEDIA_TYPE_VIDEO)) {
    Stream& pictures = *pictures_;
    const auto fits = [](int size) { return size > 0 && size <= Texture::LargestSize; };
    if (!pictures.isOpen || !fits(pictures.decoder->width) || !fits(pictures.decoder->height)) {
        throw FormatError("the movie has no pictures that can be shown");
    }
    // Decoded ahead, so that Show finds its first frame ready.
    pictures.hasNext = pictures.Decode(*pictures.next);
}

Film::~Film() = default;

int Film::width() const { return pictures_->decoder->width; }
int Film::height() const { return pictures_->decoder->height; }

void Film::Show(double seconds, Texture& on) {
    Stream& pictures = *pictures_;
    // Decoding runs only forwards, so an earlier time means starting over from the beginning.
    if (seconds < pictures.shownAt) {
        pictures.Rewind();
        pictures.shownAt = -1;
        pictures.hasNext = pictures.Decode(*pictures.next);
    }
    bool isNew = false;
    // The first frame is taken whatever its time. With frames at 0, 0.04 and 0.08 and a time of
    // 0.05, the loop passes the first two and keeps the third as next; only the last one passed is
    // converted.
    while (pictures.hasNext && (pictures.shownAt < 0 || pictures.TimeOf(*pictures.next) <= seconds)) {
        std::swap(pictures.shown, pictures.next);
        // Never below 0, since a negative value means that nothing is shown yet.
        pictures.shownAt = std::max(0.0, pictures.TimeOf(*pictures.shown));
        pictures.hasNext = pictures.Decode(*pictures.next);
        isNew = true;
    }
    if (!isNew) return;

    const AVFrame& from = *pictures.shown;
    // Reuses the scaler while sizes and format stay the same, and replaces it otherwise. It also
    // fits the film to the texture's size.
    pictures.scaler =
        sws_getCachedContext(pictures.scaler, from.width, from.height, static_cast<AVPixelFormat>(from.format),
                             on.width(), on.height(), AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr);
    if (!pictures.scaler) return;
    const auto width = static_cast<size_t>(on.width());
    const auto height = static_cast<size_t>(on.height());
    // Rounded up to whole groups: a width of 100 reserves 112.
    const size_t room = (width + PixelsAtOnce - 1) / PixelsAtOnce * PixelsAtOnce; // pixels reserved for a row
    std::vector<ByteColor> pixels(room * height);
    // Films begin with the top row, textures with the bottom row, so the rows are written backwards. Both arrays have
    // four entries because the library reads one for each of up to four planes.
    uint8_t* const rows[4] = {reinterpret_cast<uint8_t*>(&pixels[room * (height - 1)])};
    const int steps[4] = {-static_cast<int>(room * sizeof(ByteColor))};
    sws_scale(pictures.scaler, from.data, from.linesize, 0, from.height, rows, steps);
    if (room != width) {
        // Closes the gaps between rows: with a width of 100 and room for 112, row 1 moves from 112
        // to 100. Rows move towards the front, so going upwards overwrites nothing that is still
        // needed.
        for (size_t y = 1; y < height; ++y) std::copy_n(&pixels[y * room], width, &pixels[y * width]);
        pixels.resize(width * height);
    }
    on.SetPixels(pixels);
}

// ---- Sound ----

Samples Film::Sound(const File& file) {
    Samples samples;
    samples.channels = SoundChannels;
    Stream sound(file, AVMEDIA_TYPE_AUDIO);
    // A film without usable sound gives samples without values, not an error.
    if (!sound.isOpen || sound.decoder->sample_rate <= 0) return samples;
    samples.rate = sound.decoder->sample_rate;

    SwrContext* mixer = nullptr;
    AVChannelLayout stereo = AV_CHANNEL_LAYOUT_STEREO;
    const Frame piece(av_frame_alloc());
    std::tuple<int, int, int> mixed; // channels, format and rate of the last piece: they may change on the way
    // The limit is checked between pieces, so the last piece may go past it.
    while (samples.values.size() < LongestSound && sound.Decode(*piece)) {
        const std::tuple form(piece->ch_layout.nb_channels, piece->format, piece->sample_rate);
        // Starts as zeros, so the first piece already differs and sets up the mixer.
        if (std::exchange(mixed, form) != form) {
            // The output keeps the rate from the start, so a later change of the film's rate
            // doesn't alter the pitch.
            swr_alloc_set_opts2(&mixer, &stereo, AV_SAMPLE_FMT_S16, samples.rate, &piece->ch_layout,
                                static_cast<AVSampleFormat>(piece->format), piece->sample_rate, 0, nullptr);
            if (!mixer || swr_init(mixer) < 0) break;
        }
        const size_t before = samples.values.size();
        // An upper limit, as the mixer may hold samples back. The list grows by this much and is
        // then cut to what was written: with 2000 values, room for 1100 and a count of 1024, it
        // goes to 4200 and back to 4048.
        const int room = swr_get_out_samples(mixer, piece->nb_samples);
        if (room <= 0) continue;
        samples.values.resize(before + static_cast<size_t>(room) * SoundChannels);
        auto* into = reinterpret_cast<uint8_t*>(&samples.values[before]);
        auto** from = const_cast<const uint8_t**>(piece->extended_data);
        // An error is negative and counts as 0, which drops this piece and goes on with the next.
        const int count = std::max(0, swr_convert(mixer, &into, room, from, piece->nb_samples));
        samples.values.resize(before + static_cast<size_t>(count) * SoundChannels);
    }
    swr_free(&mixer);
    return samples;
}

} // namespace Engine
