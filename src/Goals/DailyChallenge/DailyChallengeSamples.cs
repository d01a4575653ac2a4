/*
 * Shows the dialogs, the card and the scene of the daily challenge one by one for a look at their
 * design. Each sample first awaits LogIn, so that a guest session, the packages and free boards
 * are there before anything is drawn.
 */
using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Goals;

internal static class DailyChallengeSamples
{
    [Sample]
    public static async Task Welcome(ModelRoot root)
    {
        await LogIn(root);
        root.DailyChallengeUIManager.ShowWelcomeDialog();
    }

    [Sample]
    public static async Task Done(ModelRoot root)
    {
        await LogIn(root);
        root.DialogManager.SpawnDialogWithData<DailyChallengeCompletionDialogViewModel>();
    }

    [Sample]
    public static async Task MoreBoards(ModelRoot root)
    {
        await LogIn(root);
        // Only the count in the text is filled in. The callbacks that ShowEndOfBoards adds are
        // left out, so no scene starts from here.
        root.DialogManager.SpawnStandardDialog(
            root.DialogManager.GetStandardDialogDataForProtoId("DailyChallengeWatchToEarnDialog") with
            {
                LocReplacements = new Dictionary<string, object?>
                {
                    ["count"] = root.DailyChallengeManager.BoardsOfWatchToEarn,
                },
            }
        );
    }

    /// <summary>Among the games.</summary>
    [Sample]
    public static async Task Card(ModelRoot root)
    {
        await LogIn(root);
        PanelScreen.ShowCards(("goals/DailyChallengeCard", []));
    }

    /// <summary>After a scene.</summary>
    [Sample]
    public static async Task MoreBoardsCome(ModelRoot root)
    {
        await LogIn(root);
        var moment = DesignScreen.Show(Content.Load<SceneObject>("goals/MoreBoards").WaitInPlace()!);
        // Lets the scene play in for half a second, so that it's held at a later moment than its
        // first.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        // The show would be over before one looks.
        moment.Get<CelebratoryMomentsController>()!.Enabled = false;
        moment.Find("Show")!.Get<ClipPlayer>()!.Enabled = false;
    }

    private static async Task LogIn(ModelRoot root)
    {
        // The value is thrown away: the lookup itself is wanted, before the log-in begins.
        _ = root.DailyChallengeUIManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        // Goes on only once a board is free, so with a count that stays 0 the sample shows
        // nothing.
        await root.DailyChallengeManager.FreeBoardsRemaining.WhenValueIsAsync(static count => count > 0);
    }
}
