/*
 * Puts the app into the states in which the guest's screens can be looked at. Both samples first
 * await Welcome, which logs in, unlocks the feature and waits for the guest's game, and only then
 * open their own screen on top of that state.
 */
namespace Lexaloo.Solo;

public static class GuestSamples
{
    [Sample]
    public static async Task Prize(ModelRoot root)
    {
        await Welcome(root);
        root.CelebrityPracticePartnersManager.ShowRewardDialog();
    }

    [Sample]
    public static async Task EventCard(ModelRoot root)
    {
        await Welcome(root);
        PanelScreen
            .Show(Content.Load<SceneObject>("solo/GuestEventCard").WaitInPlace()!)
            .Get<CelebrityPracticePartnerEventCellViewModel>()!
            .Initialize(new EventCarouselSectionData(EventCarouselSection.Celebribot, 0, true, false, ""), 0);
    }

    /// <summary>Ends when the guest has invited the player.</summary>
    public static async Task<GameModel> Welcome(ModelRoot root)
    {
        // Managers that come later don't hear of the login.
        _ = (root.CelebrityPracticePartnersManager, root.Get<People.ProfileFramesManager>());
        // The order counts: the session comes before the login, and games are fetched only when
        // the user and the feature progression are there.
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.FeatureProgressionManager.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync();
        await root.GamesManager.FetchGames(GamePollSubType.ColdLaunch);
        MilestoneFeatureNames[] unlocked = [MilestoneFeatureNames.FriendlyFaceOff];
        await root.FtueFlagManager.SetFeatureFlagDataAsync(unlocked, isUnlocked: true);
        // Sent after the flags are set, so that whoever hears it finds them unlocked.
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(unlocked));
        GameModel? game;
        // Asks ten times a second and has no time limit, so a sample hangs here if no game ever
        // comes.
        while ((game = root.CelebrityPracticePartnersManager.ActiveGame) is null)
            await TaskUtil.Delay(TimeSpan.FromSeconds(0.1));
        return game;
    }
}
