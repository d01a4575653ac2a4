namespace Lexaloo.Clubs;

// What is pointed out at a visit, one thing at a time.
public sealed partial class GuildsUIManager
{
    /// <summary>The player looks at clubs, and nothing else is due.</summary>
    public const string VisitMoment = "OnEnterClubs";

    private const string Slides = "ftue_config_clubs";

    /// <summary>Shows until the player has tapped.</summary>
    public Observable<GuildHint> Hint { get; } = new(GuildHint.None);

    private IEnumerable<PopupConfig> Hints =>
        [
            new("ClubsIntroSlides", () => !_guilds.IsInGuild && ShouldShowGuildsIntroSlidesFtue, ShowIntroSlides),
            HintOf("ClubChatHint", GuildHint.Chat, GuildsMainTab.Chat, Seen.HasSeenChatTooltip),
            HintOf("ClubInfoHint", GuildHint.Info, GuildsMainTab.Chat, Seen.HasSeenInfoTooltip),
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
                "ClubBoostIntro",
                () =>
                    _guilds.HasValidCurrentGuild
                    && SelectedTab.Value == GuildsMainTab.Leaderboard
                    && !_leagueRemote.Model.HasSeenTrophyBoostFtue.Value,
                () =>
                {
                    _leagueRemote.Model.HasSeenTrophyBoostFtue.Value = true;
                    return _dialogs.SpawnStandardDialog("ClubsTrophyBoostRulesDialog");
                }
            ),
        ];

    /// <summary>How clubs work. Screens have a button for it too.</summary>
    public DialogController? ShowIntroSlides()
    {
        Seen.HasSeenGuildsIntroSlidesFTUE.Value = true;
        return _introductions.ShowMultiPanelDialog(Slides);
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
                && (hint != GuildHint.Members || _guilds.CurrentGuild!.MemberCount > 1),
            () =>
            {
                isSeen.Value = true;
                Hint.Value = hint;
            }
        );
}
