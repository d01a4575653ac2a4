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
            HintOf("ClubChatHint", GuildHint.Chat, GuildsMainTab.Chat, Seen.HasSeenChatTooltip),
            HintOf("ClubInfoHint", GuildHint.Info, GuildsMainTab.Chat, Seen.HasSeenInfoTooltip),
            HintOf("ClubRequestsHint", GuildHint.Requests, GuildsMainTab.Members, Model.HasSeenJoinRequestTooltip),
            HintOf("ClubMembersHint", GuildHint.Members, GuildsMainTab.Members, Seen.HasSeenContextMenuFTUE),
            HintOf(
                "ClubTrophiesHint",
                GuildHint.Trophies,
                GuildsMainTab.Leaderboard,
                _leagueRemote.Model.HasSeenLeaderboardTrophyFtue
            ),
            HintOf(
                "ClubLeaguesHint",
                GuildHint.Leagues,
                GuildsMainTab.Leaderboard,
                _leagueRemote.Model.HasSeenLeaderboardLeagueFtue
            ),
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
                    return _dialogs.SpawnStandardDialog(
                        _dialogs.GetStandardDialogDataForProtoId("ClubsTrophyBoostRulesDialog") with
                        {
                            OnClose = GuildsLeaderboardTaxonomy.TrackTrophyBoostFtueClicked,
                        }
                    );
                }
            ),
        ];

    /// <summary>The player goes where a hint points.</summary>
    /// <returns>False when that hint doesn't show.</returns>
    public bool FollowHint(GuildHint hint)
    {
        if (Hint.Value != hint)
            return false;
        GuildsTaxonomy.TrackHintClicked(hint);
        Hint.Value = GuildHint.None;
        return true;
    }

    /// <summary>How clubs work. Screens have a button for it too.</summary>
    public DialogController? ShowIntroSlides()
    {
        Seen.HasSeenGuildsIntroSlidesFTUE.Value = true;
        return _introductions.ShowMultiPanelDialog(
            Slides,
            new FTUECallbacks
            {
                OnViewed = GuildsTaxonomy.TrackIntroSlidesFTUEViewed,
                OnContinue = GuildsTaxonomy.TrackIntroSlidesFTUEClicked,
            }
        );
    }

    /// <summary>What officers are for. Its button leads to the members, among whom the leader chooses them.</summary>
    internal DialogController? ShowOfficerSlides()
    {
        Model.HasSeenLeaderOfficerFtue.Value = true;
        return _introductions.ShowMultiPanelDialog(
            OfficerSlides,
            new FTUECallbacks
            {
                OnViewed = static () => GuildsTaxonomy.TrackMultiPanelOfficerFTUE(0, "view"),
                OnIndexChanged = static page => GuildsTaxonomy.TrackMultiPanelOfficerFTUE(page, "view"),
                OnContinue = () =>
                {
                    GuildsTaxonomy.TrackMultiPanelOfficerFTUE(1, "click");
                    SelectedTab.Value = GuildsMainTab.Members;
                },
            }
        );
    }

    private PopupConfig HintOf(string key, GuildHint hint, GuildsMainTab tab, Observable<bool> isSeen) =>
        new(
            key,
            () =>
                !isSeen.Value
                && Hint.Value == GuildHint.None
                && _guilds.HasValidCurrentGuild
                && IsCurrentRouteOnClubsTab()
                && SelectedTab.Value == tab
                && (hint != GuildHint.Chat || _guilds.HasSomebodyToTalkTo)
                && (hint != GuildHint.Members || _guilds.CurrentGuild!.MemberCount > 1)
                && (hint != GuildHint.Requests || _guilds.CurrentGuildRequests.Count > 0),
            () =>
            {
                isSeen.Value = true;
                GuildsTaxonomy.TrackHintViewed(hint);
                Hint.Value = hint;
            }
        );
}
