namespace Brisko.Plenk.Services.LeaderboardV2;

/// <summary>The name under which the back end knows a leaderboard.</summary>
public readonly record struct LeaderboardId(string? Value)
{
    public override string ToString() => Value ?? "not set";
}
