/*
 * Opens the streak dialogs and the panel of top opponents as samples. The simple ones only spawn a
 * dialog, while Longest logs in as a guest, loads opponents and lets Burn write streaks for them
 * before the panel is shown.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

internal static class StreakSamples
{
    [Sample]
    public static void Flames(ModelRoot root) => root.DialogManager.SpawnDialogWithData<StreaksInfoDialogViewModel>();

    [Sample]
    public static void Introduction(ModelRoot root) => root.DialogManager.SpawnDialogWithData<StreaksFtueViewModel>();

    [Sample]
    public static void Warning(ModelRoot root) => root.DialogManager.SpawnStandardDialog("StreaksWarningDialog");

    [Sample]
    public static async Task Longest(ModelRoot root)
    {
        // The order matters: the fetch of opponents follows authentication and login, and Burn
        // needs the current user's id.
        await root.StreaksUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        HqxId[] opponents = [.. Enumerable.Range(1001, 5).Select(static id => new HqxId(id))];
        await root.UserManager.FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, opponents);
        // Pairs by position: player 1001 gets 3 days, 1002 gets 12, and 1005 gets 5.
        Burn(root, opponents, 3, 12, 47, 130, 5);
        PanelScreen
            .Show(Content.Load<SceneObject>("people/TopStreaks").WaitInPlace()!)
            .Get<TopStreaksViewModel>()!
            .Initialize();
    }

    /// <summary>Gives the player streaks. That with the first opponent ends soon.</summary>
    public static void Burn(ModelRoot root, IReadOnlyList<HqxId> opponents, params int[] days)
    {
        // Writes straight into the player's stats model and replaces what an opponent had. There
        // must be at least as many days as opponents, or the index runs out of range. The first
        // deadline is 1 hour away, the others 30.
        var rivalries = root.PlayerStatsManager.GetOrAddStatsModel(root.UserManager.CurrentUserId).RivalryStats;
        foreach (var (index, opponent) in opponents.Index())
            rivalries[opponent] = new RivalryStatsModel(
                opponent,
                Streak: days[index],
                StreakDeadline: TimeUtils.ServerUnix() + (index == 0 ? 1 : 30) * TimeUtils.HourInSeconds
            );
        // The streak views redraw on this event; without it they would keep their old values.
        GameEventBus.Instance.Dispatch(new UserStatsUpdatedEvent(root.UserManager.CurrentUserId));
    }
}
