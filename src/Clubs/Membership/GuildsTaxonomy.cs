/*
 * Turns what players see and press in clubs into named counts for Counters, and one session event
 * for AnalyticsManager. Many methods go through the private Count, which adds the id of the
 * player's current club and uses the counter "clubs" unless told otherwise. Those that call
 * Counters.Count directly name another club, need the attribute, or send no club id. No state is
 * kept here: the managers are looked up through ModelRoot at each call, and a missing one leaves a
 * value empty or the event unsent.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Clubs;

/// <summary>Counts what players do with clubs.</summary>
public static class GuildsTaxonomy
{
    /// <summary>
    /// Has to stay a constant, since it is the default of a parameter in Count. The words below are
    /// parts of the counts themselves, so another spelling starts another count.
    /// </summary>
    private const string Clubs = "clubs";
    private const string ClubsDialog = "clubs_dialog";
    private const string ClubFtue = "club_ftue";
    private const string ContextMenu = "context_menu";
    private const string QuickJoinCard = "quick_join_card";
    private const string Click = "click";
    private const string View = "view";

    /// <summary>
    /// Looked up anew each time, so that a count made before there is a ModelRoot, or after it has
    /// changed, neither fails nor holds on to an old manager.
    /// </summary>
    private static GuildsManager? Guilds => ModelRoot.Instance?.Find<GuildsManager>();

    /// <summary>
    /// None until the club has been fetched, even if the player is known to be in one. Counts from
    /// that time go out without a club.
    /// </summary>
    private static long? ClubId => Guilds?.CurrentGuild?.GuildId.Value;

    /// <summary>
    /// Describes the club that is passed in, not the one in Guilds, so it also works before
    /// CurrentGuild is there. Without an AnalyticsManager nothing is logged.
    /// </summary>
    public static void TrackGuildSession(GuildModel guild, bool isLeader) =>
        ModelRoot
            .Instance?.Find<AnalyticsManager>()
            ?.LogEvent(
                "count.session_stats_clubs",
                "session_stats",
                guild.GuildId.Value,
                Clubs,
                guild.Name,
                ToStringInvariant(isLeader),
                guild.InviteStatus.GetEnumStringValue()
            );

    /// <summary>
    /// Sends three counts, one each for region, icon and type, with the kind in clazz and the
    /// choice in genus. Editing club 12 to anything but Open gives "update", "type", "closed" with
    /// the value 12.
    /// </summary>
    public static void TrackGuildCreate(
        GuildId guildId,
        string region,
        string iconId,
        GuildInviteStatus inviteStatus,
        bool isEdit
    )
    {
        Count("region", region);
        Count("icon_id", iconId);
        Count("type", inviteStatus == GuildInviteStatus.Open ? "open" : "closed");

        // Hides the private Count inside this method: the club is the one passed in, which needn't
        // be the current one yet.
        void Count(string what, string value) =>
            Counters.Count(Clubs, isEdit ? "update" : "create", clazz: what, genus: value, value: guildId.Value);
    }

    public static void TrackCreateError(string reason) => Counters.Count(ClubsDialog, "error_create", "actor", reason);

    /// <summary>
    /// The club is the one being joined, given by the caller. The number of friends goes as text in
    /// genus, so 3 friends give "3".
    /// </summary>
    public static void TrackOpenGuildJoin(GuildId guildId, int numFriends, JoinSource joinSource) =>
        Counters.Count(
            Clubs,
            "join",
            joinSource.GetEnumStringValue(),
            genus: ToStringInvariant(numFriends),
            value: guildId.Value
        );

    /// <summary>
    /// A full club outweighs a cooldown: with both, only "guild_full" is counted. With neither, the
    /// reason stays empty. The cooldown goes by the name of its enum member, so renaming that
    /// member changes the count.
    /// </summary>
    public static void TrackErrorJoin(JoinCooldownType? cooldownType, GuildId guildId, bool isFull) =>
        Counters.Count(
            ClubsDialog,
            "error_join",
            "actor",
            isFull ? "guild_full" : cooldownType?.ToString(),
            value: guildId.Value
        );

    /// <summary>
    /// Two clubs can be in this count: the inviting one in genus, and as the value the one the
    /// player is in at the moment of the call, if any.
    /// </summary>
    public static void TrackJoinFromInvite(GuildId guildId) =>
        Count(Click, "join_from_invite", genus: $"{guildId}", counter: "inbox");

    public static void TrackSelectTab(GuildsMainTab tab) => Count($"{tab}".ToLowerInvariant(), clazz: Click);

    public static void TrackNotInClubHeaderInfoButtonPressed() =>
        Counters.Count(Clubs, ClubFtue, "ftue_info_button", View);

    public static void TrackMoreInfoButtonPressed() => Count(ClubFtue, "settings_info_button", View);

    public static void TrackGuildInfoWidgetClicked() => Count(Click, "club_info_widget");

    // Looking for a club.

    public static void TrackGuildsDiscoverBannerViewed(bool rewardAvailable) => CountBanner(View, rewardAvailable);

    public static void TrackGuildsDiscoverBannerClicked(bool rewardAvailable) => CountBanner(Click, rewardAvailable);

    /// <summary>
    /// For 10 clubs of which 4 are open, clazz is "4", family "10", and genus holds the ids of the
    /// first three, joined by semicolons. IsInGuild is known before the club is fetched, so
    /// "in_club" can go out without a club id.
    /// </summary>
    public static void TrackDiscoverScreenViewed(IReadOnlyCollection<GuildModel> recommended) =>
        Count(
            "open_discover_page",
            Guilds?.IsInGuild == true ? "in_club" : "not_in_club",
            ToStringInvariant(recommended.Count(static guild => guild.InviteStatus == GuildInviteStatus.Open)),
            ToStringInvariant(recommended.Count),
            string.Join(';', recommended.Take(3).Select(static guild => guild.GuildId))
        );

    public static void TrackMoreRecommendationClick() => Counters.Count(Clubs, "more_recommendation", clazz: Click);

    public static void TrackOnSearch() => Count("name_search", clazz: Click);

    /// <summary>
    /// The club that was pressed is in genus; the value is still the player's own club.
    /// </summary>
    public static void TrackDiscoverGuildClick(GuildId guild) => Count("discover", clazz: Click, genus: $"{guild}");

    /// <summary>
    /// The club on the card goes in genus. View and click differ in the kingdom alone, so that the
    /// two can be compared.
    /// </summary>
    public static void TrackQuickJoinCardView(GuildId guild) =>
        Counters.Count(Clubs, View, QuickJoinCard, genus: $"{guild}");

    public static void TrackQuickJoinCardClick(GuildId guild) =>
        Counters.Count(Clubs, Click, QuickJoinCard, genus: $"{guild}");

    /// <param name="action">"view" or "click", at the end of a game.</param>
    public static void TrackEogQuickJoin(string action, GuildModel guild, long? game) =>
        Counters.Count(
            Clubs,
            action,
            QuickJoinCard,
            "eog_screen",
            $"{guild.GuildId}",
            $"{guild.InviteStatus}",
            attribute: game is { } id ? ToStringInvariant(id) : null
        );

    public static void TrackProfileClubCardClicked() => Count(Click, "profile", "club_card");

    /// <summary>
    /// "locked" also stands for a missing manager, since only a definite yes leaves the family
    /// empty.
    /// </summary>
    public static void TrackOpponentProfileClubCardClicked() =>
        Counters.Count("opponent_profile", Click, "club_card", Guilds?.IsFeatureUnlocked() == true ? null : "locked");

    // The talk.

    public static void TrackChatSent() => Count("chat", clazz: "send");

    public static void TrackGameRequested() => Count("game_request", "chat_screen", Click);

    // Those who want to join, and those who are invited.

    public static void TrackAcceptJoinRequest(Pid player) => Count("accept_join", family: $"{player}");

    /// <summary>
    /// Counted under "clubs_dialog", whereas an accepted request is under "clubs": whoever compares
    /// the two has to read both counters.
    /// </summary>
    public static void TrackRejectJoinRequest(Pid player) =>
        Count("decline_request", "actor", family: $"{player}", counter: ClubsDialog);

    public static void TrackGuildInfoInviteButtonClicked() => Count(Click, "club_info_screen", "invite_button_screen");

    /// <summary>
    /// Calls Counters directly because the private Count has no attribute, which carries the number
    /// of members here. The club id has to be passed by hand for that reason; both are empty before
    /// the club is fetched.
    /// </summary>
    public static void TrackGuildHubInviteButtonClicked() =>
        Counters.Count(
            Clubs,
            "invite",
            "chat_screen",
            value: ClubId,
            attribute: Guilds?.CurrentGuild is { } guild ? ToStringInvariant(guild.MemberCount) : null
        );

    /// <summary>
    /// One count for each press, not for each player invited: sending to 5 at once gives a single
    /// count with "5" in genus.
    /// </summary>
    public static void TrackSendInviteButtonClicked(string fromSource, int numberOfUsersInvited) =>
        Count(Click, "invite_sent_source", "send_button", fromSource, ToStringInvariant(numberOfUsersInvited));

    /// <param name="action">"click" on the button that explains invitations, "view" of what it says.</param>
    public static void TrackSendInviteInfo(string action) =>
        Count(action, action == Click ? "send_invite_info_button" : "send_invite_info_tooltip");

    public static void TrackSingleInviteCapLimitTooltip(int maxInvites) =>
        Count(Click, "plus_button", "single_invite_cap_limit_tooltip", genus: ToStringInvariant(maxInvites));

    /// <summary>
    /// What was searched for is the genus, passed on as it was given.
    /// </summary>
    public static void TrackSearchPlayerNotFoundViewed(string searchText) =>
        Count(View, "search_player", "invite_screen", "not_found", searchText);

    /// <param name="button">That which was pressed; none when it shows.</param>
    public static void TrackInviteSentDialog(string? button = null) =>
        Count(button is null ? View : Click, "invite_sent", button, counter: ClubsDialog);

    // The members.

    public static void TrackOpenContextMenu(Pid player) =>
        Count("open_context_menu", "member_roster_screen", family: $"{player}");

    /// <param name="kingdom">What is done about the member, as "view_profile".</param>
    public static void TrackContextMenuClick(string kingdom, Pid player) =>
        Count(kingdom, ContextMenu, Click, $"{player}");

    /// <param name="action">"view", "click" or "dismiss".</param>
    /// <param name="screen">That which asks whether he shall, or says that it has worked.</param>
    public static void TrackOfficerScreen(Pid player, string action, string screen) =>
        Count(action, screen, family: $"{player}");

    // The end of it.

    public static void TrackLeaveDialogViewed()
    {
        // Either score counts as 0 when there is no manager or no score yet, so "0" doesn't prove
        // that the player has earned nothing. A member with 120 in a club with 3400 gives family
        // "120" and genus "3400".
        var boards = ModelRoot.Instance?.Find<GuildsLeaderboardManager>();
        Count(
            View,
            "leave_clubs",
            family: ToStringInvariant(boards?.CurrentMemberGuildLeaderboardScore ?? 0),
            genus: ToStringInvariant(boards?.CurrentGuildLeaderboardScore ?? 0),
            counter: ClubsDialog
        );
    }

    /// <summary>
    /// Shares "leave_clubs" with the view above and the dismissal below; clazz tells the two
    /// buttons apart.
    /// </summary>
    public static void TrackLeaveDialogLeaveClick() => Count(Click, "leave_clubs", "leave", counter: ClubsDialog);

    public static void TrackLeaveDialogDismissClick() => Count(Click, "leave_clubs", "dismiss", counter: ClubsDialog);

    public static void TrackSelectNewLeaderDialogViewed() => Count(View, "select_leader", counter: ClubsDialog);

    /// <summary>
    /// Here "dismiss" is the kingdom, while the leave dialog has it as clazz under "click". A query
    /// for dismissals has to look in both places.
    /// </summary>
    public static void TrackSelectNewLeaderDialogDismiss() => Count("dismiss", "select_leader", counter: ClubsDialog);

    /// <summary>
    /// The old leader goes in clazz and the new one in family. Both are a Pid, so the compiler
    /// wouldn't notice if a caller swapped them.
    /// </summary>
    public static void TrackSelectNewLeaderDialogClicked(Pid previousLeader, Pid nextLeader) =>
        Count(Click, "select_leader", $"{previousLeader}", $"{nextLeader}", counter: ClubsDialog);

    /// <summary>
    /// Sent without a club id: the player's current club has been cleared when he is removed, and
    /// the model keeps only the name of the one he lost.
    /// </summary>
    public static void TrackRemovedFromGuildsDialog() => Counters.Count(ClubsDialog, "kick_out", "receiver");

    /// <summary>
    /// The reported club is in family. The value remains the player's own club, which may be
    /// another or none.
    /// </summary>
    public static void TrackReportScreenViewed(GuildId guild) => Count(View, "report_club", family: $"{guild}");

    public static void TrackReportGuildSent(GuildId guild, string abuseType) =>
        Count("submit_report", abuseType, family: $"{guild}");

    // What is told once.

    public static void TrackHintViewed(GuildHint hint)
    {
        // A hint without a case here would count nothing and raise no error, so a new GuildHint
        // needs its own line.
        switch (hint)
        {
            case GuildHint.Chat:
                // Counted as the welcome on joining, under "clubs_dialog", and not under
                // "club_ftue" like Info and Members.
                Count("join", "actor", "welcome", counter: ClubsDialog);
                break;
            case GuildHint.Info:
                Count(ClubFtue, "info_button", View);
                break;
            case GuildHint.Members:
                Count(ClubFtue, "member_context", View);
                break;
            case GuildHint.Requests:
                Count("request_ftue", "request_info", View);
                break;
            case GuildHint.Trophies:
                // Trophies and leagues belong to the leaderboard, whose own taxonomy names their
                // counts.
                GuildsLeaderboardTaxonomy.TrackLeaderboardTrophyTooltipFtueViewed();
                break;
            case GuildHint.Leagues:
                GuildsLeaderboardTaxonomy.TrackLeaderboardLeagueTooltipFtueViewed();
                break;
        }
    }

    public static void TrackHintClicked(GuildHint hint)
    {
        // Chat, Requests and Leagues have no click count; for them this does nothing. Each case
        // repeats the words of its view with "click" in place of "view", so that the pairs match.
        switch (hint)
        {
            case GuildHint.Info:
                Count(ClubFtue, "info_button", Click);
                break;
            case GuildHint.Members:
                Count(ClubFtue, "member_context", Click);
                break;
            case GuildHint.Trophies:
                GuildsLeaderboardTaxonomy.TrackLeaderboardTrophyTooltipFtueClicked();
                break;
        }
    }

    /// <summary>
    /// In this pair and those that follow, view and click differ in clazz only. Change the other
    /// words in one, and its partner no longer matches.
    /// </summary>
    public static void TrackEditFTUEViewed() => Count(ClubFtue, "edit_button", View);

    public static void TrackEditFTUEClicked() => Count(ClubFtue, "edit_button", Click);

    /// <summary>
    /// The introduction is counted without a club id. "overlay" here and "multi_panel" below tell
    /// its two parts apart.
    /// </summary>
    public static void TrackMainIntroFTUEViewed() => Counters.Count(Clubs, "intro_ftue", "overlay", View);

    public static void TrackMainIntroFTUEClicked() => Counters.Count(Clubs, "intro_ftue", "overlay", Click);

    public static void TrackIntroSlidesFTUEViewed() => Counters.Count(Clubs, "intro_ftue", "multi_panel", View);

    public static void TrackIntroSlidesFTUEClicked() => Counters.Count(Clubs, "intro_ftue", "multi_panel", Click);

    public static void TrackCreateSuccessFTUEViewed() => Count("create_ftue", "overlay", View);

    public static void TrackCreateSuccessFTUEClicked() => Count("create_ftue", "overlay", Click);

    public static void TrackJoinWelcomeViewed() => Count("join_ftue", "congrats_next_button", View);

    public static void TrackJoinWelcomeClicked() => Count("join_ftue", "congrats_next_button", Click);

    /// <summary>
    /// The second step of "join_ftue": the phylum tells the reward from the congratulation before
    /// it.
    /// </summary>
    public static void TrackJoinCoinRewardViewed() => Count("join_ftue", "reward_next_button", View);

    public static void TrackJoinCoinRewardClicked() => Count("join_ftue", "reward_next_button", Click);

    /// <summary>
    /// Uses the same phylum as the welcome after joining, so only the kingdom "leader_ftue"
    /// separates them.
    /// </summary>
    public static void TrackLeaderPromotionViewed() => Count("leader_ftue", "congrats_next_button", View);

    public static void TrackLeaderPromotionClicked() => Count("leader_ftue", "congrats_next_button", Click);

    /// <param name="action">"view" or "click".</param>
    public static void TrackOfficerPromotionScreen(string action) =>
        Count("new_officer_ftue", "you_are_new_officer", action);

    /// <summary>
    /// The index goes out as given, with nothing added: 0 is counted as "0".
    /// </summary>
    public static void TrackMultiPanelOfficerFTUE(int index, string action) =>
        Count("officer_ftue", "introducing_club_officers", action, ToStringInvariant(index));

    /// <param name="isContinued">By the button; else the player has closed them beside it.</param>
    public static void TrackChatRulesClosed(bool isContinued) =>
        Count(ClubFtue, "chat_rules", isContinued ? "continue" : "dismiss", counter: "flows");

    /// <summary>
    /// Both banner counts pass through here, so that they differ in the kingdom alone. No club id
    /// goes along, whether or not the player has a club.
    /// </summary>
    private static void CountBanner(string action, bool rewardAvailable) =>
        Counters.Count(Clubs, action, "value_prop_banner", rewardAvailable ? "with_reward" : "without_reward");

    /// <summary>With the player's club.</summary>
    private static void Count(
        string kingdom,
        string? phylum = null,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string counter = Clubs
    ) => Counters.Count(counter, kingdom, phylum, clazz, family, genus, ClubId);
}
