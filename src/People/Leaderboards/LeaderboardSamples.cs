/*
 * Puts the standings panel, its result dialog and its introduction into chosen states for viewing.
 * MakeBoard logs the player in, unlocks the feature and returns a made-up board; Show opens the
 * panel and lets the back end's answer come; Fill then writes the board over that answer and
 * announces it. Samples that stop before Fill leave the board empty, so that
 * LeaderboardsUIManager.Status falls through to the state they are after.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

internal static class LeaderboardSamples
{
    [Sample]
    public static async Task Table(ModelRoot root)
    {
        var board = await MakeBoard(root);
        await Show(root);
        // Filled after Show, as the back end's answer would otherwise replace the sample board
        // with none.
        Fill(root, board);
    }

    /// <summary>As long as nobody has said who they are.</summary>
    [Sample]
    public static async Task Awaited(ModelRoot root)
    {
        var board = await MakeBoard(root);
        await Show(root);
        // Set after Show, since taking over a fetched board ends by setting it to true.
        root.LeaderboardsManager.ArePlayersKnown.Value = false;
        var self = root.LeaderboardsManager.FindOwn(board);
        // The other places get accounts outside MakeBoard's list, 9100 plus the rank: 9100, 9101,
        // 9103 and so on. The player's own place at rank 2 is kept, so that FindOwn still finds
        // it.
        var users = board.Users.Select(place =>
            place == self ? place : new LeaderboardUserModel(new Pid(9100 + place.Rank), place.Rank, place.Score)
        );
        Fill(root, new LeaderboardModel("awaited", board.EndTime, [.. users]));
    }

    /// <summary>It comes only to who looks at the tab.</summary>
    [Sample]
    public static async Task RewardHint(ModelRoot root)
    {
        var board = await MakeBoard(root);
        // Otherwise ShowEntryDialogsIfNeeded would open the introduction over the table.
        root.LeaderboardsUIManager.Model.HasSeenFTUE = true;
        await root.SceneProtocol.LoadSceneAsync("scenes/PhoneHomeLayout");
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
        await root.NavigationManager.NavigateToAsync(NavigationRoute.Standings);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        // The home screen has asked anew who they are.
        Meet(root);
        Fill(root, board);
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    [Sample]
    public static async Task NewWeek(ModelRoot root)
    {
        // The board itself is dropped; the call is made for the login and the unlocked feature.
        // Once the answer is known to be none, the status becomes NewWeek.
        await MakeBoard(root);
        await Show(root);
    }

    [Sample]
    public static async Task Locked(ModelRoot root)
    {
        // MakeBoard isn't used here, because it unlocks the feature.
        await root.LeaderboardsUIManager.WhenInitialized;
        await FriendSamples.LogIn(root);
        await Show(root);
    }

    [Sample]
    public static async Task OptedOut(ModelRoot root)
    {
        await MakeBoard(root);
        // Being opted out comes first in Status, so no board has to be filled in.
        root.SettingsManager.SetSettingEnabled(SettingsListItem.Leaderboards, false);
        await Show(root);
    }

    [Sample]
    public static async Task Offline(ModelRoot root)
    {
        await MakeBoard(root);
        // A running board would be shown offline too. None is filled in, so the status comes to
        // Offline.
        root.IsOnline.Value = false;
        await Show(root);
    }

    [Sample]
    public static async Task Loading(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("people/StandingsPanel").WaitInPlace()!);
        // Initialize reads the managers at once, so they must be ready before it.
        await Task.WhenAll(root.LeaderboardsManager.WhenInitialized, root.NavigationManager.WhenInitialized);
        panel.Get<LeaderboardScreenViewModel>()!.Initialize(TabOf(root));
    }

    /// <summary>
    /// The dialog is handed its board and reward directly, so nothing is claimed from the back end.
    /// </summary>
    [Sample]
    public static async Task Result(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<RewardedLeaderboardResultDialogViewModel>(
            await MakeBoard(root),
            new LeaderboardRewardResponse
            {
                PackageThumbnail = "mystery_box_gold_04",
                PackageProducts = [new() { ProductIdentifier = "mystery_box_coin", Quantity = 60 }],
            }
        );

    [Sample]
    public static async Task Introduction(ModelRoot root)
    {
        await root.LeaderboardsUIManager.WhenInitialized;
        root.LeaderboardsUIManager.ShowFTUEDialog();
    }

    private static ProtoHomeTab TabOf(ModelRoot root) =>
        root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("StandingsHomeTab")!;

    /// <summary>The player is third, among friends, partners, a stranger and somebody blocked.</summary>
    private static async Task<LeaderboardModel> MakeBoard(ModelRoot root)
    {
        // The login must come before the list of accounts, which takes the player's own id from
        // CurrentUser.
        await Task.WhenAll(root.LeaderboardsUIManager.WhenInitialized, root.NavigationManager.WhenInitialized);
        await FriendSamples.LogIn(root);
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Leaderboards);
        await root.UserManager.FetchBlockedUsers();
        Meet(root);
        Pid[] accounts =
        [
            new(9001),
            new(9002),
            root.UserManager.CurrentUser!.BriskoAccountId,
            new(9003),
            new(9999),
            new(9004),
            new(9005),
        ];
        // The index becomes the rank, so the player at index 2 has 1840 - 217 * 2 = 1406 points,
        // and the last place, rank 6, has 538.
        var users = accounts.Select(
            static (account, rank) => new LeaderboardUserModel(account, rank, 1840 - 217 * rank)
        );
        // Ends three days from now, so that the board counts as running.
        return new LeaderboardModel("sample", TimeUtils.ServerUnix() + 3 * TimeUtils.DayInSeconds, [.. users]);
    }

    /// <summary>
    /// GetUser must find 9003, so FriendSamples.Meet has to run first.
    /// </summary>
    private static void Meet(ModelRoot root)
    {
        FriendSamples.Meet(root);
        root.UserManager.GetUser(new HqxId(9003))!.AddToGroup(UserGroup.BlockedUser);
    }

    private static void Fill(ModelRoot root, LeaderboardModel board)
    {
        root.LeaderboardsManager.Model.CurrentLeaderboard = board;
        // With the board's id marked as seen, MarkCurrentLeaderboardSeen returns early and keeps
        // the last seen rank. The player, now at rank 2, thus seems to have climbed from rank 9.
        var seen = root.LeaderboardsUIManager.Model;
        (seen.LastSeenCurrentLeaderboardId, seen.LastSeenRankForCurrentUser) = (board.Id, 9);
        // Dispatched last, because the panel reads the model as soon as it hears this.
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(LeaderboardMetric.Global));
    }

    private static async Task Show(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("people/StandingsPanel").WaitInPlace()!);
        panel.Get<LeaderboardScreenViewModel>()!.Initialize(TabOf(root));
        // The back end's answer is none for this player.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
