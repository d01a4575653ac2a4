using Lightbox;

namespace Lexaloo.Ui;

public interface ISoundAssetLoader
{
    MixerDesk? LoadAudioMixer();

    /// <summary>None while it isn't loaded; the next who asks may have it.</summary>
    SoundClip? LoadAudioClip(string filename);

    /// <summary>At once for one that has been loaded; also when it can't be.</summary>
    void WhenLoaded(string filename, Action action);
}
