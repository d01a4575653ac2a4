namespace Lexaloo.Game;

/// <summary>Lets players hear of the same thing at different times.</summary>
/// <param name="JitterWindowSeconds">At most so much later.</param>
/// <param name="JitterIntervalSeconds">In steps of that length; 0 for any second.</param>
public sealed record LocalNotificationDateJitterConfig(int JitterWindowSeconds, int JitterIntervalSeconds = 0)
{
    /// <returns>How much later this time, in seconds.</returns>
    public int Draw(Random chance)
    {
        if (JitterWindowSeconds <= 0)
            return 0;
        if (JitterIntervalSeconds <= 0 || JitterIntervalSeconds >= JitterWindowSeconds)
            return chance.Next(JitterWindowSeconds);
        var steps = (JitterWindowSeconds + JitterIntervalSeconds - 1) / JitterIntervalSeconds;
        return Math.Min(JitterWindowSeconds, chance.Next(steps + 1) * JitterIntervalSeconds);
    }
}
