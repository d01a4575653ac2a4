/*
 * Adds to the progress bar what the tile in the games list shows: a waiting box, the free boards
 * and the time left. Values are read from the manager at each get, but bindings hear of them only
 * through Show, so a new property needs its line there.
 */
namespace Lexaloo.Goals;

/// <summary>Above the games: the way to the next board, and later to the box.</summary>
public sealed class DailyChallengeTileCellViewModel : DailyChallengeProgressBarViewModel
{
    public bool IsBoxWaiting => Challenge.GetDailyChallengeMysteryBox() is not null;

    public int BoardsLeft => Challenge.FreeBoardsRemaining.Value;

    public long TimeLeft => Challenge.TimeLeft;

    public bool IsEndingSoon => Challenge.IsEndingSoon;

    public void OnTileClicked() =>
        ModelRoot.DailyChallengeUIManager.StartDailyChallenge(DailyChallengeSurfacingContext.Gameslist);

    protected override void Show()
    {
        base.Show();
        NotifyPropertyChanged(nameof(IsBoxWaiting));
        NotifyPropertyChanged(nameof(BoardsLeft));
        NotifyPropertyChanged(nameof(TimeLeft));
        NotifyPropertyChanged(nameof(IsEndingSoon));
    }
}
