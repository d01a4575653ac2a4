namespace Lexaloo.Clubs;

// What is pointed out at a visit, one thing at a time.
public sealed partial class GuildsUIManager
{
    /// <summary>The player looks at clubs, and nothing else is due.</summary>
    public const string VisitMoment = "OnEnterClubs";

    private const string Slides = "ftue_config_clubs";
    private const string OfficerSlides = "ftue_config_clubs_officer";

    /// <summary>Shows until the player has tapped.</summary>
    public Observable<GuildHint> Hint { get; } = new(GuildHint.None);

    private IEnumerable<PopupConfig> Hints =>
        [
            new("ClubsIntroSlides", () => !_guilds.IsInGuild && ShouldShowGuildsIntroSlidesFtue, ShowIntroSlides),
            HintOf("ClubChatHint", GuildHint.Chat, GuildsMainTab.Chat),
            HintOf("ClubInfoHint", GuildHint.Info, GuildsMainTab.Chat),
            HintOf("ClubRequestsHint", GuildHint.Requests, GuildsMainTab.Members),
            HintOf("ClubMembersHint", GuildHint.Members, GuildsMainTab.Members),
            HintOf("ClubTrophiesHint", GuildHint.Trophies, GuildsMainTab.Leaderboard),
            HintOf("ClubLeaguesHint", GuildHint.Leagues, GuildsMainTab.Leaderboard),
            new(
                "ClubOfficerSlides",
                () => ShouldShowLeaderOfficerFtue && IsCurrentRouteOnClubsTab(),
                () => ShowOfficerSlides()
            ),
            new(
                "ClubBoostIntro",
                () =>
                    _guilds.HasValidCurrentGuild
                    && SelectedTab.Value == GuildsMainTab.Leaderboard
                    && !_leagueRemote.Model.HasSeenTrophyBoostFtue.Value,
                () =>
                {
                    _leagueRemote.Model.HasSeenTrophyBoostFtue.Value = true;
                    GuildsLeaderboardTaxonomy.TrackTrophyBoostFtueViewed();
                    return ShowBoostRules(GuildsLeaderboardTaxonomy.TrackTrophyBoostFtueClicked);
                }
            ),
        ];

    /// <summary>The player goes where a hint points. Without that he needs it no more.</summary>
    /// <returns>False when that hint doesn't show.</returns>
    public bool FollowHint(GuildHint hint)
    {
        SeenOf(hint).Value = true;
        if (Hint.Value != hint)
            return false;
        GuildsTaxonomy.TrackHintClicked(hint);
        Hint.Value = GuildHint.None;
        return true;
    }

    /// <summary>How clubs work. Screens have a button for it too.</summary>
    public DialogController? ShowIntroSlides() =>
        _introductions.ShowMultiPanelDialog(
            Slides,
            new FTUECallbacks
            {
                OnViewed = GuildsTaxonomy.TrackIntroSlidesFTUEViewed,
                OnSeen = () => Seen.HasSeenGuildsIntroSlidesFTUE.Value = true,
                OnContinue = GuildsTaxonomy.TrackIntroSlidesFTUEClicked,
            }
        );

    /// <summary>Says what a boost does.</summary>
    public DialogController? ShowBoostRules(Action? onClose = null) =>
        _dialogs.SpawnStandardDialog(
            "ClubsTrophyBoostRulesDialog",
            onCloseCallback: onClose,
            texts: [("multiplier", _trophies.TrophyBoostMultiplier)]
        );

    /// <summary>What officers are for. Its button leads to the members, among whom the leader chooses them.</summary>
    internal DialogController? ShowOfficerSlides() =>
        _introductions.ShowMultiPanelDialog(
            OfficerSlides,
            new FTUECallbacks
            {
                OnViewed = static () => GuildsTaxonomy.TrackMultiPanelOfficerFTUE(0, "view"),
                OnIndexChanged = static page => GuildsTaxonomy.TrackMultiPanelOfficerFTUE(page, "view"),
                OnSeen = () => Model.HasSeenLeaderOfficerFtue.Value = true,
                OnContinue = () =>
                {
                    GuildsTaxonomy.TrackMultiPanelOfficerFTUE(1, "click");
                    SelectedTab.Value = GuildsMainTab.Members;
                },
            }
        );

    /// <summary>Whoever has chosen one knows what they are for.</summary>
    internal void MarkOfficersKnown() => Model.HasSeenLeaderOfficerFtue.Value = true;

    private Observable<bool> SeenOf(GuildHint hint) =>
        hint switch
        {
            GuildHint.Chat => Seen.HasSeenChatTooltip,
            GuildHint.Info => Seen.HasSeenInfoTooltip,
            GuildHint.Requests => Model.HasSeenJoinRequestTooltip,
            GuildHint.Members => Seen.HasSeenContextMenuFTUE,
            GuildHint.Trophies => _leagueRemote.Model.HasSeenLeaderboardTrophyFtue,
            GuildHint.Leagues => _leagueRemote.Model.HasSeenLeaderboardLeagueFtue,
            _ => throw new ArgumentOutOfRangeException(nameof(hint), hint, null),
        };

    private PopupConfig HintOf(string key, GuildHint hint, GuildsMainTab tab) =>
        new(
            key,
            () =>
                !SeenOf(hint).Value
                && Hint.Value == GuildHint.None
                && _guilds.HasValidCurrentGuild
                && IsCurrentRouteOnClubsTab()
                && SelectedTab.Value == tab
                && (hint != GuildHint.Chat || _guilds.HasSomebodyToTalkTo == true)
                && (hint != GuildHint.Members || _guilds.CurrentGuild!.MemberCount > 1)
                && (hint != GuildHint.Requests || _guilds.CurrentGuildRequests.Count > 0),
            () =>
            {
                SeenOf(hint).Value = true;
                GuildsTaxonomy.TrackHintViewed(hint);
                Hint.Value = hint;
            }
        );
}
