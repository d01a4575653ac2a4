using Lexaloo.Clubs;

namespace Lexaloo.Events;

/// <summary>Who has made today's crossword, and what it brings the player's club.</summary>
public sealed class CrosswordsPreviewDialogViewModel : DialogViewModelBase
{
    private Action? _whenAgreed;

    public string DateText => Crosswords.CurrentPuzzleId?.ToUserFriendlyString() ?? "";

    public string CreatorText => Crosswords.BoardModel?.Author ?? "";

    public bool IsClubMember => ModelRoot.GuildsManager.IsInGuild && RewardTrophies > 0;

    public int RewardTrophies => Crosswords.Prizes.GetTrophiesAtNextThreshold(Crosswords.PuzzlesCompleted);

    public int RemainingPuzzleCompletionsNeededForRewardsTier => Progress.Target - Progress.Done;

    private (int Done, int Target) Progress =>
        Crosswords.Prizes.GetUserFriendlyProgressToThreshold(Crosswords.PuzzlesCompleted, showCompletion: false);

    private static CrosswordsManager Crosswords => ModelRoot.CrosswordsManager;

    public void OnCtaPressed()
    {
        Crosswords.Change(static model => model.HasSeenPreviewDialog = true);
        _whenAgreed?.Invoke();
        Close();
    }

    public void OnClosePressed() => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _whenAgreed))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
