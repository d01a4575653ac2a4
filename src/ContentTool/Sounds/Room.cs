namespace Lexaloo.ContentTool;

/// <summary>The small room in which all sounds are heard: hundreds of weak reflections that die away.</summary>
internal static class Room
{
    public const double Seconds = 0.35;

    private const double FirstSeconds = 0.007;
    private const double PerSecond = 1500;

    // The walls keep the treble to themselves.
    private const double Softness = 0.7;

    /// <param name="loud">All reflections together, beside the sound itself.</param>
    /// <param name="ear">Each hears other reflections.</param>
    public static double[] Add(double[] sound, double loud, int ear)
    {
        var heard = (double[])sound.Clone();
        var soft = Soften(sound);
        var random = new Random(ear);
        var count = (int)(Seconds * PerSecond);
        // Their power adds up to one.
        var first = loud / Math.Sqrt(count / (2 * Partial.Silence));
        for (var i = 0; i < count; i++)
        {
            var time = (i + random.NextDouble()) / PerSecond;
            var sign = 2 * random.Next(2) - 1;
            var level = sign * first * Math.Exp(-Partial.Silence * time / Seconds);
            var delay = (int)((FirstSeconds + time) * WavFile.Rate);
            for (var at = delay; at < heard.Length; at++)
                heard[at] += level * soft[at - delay];
        }
        return heard;
    }

    private static double[] Soften(double[] sound)
    {
        var level = 0.0;
        return Array.ConvertAll(sound, sample => level += (1 - Softness) * (sample - level));
    }
}
