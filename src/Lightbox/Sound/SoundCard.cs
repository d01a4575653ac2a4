using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>
/// Plays what mixers render. While the machine can't, all goes on silently, and the log says so once: the sound may come
/// later, or come back.
/// </summary>
internal sealed unsafe class SoundCard(IClockSource clock) : IDisposable
{
    public const int MillisecondsBetweenTries = 3000;

    private readonly Dictionary<Mixer, Output> _outputs = [];
    private double _nextTry;
    private bool _isOpen;
    private bool _hasComplained;

    public bool IsMissing { get; private set; }

    /// <summary>From now on until it is stopped, as soon as there is a card.</summary>
    public void Play(Mixer mixer)
    {
        if (_outputs.ContainsKey(mixer) || IsMissing && clock.Seconds < _nextTry)
            return;
        var form = new SDL_AudioSpec
        {
            format = SDL_AUDIO_F32,
            channels = Mixer.Channels,
            freq = Mixer.Rate,
        };
        AlsaLog.Silence();
        var handle = GCHandle.Alloc(mixer);
        _isOpen = _isOpen || SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        var stream = _isOpen
            ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Pull, (nint)handle)
            : null;
        IsMissing = stream is null;
        if (IsMissing)
        {
            handle.Free();
            if (!_hasComplained)
                HostLog.Write(LogKind.Warning, $"There is no sound: {SDL_GetError()}", stackTrace: "");
            _hasComplained = true;
            Close();
            _nextTry = clock.Seconds + MillisecondsBetweenTries / 1000.0;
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

    /// <summary>A device is gone, and maybe the server that knew of all others: whoever plays next looks anew.</summary>
    public void Reopen()
    {
        Dispose();
        Close();
    }

    public void Dispose()
    {
        foreach (var mixer in _outputs.Keys.ToArray())
            Stop(mixer);
    }

    // Only a new beginning finds a server that wasn't there.
    private void Close()
    {
        if (_isOpen)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _isOpen = false;
    }

    // Called on a thread of the sound card's own.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Pull(nint mixer, SDL_AudioStream* stream, int missingBytes, int wantedBytes)
    {
        var source = (Mixer)((GCHandle)mixer).Target!;
        source.BeginPull(missingBytes / sizeof(float));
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
