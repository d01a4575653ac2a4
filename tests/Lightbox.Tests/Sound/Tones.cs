/*
 * Makes mono clips from a formula over time and pulls samples from a mixer, so that tests can work
 * out what they should hear.
 */
using Lightbox;

namespace Lexaloo.Tests.Sounds;

internal static class Tones
{
    /// <summary>As loud all the time, from 0 to 1.</summary>
    public static SoundClip Flat(float level, float seconds) => Make(seconds, _ => level);

    public static SoundClip Sine(float frequency, float seconds) =>
        Make(seconds, time => MathF.Sin(MathF.Tau * frequency * time));

    /// <summary>What both channels play next, if they play the same.</summary>
    public static float[] Render(this Mixer mixer, float seconds)
    {
        // 0.02 s at 48000 a second are 960 samples per channel, 1920 in the buffer.
        var samples = new float[(int)(seconds * Mixer.Rate) * Mixer.Channels];
        mixer.Render(samples);
        var left = samples.Where((_, i) => i % 2 == 0).ToArray();
        // Left and right alternate, and returning one is enough only if both are equal.
        Assert.Equal(left, samples.Where((_, i) => i % 2 == 1));
        return left;
    }

    /// <summary>
    /// The wave has to stay within -1 and 1 to fit 16 bits.
    /// </summary>
    private static SoundClip Make(float seconds, Func<float, float> wave) =>
        new(
            "tone",
            [
                .. Enumerable
                    .Range(0, (int)(seconds * Mixer.Rate))
                    .Select(i => (short)(wave((float)i / Mixer.Rate) * 32767)),
            ],
            channels: 1
        );
}
