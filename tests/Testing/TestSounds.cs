using Lightbox;

namespace Lexaloo.Tests;

public static class TestSounds
{
    /// <summary>A recording of silence.</summary>
    public static SoundClip Clip(string name, float seconds) =>
        new(name, new short[(int)(seconds * Mixer.Rate)], channels: 1);
}
