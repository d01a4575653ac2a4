using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Loads each recording when it is first wanted, and keeps it.</summary>
public sealed class SoundAssetLoader : ISoundAssetLoader
{
    private const string MixerAddress = "GameAudioMixer";

    private readonly Dictionary<string, Handle<SoundClip>> _clips = [];
    private Handle<MixerDesk>? _mixer;

    /// <summary>Ends when the mixer has been loaded, or can't be.</summary>
    public Task PreLoadAudioGroup()
    {
        _mixer ??= Content.Load<MixerDesk>(MixerAddress);
        // A mixer that failed has been logged, and the game goes on.
        var done = new TaskCompletionSource();
        _mixer.Value.WhenDone(_ => done.SetResult());
        return done.Task;
    }

    public MixerDesk? LoadAudioMixer() => _mixer?.Result;

    public SoundClip? LoadAudioClip(string filename) => Load(filename).Result;

    public void WhenLoaded(string filename, Action action) => Load(filename).WhenDone(_ => action());

    private Handle<SoundClip> Load(string filename)
    {
        if (!_clips.TryGetValue(filename, out var clip) || clip.Status == LoadStatus.Failed)
            _clips[filename] = clip = Content.Load<SoundClip>(filename);
        return clip;
    }
}
