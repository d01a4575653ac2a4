using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

/// <summary>The sounds that a test needs; each recording lasts a second.</summary>
internal sealed class SoundRows : ISoundDatabase, ISoundAssetLoader
{
    public Dictionary<string, ISoundData> Rows { get; } = [];
    public SoundConfig Config { get; } = new();

    /// <summary>What begins when its recording has come. Without a list they are there at once.</summary>
    public List<Action>? Loading { get; set; }

    public void Add(string id, SoundGroupType group, Action<ProtoSound>? setUp = null)
    {
        var sound = new ProtoSound
        {
            Id = id,
            SoundFiles = [id],
            Group = group,
            VolumeMin = 1,
        };
        setUp?.Invoke(sound);
        Rows.Add(id, sound);
    }

    public ISoundData? Get(string id) => Rows.GetValueOrDefault(id);

    public MixerDesk? LoadAudioMixer() => Content.Load<MixerDesk>("GameAudioMixer").WaitInPlace();

    public SoundClip? LoadAudioClip(string filename) =>
        filename == "nowhere" ? null : TestSounds.Clip(filename, seconds: 1);

    public void WhenLoaded(string filename, Action action)
    {
        if (Loading is { } loading)
            loading.Add(action);
        else
            action();
    }
}
