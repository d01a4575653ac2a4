namespace Lexaloo.Goals;

/// <summary>All is done for today. It leads back to the games.</summary>
public sealed class DailyChallengeCompletionDialogViewModel : DialogViewModelBase
{
    public IAssetRef<object>? Picture => ModelRoot.DailyChallengeUIManager.GetDailyChallengeRewardImageSource(true);

    /// <summary>They still count for the week's goals.</summary>
    public int BoardsLeft => ModelRoot.DailyChallengeManager.FreeBoardsRemaining.Value;

    public LocKey Body => LocMain.Key(BoardsLeft > 0 ? "daily_challenge_boards_left" : "daily_challenge_new_in");

    /// <summary>Until there are new boards, in seconds.</summary>
    public long TimeLeft => ModelRoot.DailyChallengeManager.TimeLeft;
}
