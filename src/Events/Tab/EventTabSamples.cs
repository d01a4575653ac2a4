/*
 * Puts the events tab and its cards on screen in chosen states, one for each method marked as a
 * sample. A sample first touches the managers it needs, then calls LogIn, then awaits or changes
 * data, and at last shows the whole panel through Show or single cards through PanelScreen. That
 * order has to be kept: managers must exist before the login, and data must be in its final state
 * before anything is shown.
 */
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

    /// <summary>As long as nobody has said what runs.</summary>
    [Sample]
    public static async Task Awaited(ModelRoot root)
    {
        await LogIn(root);
        var known = root.ChallengesManager.AreClassicChallengesKnown;
        // The true value is awaited first, so that the first answer doesn't arrive later and undo
        // the false set below.
        await known.WhenValueIsTrueAsync();
        known.Value = false;
        await Show(root);
    }

    /// <summary>The places of those that aren't known yet are kept.</summary>
    [Sample]
    public static async Task NextDay(ModelRoot root)
    {
        // Only the reading matters here, as it brings the managers into being ahead of the login;
        // the values are dropped.
        _ = (root.DailyChallengeUIManager, root.CrosswordsUIManager, root.WordSearchUIManager);
        await LogIn(root);
        await root.WordSearchManager.FetchWordSearchPuzzle();
        root.CrosswordsManager.Model.CurrentGame = null;
        // The tuple assigns from left to right, so each flag passes through true and ends at
        // false. Even a flag that was false already goes through a change.
        foreach (var known in new[] { root.CrosswordsManager.IsDayKnown, root.DailyChallengeManager.IsDayKnown })
            (known.Value, known.Value) = (true, false);
        await Show(root);
    }

    [Sample]
    public static async Task EachDay(ModelRoot root)
    {
        _ = (root.DailyChallengeUIManager, root.VadevIdeveUIManager);
        await LogIn(root);
        // Holds the panel back until there is at least one free board to offer.
        await root.DailyChallengeManager.FreeBoardsRemaining.WhenValueIsAsync(static count => count > 0);
        await Show(root);
    }

    /// <summary>Above the games.</summary>
    [Sample]
    public static async Task FeatureCard(ModelRoot root)
    {
        _ = root.VadevIdeveUIManager;
        await LogIn(root);
        // The card's own code subscribes to no news of events, so they are awaited before it is
        // initialized.
        await root.VadevIdeveManager.WhenEventsKnown;
        PanelScreen
            .Show(Content.Load<SceneObject>("events/FeatureCard").WaitInPlace()!)
            .Get<EventFeatureCardViewModel>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.VadevIdeveChallenge, 0));
    }

    /// <summary>On the tab, above the games and among them.</summary>
    [Sample]
    public static async Task Cards(ModelRoot root)
    {
        _ = (root.WordWheelUIManager, root.WordSearchUIManager);
        await LogIn(root);
        await root.WordSearchManager.FetchWordSearchPuzzle();
        // Looks ten times a second and goes on only with at least one puzzle loaded.
        while (root.WordWheelManager.Puzzles.Count == 0)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        PanelScreen.ShowCards(
            (
                "events/WordWheelCard",
                [new EventCarouselSectionData(EventCarouselSection.CasualGameEvents, 0, true, false, ""), 0]
            ),
            ("events/WordWheelCell", []),
            ("events/WordSearchModeCard", [new GameModeCardData(GameModeCardType.WordSearch, 0), 0])
        );
    }

    internal static async Task LogIn(ModelRoot root)
    {
        // Managers that come later don't hear of the login.
        _ = root.FeatureProgressionManager;
        // Asking for this manager also creates it before the login, and its initialization is
        // finished before the session is authenticated.
        await root.InGameEventsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        // As after twenty moves.
        foreach (var feature in Unlocked)
            root.FeatureProgressionManager.OverrideUnlockFeature(feature);
    }

    /// <summary>
    /// Initializes the panel with the row of its home tab, then leaves it half a second before the
    /// sample counts as done.
    /// </summary>
    internal static Task Show(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("events/EventsPanel").WaitInPlace()!);
        panel
            .Get<EventsScreenViewModel>()!
            .Initialize(root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("EventsHomeTab"));
        return TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
