namespace Lexaloo.Goals;

/// <summary>What there is to win today, and for how many points.</summary>
public sealed class DailyChallengeWelcomeDialogViewModel : DialogViewModelBase
{
    public int Goal => ModelRoot.DailyChallengeManager.TargetPoints;

    /// <summary>As the prize looks.</summary>
    public IAssetRef<object>? Picture => ModelRoot.DailyChallengeUIManager.GetDailyChallengeRewardImageSource(false);
}
