using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Lightbox;

/// <summary>
/// Plays what mixers render. While the machine can't, all goes on silently, and the log says so once: the sound may come
/// later, or come back. An open device wakes the processor hundreds of times a second, so it is closed while nothing
/// sounds.
/// </summary>
internal sealed unsafe class SoundCard(IClockSource clock) : IDisposable
{
    private const double SecondsBetweenTries = 3;
    private const double SecondsToClose = 0.02;

    // To open it takes some milliseconds, which nobody should feel at each touch of a tile.
    private const double SilenceBeforeRest = 30;

    private readonly Dictionary<Mixer, Output> _outputs = [];
    private Task _closing = Task.CompletedTask;
    private double _nextTry;
    private bool _isOpen;
    private bool _isMissing;
    private bool _hasComplained;

    /// <summary>Seconds after which it wants to be asked again, though no frame is due.</summary>
    public double Rest =>
        _isMissing ? SecondsBetweenTries
        : !_closing.IsCompleted ? SecondsToClose
        : _outputs.Count > 0 ? SilenceBeforeRest
        : double.PositiveInfinity;

    /// <summary>To be called after each frame: as soon as there is a card, what sounds is heard.</summary>
    public void Play(Mixer mixer)
    {
        var isSilent = mixer.Silence >= SilenceBeforeRest;
        if (_outputs.ContainsKey(mixer))
        {
            if (isSilent && _closing.IsCompleted)
                _closing = Close(mixer);
            return;
        }
        if (isSilent || !_closing.IsCompleted || _isMissing && clock.Seconds < _nextTry)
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
        _isMissing = stream is null;
        if (_isMissing)
        {
            mixer.IsHeard = false;
            handle.Free();
            if (!_hasComplained)
                HostLog.Write(LogKind.Warning, $"There is no sound: {SDL_GetError()}", stackTrace: "");
            _hasComplained = true;
            Close();
            _nextTry = clock.Seconds + SecondsBetweenTries;
            return;
        }
        _outputs.Add(mixer, new(stream, handle));
        mixer.IsHeard = true;
        SDL_ResumeAudioStreamDevice(stream);
    }

    public void Stop(Mixer mixer)
    {
        Close(mixer).GetAwaiter().GetResult();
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
        _closing.GetAwaiter().GetResult();
        foreach (var mixer in _outputs.Keys.ToArray())
            Stop(mixer);
    }

    // The card plays first what it has, which may take seconds.
    private Task Close(Mixer mixer) =>
        _outputs.Remove(mixer, out var output)
            ? Task.Run(() =>
            {
                SDL_DestroyAudioStream(output.Stream);
                output.Mixer.Free();
            })
            : Task.CompletedTask;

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
