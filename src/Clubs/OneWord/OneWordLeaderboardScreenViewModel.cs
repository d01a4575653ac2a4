/*
 * Lists the words of the running hour or of the one before, as the bool given at opening decides.
 * Initialization notes when the hour rolls over, subscribes, and calls Show, which rebuilds the
 * list at each change. Once the manager's hour has another rollover time, Show closes the dialog
 * instead of mixing two hours. The button leads to the board or, after the player's turn, to other
 * games.
 */
namespace Lexaloo.Clubs;

/// <summary>The words of an hour, the best first.</summary>
public sealed class OneWordLeaderboardScreenViewModel : DialogViewModelBase
{
    private bool _isCurrent;
    /// <summary>
    /// The rollover time of the hour at opening. Without an hour it is 0, which differs from the
    /// null Show then compares it with, so the dialog closes.
    /// </summary>
    private long _ends;

    /// <summary>Else the hour is over.</summary>
    public bool IsCurrentResults => _isCurrent && OneWord.HourTimeLeftSeconds > 0;

    /// <summary>
    /// Can change while the dialog is open: once the time left is 0, the current hour is titled as
    /// the last one.
    /// </summary>
    public string TitleKey => IsCurrentResults ? "one_word_this_hour" : "one_word_last_hour";

    public IReadOnlyList<OneWordLeaderboardCellModel> LeaderboardUsers { get; private set; } = [];

    public bool IsEmpty => LeaderboardUsers.Count == 0;

    /// <summary>
    /// At least 1, even when the hour has run out.
    /// </summary>
    public long ExpiringTime => Math.Max(1, OneWord.HourTimeLeftSeconds);

    public LocKey CtaText => LocMain.Key(HasPlayed ? "one_word_to_games" : "game_play");

    private static bool HasPlayed => OneWord.State.Value == OneWordState.Played;

    private static OneWordManager OneWord => ModelRoot.OneWordManager;

    /// <summary>To the hour's board, or to other games once the player has had his turn there.</summary>
    public void OnCtaPressed()
    {
        if (HasPlayed)
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
        else
            ModelRoot.OneWordUIManager.Open(OneWordTaxonomy.LeaderboardResults);
        Close();
    }

    public void OpenFTUE()
    {
        OneWordTaxonomy.TrackInfoButton("click");
        ModelRoot.OneWordUIManager.ShowFTUE();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // With arguments that don't fit, nothing is set up: no subscription, no words and no
        // tracking.
        if (!ValidateArguments<bool>(data, out var isCurrent))
            return;
        base.InitializeInternal(parent, data);
        (_isCurrent, _ends) = (isCurrent, OneWord.Hour?.RolloverTimeInSeconds ?? 0);
        // Comes after _ends is set, since Show compares the hour with it and would otherwise close
        // the dialog.
        Events.Add(Show, ModelRoot.GuildsManager.CurrentGuildMetaUpdatedObservable, OneWord.State);
        Show();
        // Show has filled the list by now, which the position is taken from. It counts from 0, so
        // the third row is reported as 2, and a player without a row as -1.
        if (isCurrent)
            OneWordTaxonomy.TrackLeaderboard();
        else
            OneWordTaxonomy.TrackYesterdaysResults(
                LeaderboardUsers
                    .ToList()
                    .FindIndex(static cell => cell.Item.Id == ModelRoot.UserManager.CurrentUser?.HqxId.Value),
                OneWord.WordsBefore
            );
    }

    private void Show()
    {
        // Another hour has its own words.
        if (_ends != OneWord.Hour?.RolloverTimeInSeconds)
        {
            Close();
            return;
        }
        // Chosen by the flag from opening, not by IsCurrentResults, so the words stay the same
        // when the time runs out and only the title changes.
        var words = _isCurrent ? OneWord.Words : OneWord.WordsBefore;
        // The order is taken over as it comes from the manager, and the index becomes the rank:
        // the first word gets 0 and is shown as 1.
        LeaderboardUsers = [.. words.Select(static (word, index) => new OneWordLeaderboardCellModel(word, index))];
        NotifyEverything();
    }
}
