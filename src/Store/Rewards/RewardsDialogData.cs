namespace Lexaloo.Store;

/// <param name="ExpectsMore">Further pages will come, until the flow is ended.</param>
/// <param name="OnContinue">The player has seen the last page.</param>
public sealed record RewardsDialogData(
    IReadOnlyList<RewardContentModelBase> Pages,
    bool ExpectsMore = false,
    Action? OnContinue = null
);
