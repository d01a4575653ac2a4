using System.Runtime.InteropServices;
using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>Reads Ogg and WAV files.</summary>
internal static unsafe class SoundFile
{
    public static SoundClip Read(string name, Stream file)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes.AsSpan().StartsWith("OggS"u8) ? ReadOgg(name, bytes) : ReadWav(name, bytes);
    }

    private static SoundClip ReadOgg(string name, byte[] bytes)
    {
        using var ogg = new VorbisReader(new MemoryStream(bytes));
        var samples = new float[ogg.TotalSamples * ogg.Channels];
        var count = 0;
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

    private static SoundClip ReadWav(string name, byte[] bytes)
    {
        SDL_AudioSpec form;
        byte* data;
        uint length;
        fixed (byte* start = bytes)
        {
            var file = SDL_IOFromConstMem((nint)start, (nuint)bytes.Length);
            if (!SDL_LoadWAV_IO(file, closeio: true, &form, &data, &length))
                throw new InvalidDataException(SDL_GetError());
        }
        try
        {
            return Convert(name, form, data, (int)length);
        }
        finally
        {
            SDL_free(data);
        }
    }

    // Brought to the mixer's rate here, where there is time to do it well.
    private static SoundClip Convert(string name, SDL_AudioSpec from, byte* data, int length)
    {
        var channels = Math.Min(from.channels, Mixer.Channels);
        var to = new SDL_AudioSpec
        {
            format = SDL_AUDIO_S16,
            channels = channels,
            freq = Mixer.Rate,
        };
        byte* converted;
        int size;
        if (!SDL_ConvertAudioSamples(&from, data, length, &to, &converted, &size))
            throw new InvalidDataException(SDL_GetError());
        var samples = MemoryMarshal.Cast<byte, short>(new Span<byte>(converted, size)).ToArray();
        SDL_free(converted);
        return samples.Length > 0
            ? new SoundClip(name, samples, channels)
            : throw new InvalidDataException("there is no sound in the file");
    }
}
