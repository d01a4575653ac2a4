using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Goals;

namespace Lexaloo.Events;

internal static class EventTabSamples
{
    private static readonly MilestoneFeatureNames[] Unlocked =
    [
        MilestoneFeatureNames.DedidAdozav,
        MilestoneFeatureNames.DoziRodo,
        MilestoneFeatureNames.VadevIdeve,
    ];

    [Sample]
    public static async Task Empty(ModelRoot root)
    {
        await LogIn(root);
        await Show(root);
    }

    [Sample]
    public static async Task EachDay(ModelRoot root)
    {
        _ = (root.DailyChallengeUIManager, root.VadevIdeveUIManager);
        await LogIn(root);
        await root.DailyChallengeManager.FreeBoardsRemaining.WhenValueIsAsync(static count => count > 0);
        await Show(root);
    }

    internal static async Task LogIn(ModelRoot root)
    {
        await root.InGameEventsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        // As after twenty moves.
        foreach (var feature in Unlocked)
            root.FeatureProgressionManager.OverrideUnlockFeature(feature);
    }

    internal static Task Show(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("events/EventsPanel").WaitInPlace()!);
        panel
            .Get<EventsScreenViewModel>()!
            .Initialize(root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("EventsHomeTab"));
        return TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
