/*
 * Times the mixer while 16 looping voices play the same noise, first as recorded and then at
 * another pitch with two channels. Mix makes a stage for each variant and disposes it, so no voice
 * of one sounds in the other.
 */
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>What it costs to mix as many voices as the game has.</summary>
internal static class SoundBench
{
    private const int Voices = 16;
    private const double Seconds = 0.01;

    public static void Run()
    {
        Mix("as recorded, one channel", channels: 1, pitch: 1);
        Mix("at another pitch, two channels", channels: 2, pitch: 1.1f);
    }

    private static void Mix(string how, int channels, float pitch)
    {
        using var stage = new Stage(new ManualClock(), new Host(Device.Phone375));
        var random = new Random(1);
        var noise = new short[Mixer.Rate * channels];
        for (var i = 0; i < noise.Length; i++)
            noise[i] = (short)random.Next(short.MinValue, short.MaxValue);
        for (var i = 0; i < Voices; i++)
        {
            var source = new SceneObject("Speaker").Add<SoundSource>();
            source.Clip = new SoundClip("noise", noise, channels);
            (source.Loop, source.Pitch, source.Volume) = (true, pitch, 0.1f);
            source.Play();
        }
        // The cast comes before the factor for the channels, so that the buffer holds whole
        // frames.
        var samples = new float[(int)(Seconds * Mixer.Rate) * Mixer.Channels];
        var time = Measure.Case($"sound: 10 ms of {Voices} voices, {how}", () => stage.Mixer.Render(samples));
        // The 10 ms are 1e7 ns, so a rendering time of 100,000 ns prints as 1.00%.
        Console.WriteLine($"  {time / (Seconds * 1e9):0.00%} of a core");
    }
}
