#include "sample/standins/tones.h"

#include <cmath>
#include <numbers>
#include <vector>

#include "sample/standins/cast.h"

namespace sample {

namespace {

constexpr int rate = 11025;  // enough for bells, and a tune is made while its window opens
using Samples = std::vector<float>;

float pitch(int step) { return 220 * std::exp2(float(step) / 12); }  // half tones above a

// A soft bell: it begins at once and fades.
void ring(Samples& into, float start, float length, float frequency, float loud) {
    const std::size_t first = std::size_t(start * rate), count = std::size_t(length * rate);
    if (into.size() < first + count) into.resize(first + count);
    // The wave is turned and faded step by step, which is quicker than a sine for each sample.
    const double step = 2 * std::numbers::pi * frequency / rate, stepSin = std::sin(step), stepCos = std::cos(step);
    const double fading = std::exp(-4.0 / rate / length);
    double sine = 0, cosine = 1, level = loud;
    float* const samples = into.data() + first;
    for (std::size_t i = 0; i < count; ++i) {
        const float t = float(i) / rate, rise = t * 200, fall = (length - t) * 40;
        const double overtones = 0.3 * 2 * cosine + 0.1 * (3 - 4 * sine * sine);  // of twice and thrice the pitch
        samples[i] += (rise < 1 ? rise : 1) * (fall < 1 ? fall : 1) * float(level * sine * (1 + overtones));
        const double next = sine * stepCos + cosine * stepSin;
        cosine = cosine * stepCos - sine * stepSin;
        sine = next;
        level *= fading;
    }
}

void thump(Samples& into, std::uint32_t seed, float length, float loud) {
    into.resize(std::max(into.size(), std::size_t(length * rate)));
    float low = 0;
    for (std::size_t i = 0; i < into.size(); ++i) {
        seed = seed * 1664525u + 1013904223u;
        low += (float(seed >> 8) / float(1 << 23) - 1 - low) * 0.44f;
        into[i] += loud * low * std::exp(-12 * float(i) / float(into.size()));
    }
}

// Sixteen bars over four chords; the same name always gives the same tune.
Samples tune(const std::string& name) {
    const bool fight =
        name.find("battle") != name.npos || name.find("arena") != name.npos || name.find("dilao") != name.npos;
    const int major[] = {0, 2, 4, 7, 9}, minor[] = {0, 3, 5, 7, 10};
    const int chords[2][4] = {{0, -3, 5, 7}, {0, -4, 3, -2}};
    const float beat = fight ? 0.24f : 0.36f;
    const int key = int(hashOf(name, 1) % 5) - 2;
    Samples all;
    all.reserve(std::size_t(70 * beat * rate));
    int note = 2;
    for (int step = 0; step < 64; ++step) {
        const int chord = key + chords[fight][step / 4 % 4];
        const std::uint32_t chance = hashOf(name, 100 + std::uint32_t(step % 32));
        if (step % 4 == 0) ring(all, float(step) * beat, beat * 4, pitch(chord - 12), 0.2f);
        if (step % 2 == 0)
            ring(all, float(step) * beat, beat * 2, pitch(chord + (fight ? 3 : 4) + (step % 4 ? 3 : 0)), 0.07f);
        note = std::clamp(note + int(chance % 5) - 2, 0, 8);
        if (chance % 7 > 1)
            ring(all, float(step) * beat, beat * (chance % 3 ? 1.8f : 3),
                 pitch(12 + key + (fight ? minor[note % 5] : major[note % 5]) + 12 * (note / 5)), 0.13f);
    }
    all.resize(std::size_t(64 * beat * rate));  // so that it loops in time
    return all;
}

Samples effect(const std::string& name) {
    const auto begins = [&name](const char* part) { return name.starts_with(part); };
    const std::uint32_t hash = hashOf(name);
    const int key = 12 + int(hash % 8);
    Samples all;
    if (begins("click") || begins("page") || begins("ui_toggle")) {
        ring(all, 0, 0.09f, pitch(key + 12), 0.25f);
    } else if (begins("hit") || begins("die") || begins("eff_explosion")) {
        thump(all, hash, 0.25f, 0.8f);
        ring(all, 0, 0.2f, pitch(key - 24), 0.3f);
    } else if (begins("piano")) {
        const int scale[] = {0, 2, 4, 5, 7, 9, 11};
        ring(all, 0, 1.2f, pitch(15 + scale[(name.back() - '1') % 7 & 7]), 0.35f);
    } else if (begins("yuyin") || begins("startstory")) {  // a voice: it murmurs
        for (int i = 0; i < 8; ++i)
            ring(all, 0.11f * float(i), 0.16f, pitch(int(hashOf(name, std::uint32_t(i)) % 7)), 0.16f);
    } else {
        const bool sad = name.find("fail") != name.npos;
        for (int i = 0; i < 3; ++i) ring(all, 0.09f * float(i), 0.5f, pitch(key + (sad ? -3 : 4) * i), 0.2f);
    }
    return all;
}

void append(std::string& to, std::uint32_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) to += char(value >> (8 * i) & 255);
}

}  // namespace

std::string makeTone(const std::string& name) {
    const Samples samples = name.starts_with("bgm") ? tune(name) : effect(name);
    const std::uint32_t size = std::uint32_t(samples.size()) * 2;
    std::string file = "RIFF";
    file.reserve(44 + size);
    append(file, 36 + size, 4);
    file += "WAVEfmt ";
    append(file, 16, 4);
    append(file, 1, 2);  // plain samples
    append(file, 1, 2);  // one channel
    append(file, rate, 4);
    append(file, rate * 2, 4);
    append(file, 2, 2);
    append(file, 16, 2);
    file += "data";
    append(file, size, 4);
    for (const float one : samples) append(file, std::uint32_t(std::int32_t(std::clamp(one, -1.f, 1.f) * 32000)), 2);
    return file;
}

}  // namespace sample
