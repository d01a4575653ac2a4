namespace Lexaloo.Store;

/// <summary>Shows one thing, large.</summary>
public sealed class RewardDooberModel(ProtoRewardDialogContent? content) : RewardContentModelBase(content)
{
    public required MysteryBoxNormalReward Reward { get; init; }

    /// <summary>Says across the picture that it is the player's now.</summary>
    public bool ShouldDisplayClaimRibbon { get; init; }

    /// <summary>What shows alone may have come from a scene.</summary>
    public override string WatchToEarnTextKey => "w2e_watch_again";

    /// <summary>In place of the page's own text.</summary>
    public LocKey? DynamicBodyKey { get; init; }
}
