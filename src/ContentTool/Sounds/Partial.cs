namespace Lexaloo.ContentTool;

/// <summary>One of the tones and noises that sound together when an instrument is struck.</summary>
/// <param name="Ratio">Of its frequency to that of the note.</param>
/// <param name="Width">Of a band of noise, in octaves; a tone has none.</param>
/// <param name="Rise">Seconds until it is at its loudest.</param>
/// <param name="Fade">Seconds from there until it can't be heard any more.</param>
internal sealed record Partial(double Ratio, double? Width, double Loud, double Rise, double Fade)
{
    /// <summary>Falls to a thousandth, as a power of e.</summary>
    public const double Silence = 6.9;

    private const double HighestTone = 0.45 * WavFile.Rate;

    public double Seconds => Rise + Fade;

    public static Partial Read(RecipeLine line)
    {
        var partial = new Partial(
            line.ReadValue(0.1, 50),
            line.Subject switch
            {
                "tone" => null,
                "noise" => line.Take("width", 1, 0.05, 6),
                _ => throw line.Mistake($"{line.Subject} is neither a tone nor a noise"),
            },
            line.Take("loud", 1, 0.001, 10),
            line.Take("rise", 0.001, 0.0001, 2),
            line.Take("fade", 0.5, 0.001, 10)
        );
        line.End();
        return partial;
    }

    public void AddTo(Span<double> samples, Pitch pitch, double loud, Random random)
    {
        // What is too high for the file would come back as another tone.
        if (Ratio * Math.Max(pitch.From, pitch.To) > HighestTone)
            return;
        var band = Width is { } width ? new NoiseBand(width, random) : null;
        var phase = 0.0;
        var end = Math.Min(samples.Length, (int)(Seconds * WavFile.Rate));
        for (var i = 0; i < end; i++)
        {
            var time = (double)i / WavFile.Rate;
            var frequency = Ratio * pitch.At(time);
            phase += Math.Tau * frequency / WavFile.Rate;
            samples[i] += loud * Loud * LevelAt(time) * (band?.Next(frequency) ?? Math.Sin(phase));
        }
    }

    private double LevelAt(double time) =>
        time < Rise ? 0.5 - 0.5 * Math.Cos(Math.PI * time / Rise) : Math.Exp(-Silence * (time - Rise) / Fade);
}
