using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>Plays what mixers render. On a machine that can't, all goes on silently, and the log says so once.</summary>
internal sealed unsafe class SoundCard : IDisposable
{
    private readonly Dictionary<Mixer, Output> _outputs = [];
    private bool _isMissing;

    /// <summary>From now on until it is stopped.</summary>
    public void Play(Mixer mixer)
    {
        if (_isMissing || _outputs.ContainsKey(mixer))
            return;
        var form = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = Mixer.Channels,
            freq = Mixer.Rate,
        };
        AlsaLog.Silence();
        var handle = GCHandle.Alloc(mixer);
        var stream = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Pull, (nint)handle)
            : null;
        if (stream is null)
        {
            _isMissing = true;
            handle.Free();
            HostLog.Warning($"There is no sound: {SDL_GetError()}");
            return;
        }
        _outputs.Add(mixer, new(stream, handle));
        mixer.IsHeard = true;
        SDL_ResumeAudioStreamDevice(stream);
    }

    public void Stop(Mixer mixer)
    {
        if (!_outputs.Remove(mixer, out var output))
            return;
        SDL_DestroyAudioStream(output.Stream);
        output.Mixer.Free();
        mixer.IsHeard = false;
    }

    public void Dispose()
    {
        foreach (var mixer in _outputs.Keys.ToArray())
            Stop(mixer);
    }

    // Called on a thread of the sound card's own.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Pull(nint mixer, SDL_AudioStream* stream, int missingBytes, int wantedBytes)
    {
        var source = (Mixer)((GCHandle)mixer).Target!;
        Span<float> buffer = stackalloc float[1024];
        for (var missing = missingBytes / sizeof(float); missing > 0; )
        {
            var samples = buffer[..Math.Min(missing, buffer.Length)];
            source.Render(samples);
            fixed (float* data = samples)
                SDL_PutAudioStreamData(stream, (nint)data, samples.Length * sizeof(float));
            missing -= samples.Length;
        }
    }

    private readonly struct Output(SDL_AudioStream* stream, GCHandle mixer)
    {
        public SDL_AudioStream* Stream => stream;
        public GCHandle Mixer => mixer;
    }
}
