using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Has all recordings loaded before they are needed, and keeps them.</summary>
public sealed class SoundAssetLoader : ISoundAssetLoader
{
    private const string MixerAddress = "GameAudioMixer";

    private readonly Dictionary<string, Handle<SoundClip>> _clips = [];
    private Handle<MixerDesk>? _mixer;

    /// <summary>Ends when everything has been loaded, or can't be.</summary>
    public async Task PreLoadAudioGroup()
    {
        _mixer ??= Content.Load<MixerDesk>(MixerAddress);
        foreach (var address in Content.List<SoundClip>())
            PreloadAudioClip(address);
        foreach (var clip in _clips.Values.ToArray())
            await WhenDone(clip);
        await WhenDone(_mixer.Value);
    }

    public void PreloadAudioClip(string filename)
    {
        if (!_clips.TryGetValue(filename, out var clip) || clip.Status == LoadStatus.Failed)
            _clips[filename] = Content.Load<SoundClip>(filename);
    }

    public MixerDesk? LoadAudioMixer() => _mixer?.Result;

    public SoundClip? LoadAudioClip(string filename)
    {
        PreloadAudioClip(filename);
        return _clips[filename].Result;
    }

    // One that fails has been logged, and the others are heard all the same.
    private static Task WhenDone<T>(Handle<T> load)
        where T : class
    {
        var done = new TaskCompletionSource();
        load.WhenDone(_ => done.SetResult());
        return done.Task;
    }
}
