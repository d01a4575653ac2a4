/*
 * Brings the app into set states of the screens about club members, invitations and roles. Join
 * logs in, enters an open club and returns its other members, whom several samples hand on to a
 * dialog. Show spawns the dialog and waits half a second for it. Where a sample needs people the
 * back end does not supply, it merges made-up users into the user manager before the screen opens.
 */
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

internal static class ClubPeopleSamples
{
    /// <summary>
    /// The request carries only an account id, so a user with the same id, 9001, is merged first to
    /// give it a name. The panel is shown last, when members, board and request are all in place.
    /// </summary>
    [Sample]
    public static async Task Members(ModelRoot root)
    {
        await Join(root);
        await LeagueSamples.AwaitBoard(root);
        var other = new UserResponse
        {
            Id = new HqxId(9001),
            BriskoAccountId = new Pid(9001),
            FirstName = "Maya",
        };
        root.UserManager.MergeUserResponses([other], UserGroup.CurrentOpponents);
        root.GuildsManager.CurrentGuildRequests.Add(new(other.BriskoAccountId, (long)TimeUtils.ServerUnix()));
        PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubMembersPanel").WaitInPlace()!);
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    /// <summary>
    /// The hint is set once the panel is already showing, and the longer pause leaves time for it
    /// to appear.
    /// </summary>
    [Sample]
    public static async Task FirstRequest(ModelRoot root)
    {
        await Members(root);
        root.GuildsUIManager.Hint.Value = GuildHint.Requests;
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
    }

    /// <summary>
    /// Takes the second of the other members, so the joined club must have at least two besides the
    /// player. Lead runs before the menu opens, so that it is built for a leader.
    /// </summary>
    [Sample]
    public static async Task Menu(ModelRoot root)
    {
        var members = await Join(root);
        Lead(root);
        await Show<GuildsMemberContextMenuViewModel>(root, members[1]);
    }

    /// <summary>Who goes on reading in the club.</summary>
    [Sample]
    public static async Task Block(ModelRoot root)
    {
        var members = await Join(root);
        root.PlayerSafetyUIManager.BlockUserFlow(members[1], "club", shouldNavigateToGamesList: false);
    }

    [Sample]
    public static async Task Successors(ModelRoot root)
    {
        // The whole list travels as a single argument: it is no object array, so params wraps it
        // and the dialog finds it in data[0].
        var members = await Join(root);
        await Show<GuildsLeaderSelectionViewModel>(root, members);
    }

    [Sample]
    public static async Task Invite(ModelRoot root)
    {
        await Join(root);
        // Players are taken from another club, as those of the joined one are members already.
        // First throws if the recommendations hold no other club.
        var other = root.GuildsUIManager.RecommendationsForDiscover.First(guild =>
            guild != root.GuildsManager.CurrentGuild
        );
        // Fetched in full to get at the members, of whom up to three are invited.
        var players = (await root.GuildsManager.FetchGuildFullAsync(other.GuildId)).Members;
        await root.GuildsManager.InvitePlayersToGuildAsync([.. players.Take(3).Select(static one => one.PlayerId)]);
        var languages = LocUtils.Languages.Select(static language => language.WrapStringEnum()).ToList();
        // The three users differ on purpose in what a row has to fit: they have 1, 3 and 5
        // languages, were last seen 1, 2 and 3 days ago, and one has a long name. At least five
        // languages must exist, or the last range fails. They are merged before the screen is
        // spawned.
        root.UserManager.MergeUserResponses(
            new[] { "Maya", "Maximilian from Wolfsburg", "Jo" }.Select(
                (name, index) =>
                    new UserResponse
                    {
                        Id = new HqxId(9001 + index),
                        BriskoAccountId = new Pid(9001 + index),
                        FirstName = name,
                        EnabledLocales = languages[..(2 * index + 1)],
                        LastPlayedTime = TimeUtils.ServerUnix() - (index + 1) * TimeUtils.DayInSeconds,
                    }
            ),
            UserGroup.CurrentOpponents
        );
        await Show<GuildsInviteScreenViewModel>(root);
    }

    /// <summary>
    /// Needs the dialog that Invite leaves in the stack, and presses its info button.
    /// </summary>
    [Sample]
    public static async Task InviteInfo(ModelRoot root)
    {
        await Invite(root);
        root.DialogManager.DialogStack.GetDialog<GuildsInviteScreenViewModel>()!.OnInfoButtonPressed();
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task Invited(ModelRoot root)
    {
        await Join(root);
        await Show<GuildsInviteSentDialogViewModel>(root, 3);
    }

    [Sample]
    public static async Task NewLeader(ModelRoot root)
    {
        await Join(root);
        await Show<GuildsPromotionFTUEOverlayViewModel>(root);
    }

    /// <summary>
    /// Spawned without a login or a club, unlike the samples that begin with Join.
    /// </summary>
    [Sample]
    public static Task Rules(ModelRoot root) => Show<GuildsCommunityGuidelinesViewModel>(root);

    [Sample]
    public static Task Introduction(ModelRoot root) => Show<GuildsIntroductionMainFTUEOverlayViewModel>(root);

    [Sample]
    public static Task Filter(ModelRoot root) => Show<GuildsSearchFilterViewModel>(root);

    /// <summary>
    /// Logs in as a guest but joins no club, as the card is there to offer one. The recommendations
    /// are fetched after the current user is known and before the card is initialized.
    /// </summary>
    [Sample]
    public static async Task QuickJoin(ModelRoot root)
    {
        await root.GuildsUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubQuickJoin").WaitInPlace()!);
        card.Get<ViewModelBase>()!.Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.ClubsQuickJoin, 0));
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static async Task NewOfficer(ModelRoot root)
    {
        await Join(root);
        await Show<GuildsPromotionOfficerFTUEOverlayViewModel>(root);
    }

    /// <returns>The others.</returns>
    internal static async Task<IReadOnlyList<UserModel>> Join(ModelRoot root)
    {
        // Recommendations have to be loaded before one of them can be joined, and a login has to
        // precede both.
        await ClubScreenSamples.LogIn(root);
        await root.GuildsUIManager.FetchMoreRecommendationsAsync();
        await root.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        // The club as it is with him, and their names, come behind him.
        await root.GuildsManager.RefreshCurrentGuild();
        return
        [
            .. root
                .GuildsManager.GetGuildMembers(root.GuildsManager.CurrentGuild)
                .Where(static one => !one.IsCurrentUser),
        ];
    }

    /// <summary>
    /// Changes the role in the local club model only, by updating the player's own member entry.
    /// CurrentGuild must be set, so it is called after Join.
    /// </summary>
    private static void Lead(ModelRoot root)
    {
        var self = root.LoginManager.Pid;
        root.GuildsManager.CurrentGuild!.Update(
            new GuildMemberData { PlayerId = self, Roles = [new(GuildRole.Leader)] }
        );
    }

    private static Task Show<TViewModel>(ModelRoot root, params object?[] data)
        where TViewModel : DialogViewModelBase
    {
        root.DialogManager.SpawnDialogWithData<TViewModel>(data);
        return TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }
}
