namespace Lexaloo.ContentTool;

/// <summary>How loud a person hears a sound, in decibels below full scale (the weighting of ITU-R BS.1770).</summary>
internal static class Loudness
{
    // The ear adds up what it hears within so long a time.
    private const double Seconds = 0.2;

    private static readonly double[] Shelf =
    [
        1.53512485958697,
        -2.69169618940638,
        1.19839281085285,
        -1.69065929318241,
        0.73248077421585,
    ];
    private static readonly double[] HighPass = [1, -2, 1, -1.99004745483398, 0.99007225036621];

    /// <summary>At its loudest moment.</summary>
    public static double Of(double[][] channels)
    {
        var window = (int)(Seconds * WavFile.Rate);
        var power = new double[channels[0].Length];
        foreach (var channel in channels)
        {
            var heard = Filter(Filter(channel, Shelf), HighPass);
            for (var i = 0; i < power.Length; i++)
                power[i] += heard[i] * heard[i];
        }
        var (sum, most) = (0.0, 0.0);
        for (var i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= window ? power[i - window] : 0);
            most = Math.Max(most, sum);
        }
        return 10 * Math.Log10(most / window) - 0.691;
    }

    private static double[] Filter(double[] samples, double[] by)
    {
        var result = new double[samples.Length];
        var (x1, x2, y1, y2) = (0.0, 0.0, 0.0, 0.0);
        for (var i = 0; i < samples.Length; i++)
        {
            var x = samples[i];
            var y = by[0] * x + by[1] * x1 + by[2] * x2 - by[3] * y1 - by[4] * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            result[i] = y;
        }
        return result;
    }
}
