namespace Lexaloo.Wire;

/// <summary>A place for ads of the game, and how often they appear there.</summary>
public sealed class HouseAdSlot : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>"banner", "interstitial", "prestitial" or "rewarded", which shows scenes.</summary>
    public string Type { get; set; } = "";

    /// <summary>How often a day; 0 for always.</summary>
    public int PerDay { get; set; }

    /// <summary>So many days after his first the player sees the first one.</summary>
    public int Day { get; set; }

    /// <summary>After how many seconds the player may leave it, or the next banner comes.</summary>
    public int Seconds { get; set; }

    public bool HasScenes => Type == "rewarded";

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Type is not ("banner" or "interstitial" or "prestitial" or "rewarded")
            ? $"the slot {Id} is of no known type"
            : null;
}
