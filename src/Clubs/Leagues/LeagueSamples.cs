/*
 * Brings the app into set states of the league screens so that they can be looked at. Most samples
 * go through Join, which enters a club and waits for its board, then spawn a dialog and pause
 * while it appears. AwaitBoard also replaces the scores with made-up ones, so the lists do not
 * look empty. Samples may build on each other, as TierPrizes does on Prizes.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.People;

namespace Lexaloo.Clubs;

internal static class LeagueSamples
{
    [Sample]
    public static async Task League(ModelRoot root)
    {
        await ClubScreenSamples.Own(root);
        await AwaitBoard(root);
        root.GuildsUIManager.SelectedTab.Value = GuildsMainTab.Leaderboard;
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task Spend(ModelRoot root)
    {
        await Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsLeaderboardResultsStoreDialogViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Prizes(ModelRoot root)
    {
        await Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsLeagueRewardsScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>
    /// Relies on Prizes leaving its dialog on top of the stack, and taps the last tier cell found
    /// below it.
    /// </summary>
    [Sample]
    public static async Task TierPrizes(ModelRoot root)
    {
        await Prizes(root);
        root.DialogManager.DialogStack.TopDialog.Value!.ViewModel!.Object.Below<GuildsLeagueTierRewardCellViewModel>()
            .Last()
            .OnCellPressed();
    }

    [Sample]
    public static Task Promoted(ModelRoot root) =>
        ShowResult(root, GuildRolloverEvaluationSummary.Promoted, "club-silver-1");

    [Sample]
    public static Task Demoted(ModelRoot root) =>
        ShowResult(root, GuildRolloverEvaluationSummary.Demoted, "club-gold-3");

    [Sample]
    public static Task UnchangedWithoutPrize(ModelRoot root) =>
        ShowResult(root, GuildRolloverEvaluationSummary.Unchanged, "club-silver-1", hasRewards: false);

    [Sample]
    public static async Task Introduction(ModelRoot root)
    {
        await Join(root);
        root.GuildsLeaderboardUIManager.ShowIntroduction();
    }

    /// <summary>
    /// The dialog takes its data by position: result, tier, club name, rewards. Join must come
    /// first, since the name is read from the current club.
    /// </summary>
    private static async Task ShowResult(
        ModelRoot root,
        GuildRolloverEvaluationSummary result,
        string tier,
        bool hasRewards = true
    )
    {
        await Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsLeaderboardResultsDialogViewModel>(
            result,
            tier,
            root.GuildsManager.CurrentGuild!.Name,
            hasRewards
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    internal static async Task Join(ModelRoot root)
    {
        await ClubScreenSamples.Join(root);
        await AwaitBoard(root);
    }

    /// <summary>
    /// The board and the store items arrive separately, so both are awaited: the board through its
    /// observable, the items by looking every 0.1 seconds.
    /// </summary>
    internal static async Task AwaitBoard(ModelRoot root)
    {
        var boards = root.GuildsLeaderboardManager;
        await boards.CurrentGuildLeaderboardObservable.WhenValueIsAsync(static board => board is not null);
        while (boards.StoreItems.Count == 0)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        // Scores fall with rank and are cut down to multiples of 5. From 1260, rank 1 gets 6300 /
        // 6 = 1050, and rank 3 gets 6300 / 8 = 787, which becomes 785. The members' board starts
        // at 310, and its rank 1 gets 258, cut to 255.
        boards.TakeBoards(
            WithTrophies(boards.CurrentGuildLeaderboard, first: 1260),
            WithTrophies(boards.CurrentGuildMemberLeaderboard, first: 310)
        );
    }

    /// <summary>As in the middle of a week. In samples nobody else plays.</summary>
    private static LeaderboardModel? WithTrophies(LeaderboardModel? board, int first) =>
        board is null
            ? null
            : board with
            {
                Users = [.. board.Users.Select((place, rank) => place with { Score = first * 5 / (rank + 5) / 5 * 5 })],
            };
}
