namespace Lexaloo.Goals;

/// <summary>What a player has seen of a season on this device.</summary>
public sealed class RewardsPassUIManagerModel
{
    /// <summary>The one that the rest is about.</summary>
    public int SeasonId { get; set; }

    /// <summary>Up to which the way has been walked before his eyes, from 0.</summary>
    public int PreviousProgressLevel { get; set; }

    /// <summary>Until then nobody is told that levels can be bought.</summary>
    public long CoinCatchupTooltipSurfaceTimestamp { get; set; }

    public bool KnowsGoals { get; set; }
}
