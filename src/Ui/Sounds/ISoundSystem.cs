using Lightbox;

namespace Lexaloo.Ui;

public interface ISoundSystem
{
    /// <summary>Plays a sound event, or stops it.</summary>
    /// <param name="delay">Seconds of the game's own time.</param>
    /// <param name="fadeTime">Seconds of fading in, or out.</param>
    /// <param name="freqMultiplier">1 leaves the pitch as it is.</param>
    void OnAudioEvent(
        string soundEventId,
        bool stopAudio = false,
        float delay = 0,
        SceneObject? position = null,
        float fadeTime = 0,
        float freqMultiplier = 1
    );

    /// <summary>Has it at hand, so that its first time takes no longer than others.</summary>
    void Preload(string soundEventId);
}
