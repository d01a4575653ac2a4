namespace Lexaloo.Store;

/// <summary>A page that tells a player something about what he got.</summary>
/// <param name="content">Its template and texts.</param>
public abstract class RewardContentModelBase(ProtoRewardDialogContent? content)
{
    /// <summary>Empty for a page that can't be shown.</summary>
    public string TemplatePath => content?.PrefabPath ?? "";

    public string? LocPackage => content?.LocPackage;

    public string? TitleKey => content?.TitleText;

    public string? SubtitleKey => content?.SubtitleText;

    public string? BodyKey => content?.BodyText;

    /// <summary>What the texts say of this prize.</summary>
    public IReadOnlyDictionary<string, object?>? LocReplacements { get; init; }

    public string? NextTextKey => content?.NextTextKey;

    /// <summary>On the last page.</summary>
    public string? ContinueTextKey
    {
        get => field ?? content?.ContinueTextKey;
        init;
    }

    /// <summary>The player says when he has seen enough; else the page goes on by itself.</summary>
    public bool Skippable { get; init; }

    /// <summary>Nobody may pass over the pages that follow.</summary>
    public bool ForceHideSkipAll { get; init; }

    public bool ShowCloseButton { get; init; }

    /// <summary>Offers a scene in place of going on.</summary>
    public Action? WatchToEarnButtonAction { get; init; }

    public virtual string WatchToEarnTextKey => "w2e_watch_scene";

    /// <summary>What that one gives.</summary>
    public int WatchToEarnRewardAmount { get; init; }

    public bool ShouldShowWatchToEarnButton => WatchToEarnButtonAction is not null && WatchToEarnRewardAmount > 0;

    /// <summary>Leads to others who pay players, in place of going on.</summary>
    public Action? OfferwallButtonAction { get; init; }

    /// <summary>Offers a club before anything else.</summary>
    public ClubToJoin? Club { get; init; }

    /// <summary>The page appears.</summary>
    public Action? OnShow { get; init; }

    /// <summary>The page goes, also when the dialog closes.</summary>
    public Action? OnDismiss { get; init; }
}
