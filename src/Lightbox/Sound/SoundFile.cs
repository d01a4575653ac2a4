/*
 * Turns the bytes of an Ogg or WAV file into a SoundClip of 16-bit samples at the mixer's rate.
 * Read loads the whole file into native memory and picks ReadOgg or ReadWav. Both decode into a
 * buffer that lives only for the call and pass it through Convert to ClipOf, which copies it into
 * the clip's own array.
 */
using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>Reads Ogg and WAV files.</summary>
public static unsafe class SoundFile
{
    public static SoundClip Read(string name, Stream file)
    {
        // Files of this size would stay in the collector's memory for long.
        var length = (int)file.Length;
        var start = (byte*)NativeMemory.Alloc((nuint)length);
        try
        {
            var bytes = new Span<byte>(start, length);
            file.ReadExactly(bytes);
            // The first four bytes decide, not the name; what isn't Ogg is tried as WAV, which
            // throws if SDL can't read it.
            return bytes.StartsWith("OggS"u8) ? ReadOgg(name, start, length) : ReadWav(name, start, length);
        }
        finally
        {
            NativeMemory.Free(start);
        }
    }

    private static SoundClip ReadOgg(string name, byte* bytes, int size)
    {
        using var ogg = new VorbisReader(new UnmanagedMemoryStream(bytes, size));
        // TotalSamples counts for one channel, so two channels need twice the room.
        var samples = new float[ogg.TotalSamples * ogg.Channels];
        var count = 0;
        // A read may give less than was asked for, so it goes on until nothing comes. Only the
        // count that came is converted, not the whole array.
        while (ogg.ReadSamples(samples, count, samples.Length - count) is > 0 and var read)
            count += read;
        var form = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = ogg.Channels,
            freq = ogg.SampleRate,
        };
        fixed (float* data = samples)
            return Convert(name, form, (byte*)data, count * sizeof(float));
    }

    private static SoundClip ReadWav(string name, byte* bytes, int size)
    {
        SDL_AudioSpec form;
        byte* data;
        uint length;
        if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)bytes, (nuint)size), closeio: true, &form, &data, &length))
            throw new InvalidDataException(SDL_GetError());
        try
        {
            return Convert(name, form, data, (int)length);
        }
        finally
        {
            SDL_free(data);
        }
    }

    // Brought to the mixer's form here, where there is time to do it well.
    private static SoundClip Convert(string name, SDL_AudioSpec from, byte* data, int length)
    {
        // One channel stays one, and Voice plays it on both sides; more than the mixer has are
        // mixed down.
        var channels = Math.Min(from.channels, Mixer.Channels);
        var to = new SDL_AudioSpec
        {
            format = SDL_AUDIO_S16,
            channels = channels,
            freq = Mixer.Rate,
        };
        if (from.format == to.format && from.channels == to.channels && from.freq == to.freq)
            return ClipOf(name, data, length, channels);
        byte* converted;
        int size;
        if (!SDL_ConvertAudioSamples(&from, data, length, &to, &converted, &size))
            throw new InvalidDataException(SDL_GetError());
        try
        {
            return ClipOf(name, converted, size, channels);
        }
        finally
        {
            SDL_free(converted);
        }
    }

    private static SoundClip ClipOf(string name, byte* data, int size, int channels)
    {
        // The callers free or unpin the data afterwards, so the clip needs its own copy. The size
        // is in bytes: 8 bytes make 4 samples, or 2 for each of two channels.
        var samples = new Span<short>(data, size / sizeof(short)).ToArray();
        return samples.Length > 0
            ? new SoundClip(name, samples, channels)
            : throw new InvalidDataException("there is no sound in the file");
    }
}
