namespace Lexaloo.Solo;

/// <summary>What the player was shown of the ladder.</summary>
public sealed class LegendaryLadderUIManagerModel
{
    /// <summary>The introduction, to its end.</summary>
    public bool HasSeenGuidedFtue { get; set; }
    public bool CompletedSinglePanelFtueFlow { get; set; }
    public bool CompletedChooseAbilityFtueFlow { get; set; }

    /// <summary>The last game in which the board told that the target is reached.</summary>
    public long TargetScoreReachedBannerGame { get; set; }

    /// <summary>The last game in which an ability flew into the wallet.</summary>
    public long AbilityWalletAnimationGame { get; set; }

    /// <summary>The last game in which the board told that there is more to win.</summary>
    public long BeatBotBonusTooltipGame { get; set; }
}
