using Brisko.Core.Tasks;
using Lexaloo.Board;
using Lexaloo.Common.Observables;

namespace Lexaloo.Goals;

internal static class DailyChallengeSamples
{
    [Sample]
    public static async Task Board(ModelRoot root)
    {
        await LogIn(root);
        root.DailyChallengeManager.MarkFtueAsSeen();
        root.DailyChallengeUIManager.StartDailyChallenge(DailyChallengeSurfacingContext.Debug);
        await root.GameUIManager.WhenGameboardOpened;
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    [Sample]
    public static async Task Welcome(ModelRoot root)
    {
        await LogIn(root);
        root.DailyChallengeUIManager.ShowWelcomeDialog();
    }

    private static async Task LogIn(ModelRoot root)
    {
        _ = root.DailyChallengeUIManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.DailyChallengeManager.FreeBoardsRemaining.WhenValueIsAsync(static count => count > 0);
    }
}
