namespace Lexaloo.Store;

/// <summary>What a feature wants otherwise when a player sees what he got. The ids are those of pages.</summary>
public sealed record RewardsShow
{
    public static RewardsShow Usual { get; } = new();

    public string? CongratulationsId { get; init; }

    public string? ReceivedId { get; init; }

    public string? SummaryId { get; init; }

    /// <summary>The address of a picture that stands above the boxes in place of a text.</summary>
    public string? BrandImage { get; init; }

    /// <summary>For the texts above the boxes, and those of the last page.</summary>
    public IReadOnlyDictionary<string, object?>? LocReplacements { get; init; }

    /// <summary>Nothing gets a page of its own.</summary>
    public bool ShowOnlySummary { get; init; }

    /// <summary>The last page offers a scene.</summary>
    public Action? WatchToEarnButtonAction { get; init; }

    /// <summary>How many coins that brings.</summary>
    public int WatchToEarnRewardAmount { get; init; }

    /// <summary>The last page offers a club if there are trophies on it.</summary>
    public ClubToJoin? Club { get; init; }

    /// <summary>In which all was. The last page names it if it has a name of its own.</summary>
    public PackageModel? Package { get; init; }

    /// <summary>The player turns to another part of the last page, from 1.</summary>
    public Action<int>? OnPageTurned { get; init; }

    /// <summary>The last page appears, which has all on it.</summary>
    public Action? OnSummary { get; init; }

    /// <summary>The player has seen the last page.</summary>
    public Action? OnContinue { get; init; }
}
