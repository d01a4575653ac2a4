/*
 * Brings the game into particular club situations, one sample method for each, by driving the real
 * managers. A sample starts from a guest login, through LogIn, Join or another sample, then opens
 * the club panel, a banner or a dialog. Most then wait a fraction of a second so that what was
 * opened can settle. LogIn also unlocks clubs, Join adds a newly created club, and ShowToMember
 * opens a dialog on top of that. The order matters: login comes before membership, and membership
 * before the screens that need it.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;

namespace Lexaloo.Clubs;

internal static class ClubScreenSamples
{
    [Sample]
    public static async Task Find(ModelRoot root)
    {
        // The panel is shown before recommendations are fetched, so they arrive in a screen that
        // is already open.
        await LogIn(root);
        await Show(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
    }

    /// <summary>All clubs have to be asked.</summary>
    [Sample]
    public static async Task Banner(ModelRoot root)
    {
        await LogIn(root);
        // Waits for the store's packages first, so the banner is not initialized before they are
        // there.
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        var banner = PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubsBanner").WaitInPlace()!);
        banner.Get<ViewModelBase>()!.Initialize(true);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.3));
    }

    [Sample]
    public static async Task NotFound(ModelRoot root)
    {
        // Find leaves the panel open with recommendations, and the search then replaces them with
        // the answer for a word that is meant to match no club.
        await Find(root);
        await root.GuildsUIManager.SearchGuilds("Hippopotamuses");
    }

    [Sample]
    public static async Task Found(ModelRoot root)
    {
        await Find(root);
        // Dispatched after Find, when the panel exists to hear it.
        GameEventBus.Instance.Dispatch(new GuildsScreenDeeplinkTabEvent(DeepLinkTab.Create));
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Shields(ModelRoot root)
    {
        await LogIn(root);
        // The dialog gets the shield to begin with and a callback for the pick; this callback does
        // nothing, so a pick changes nothing outside the dialog.
        root.DialogManager.SpawnDialogWithData<GuildsProfileIconDialogViewModel>(
            "owl",
            (Action<string>)(static _ => { })
        );
    }

    [Sample]
    public static async Task Preview(ModelRoot root)
    {
        await LogIn(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        // Index 1 is the second recommendation, so the fetch above must have brought at least two
        // or the indexing throws.
        root.DialogManager.SpawnDialogWithData<GuildPreviewViewModel>(
            new ClubsNavigationRouteParameters { GuildId = root.GuildsUIManager.RecommendationsForDiscover[1].GuildId }
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Own(ModelRoot root)
    {
        await LogIn(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        // Joined before the panel is shown, so that it can open on the player's own club instead
        // of the list of others.
        await root.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        await Show(root);
    }

    [Sample]
    public static async Task Slides(ModelRoot root)
    {
        await LogIn(root);
        root.GuildsUIManager.ShowIntroSlides();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Hint(ModelRoot root)
    {
        // Own has opened the panel by now, so the new value reaches a page that watches Hint:
        // MembersHint shows and the page's other hints hide.
        await Own(root);
        root.GuildsUIManager.Hint.Value = GuildHint.Members;
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
    }

    [Sample]
    public static async Task OfficerSlides(ModelRoot root)
    {
        // Membership comes from a new club here, and no panel is opened; the slides show by
        // themselves.
        await Join(root);
        root.GuildsUIManager.ShowOfficerSlides();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task AboutNames(ModelRoot root)
    {
        await LogIn(root);
        GuildsProfileFormViewModel.ExplainNames();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>
    /// Passes basic route parameters, where Preview names a club by its id.
    /// </summary>
    [Sample]
    public static Task OwnInfo(ModelRoot root) =>
        ShowToMember<GuildPreviewViewModel>(root, new BasicNavigationRouteParameters());

    [Sample]
    public static async Task Report(ModelRoot root)
    {
        await Join(root);
        // CurrentGuild is read after Join has been awaited, so the report is about the club just
        // created.
        root.DialogManager.SpawnDialogWithData<GuildsReportScreenViewModel>(root.GuildsManager.CurrentGuild);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static Task Others(ModelRoot root) => ShowToMember<GuildsOthersViewModel>(root);

    [Sample]
    public static Task Edit(ModelRoot root) => ShowToMember<GuildsProfileEditViewModel>(root);

    [Sample]
    public static async Task Welcome(ModelRoot root)
    {
        await LogIn(root);
        // Both the packages and the recommendations are awaited before joining, as the overlay is
        // spawned right afterwards.
        await root.EconomyManager.HasFetchedPackages.WhenValueIsTrueAsync();
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        await root.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        root.DialogManager.SpawnDialogWithData<GuildsJoinWelcomeOverlayViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static Task Celebration(ModelRoot root) => ShowToMember<GuildsCreateSuccessOverlayViewModel>(root);

    [Sample]
    public static async Task Locked(ModelRoot root)
    {
        // Repeats the login steps without the unlocking that LogIn ends with, so the screen shows
        // clubs as a fresh guest has them.
        await root.GuildsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await Show(root);
    }

    /// <summary>A dialog that needs a club.</summary>
    internal static async Task ShowToMember<TViewModel>(ModelRoot root, params object?[] data)
        where TViewModel : DialogViewModelBase
    {
        // Membership is complete before the dialog is built, so it can read the current club while
        // it initializes.
        await Join(root);
        root.DialogManager.SpawnDialogWithData<TViewModel>(data);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>
    /// Creates a club instead of joining one, so these samples don't depend on what is recommended.
    /// </summary>
    internal static async Task Join(ModelRoot root)
    {
        await LogIn(root);
        await root.GuildsManager.CreateGuildAsync("Anteaters", "We like ants", GuildInviteStatus.Open, "bee", "ZZ");
    }

    internal static async Task LogIn(ModelRoot root)
    {
        // The result is dropped; the lookup itself is all that is wanted, and it comes before the
        // wait for the clubs' manager.
        _ = root.Get<GuildsDLCSystem>();
        await root.GuildsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.FeatureProgressionManager.IsFeatureProgressionReadyObservable.WhenValueIsTrueAsync();
        await root.FtueFlagManager.FlagDataReady.WhenValueIsTrueAsync();
        // Set only once the flag data is ready, and announced only once it is set, so whoever
        // hears the event below reads the clubs as unlocked.
        await root.FtueFlagManager.SetFeatureFlagDataAsync([MilestoneFeatureNames.Clubs], isUnlocked: true);
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
    }

    /// <summary>
    /// Returns the delay itself, so awaiting Show means waiting until the panel has had half a
    /// second to fill. The screen is given its home tab's data here because no home screen does it.
    /// </summary>
    private static Task Show(ModelRoot root)
    {
        var panel = PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubsPanel").WaitInPlace()!);
        panel
            .Get<GuildsScreenViewModel>()!
            .Initialize(root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("ClubsHomeTab"));
        // Shields and lists take their time.
        return TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
