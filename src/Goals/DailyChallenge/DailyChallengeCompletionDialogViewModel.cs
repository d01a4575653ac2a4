namespace Lexaloo.Goals;

/// <summary>All is done for today. It leads back to the games.</summary>
public sealed class DailyChallengeCompletionDialogViewModel : DialogViewModelBase
{
    public IAssetRef<object>? Picture => ModelRoot.DailyChallengeUIManager.GetDailyChallengeRewardImageSource(true);

    /// <summary>Until there are new boards, in seconds.</summary>
    public long TimeLeft => ModelRoot.DailyChallengeManager.TimeLeft;
}
