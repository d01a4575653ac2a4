namespace Brisko.Ads.Engine;

/// <summary>In the units in which everything on the screen is measured.</summary>
public sealed record AdSize(int Width, int Height)
{
    public static readonly AdSize Standard = new(320, 50);
    public static readonly AdSize Leaderboard = new(728, 90);
    public static readonly AdSize Medium = new(300, 250);

    /// <summary>320 × 50 as 32050, and 300 × 250 as 300250.</summary>
    public long ToLong() => (long)Width * (Height < 100 ? 100 : 1000) + Height;
}
