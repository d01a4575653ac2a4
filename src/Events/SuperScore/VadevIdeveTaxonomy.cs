/*
 * Turns what happens in super score into calls of Counters.Count. It keeps no state: event, games
 * and active game are read from ModelRoot.Instance at the moment of the call, so it matters when a
 * caller counts. Dialogs, tooltips and banners go through the private Count, which files them
 * under "vadev_ideve", while game creations, boosts and carousels name their own group. For a new
 * game the room left is the cap less the running games, 10 - 4 = 6 for instance, and an empty text
 * when no cap is known.
 */
namespace Lexaloo.Events;

/// <summary>Counts what players make of super score.</summary>
public static class VadevIdeveTaxonomy
{
    /// <summary>
    /// Needs a ModelRoot.Instance, so nothing that reads the event may be counted before there is
    /// one.
    /// </summary>
    private static VadevIdeveManager Event => ModelRoot.Instance!.VadevIdeveManager;

    /// <summary>
    /// Empty when no event runs, since a null id adds nothing to the text.
    /// </summary>
    private static string Challenge => $"{Event.VadevIdeveChallengeModel?.Id}";

    /// <summary>
    /// Game and event together, as "42-7". When the event is over but the game is still open, it is
    /// "42-".
    /// </summary>
    private static string Game => $"{ModelRoot.Instance!.GameboardManager.ActiveGameId.Value}-{Challenge}";

    /// <param name="dialog">"start_event_dialog", "start_3_games", "event_ending_soon" or "event_ended".</param>
    /// <param name="action">"view", "click" or "dismiss".</param>
    public static void TrackDialog(string dialog, string action, int? gamesStarted = null) =>
        Count(action, dialog, gamesStarted is { } count ? $"{count}" : null, attribute: Challenge);

    /// <param name="action">"view", "click" or "dismiss".</param>
    public static void TrackHub(string action, string entryPoint) =>
        Count(
            action,
            "hub_dialog",
            entryPoint,
            genus: $"{Event.VadevIdeveChallengeModel?.Progress?.FirstOrDefault()?.Progress}",
            attribute: Challenge,
            value: Event.VadevIdeveGames.Count()
        );

    /// <summary>What the board explains, as "moves_left_tooltip".</summary>
    public static void TrackTooltip(string name) => Count("view", name, attribute: Game);

    /// <summary>
    /// One method for both ends of the dialog: true counts a view, false a dismissal.
    /// </summary>
    public static void TrackMysteryTileInfoDialog(bool isOpening) =>
        Count(isOpening ? "view" : "dismiss", "mystery_tile_dialog", attribute: Game);

    public static void TrackSuperAbilityIconTap() => Count("view", "super_ability_dialog", attribute: Game);

    public static void TrackLastMoveBanner() => Count("view", "final_turn_banner", attribute: Game);

    /// <summary>
    /// Carries neither game nor event, unlike the counts around it.
    /// </summary>
    public static void TrackRewardClaim() => Count("claim", "reward");

    /// <summary>
    /// The number of finished steps goes in as text, in the place where TrackDialog has the number
    /// of games.
    /// </summary>
    public static void TrackInlineGoalProgressNotification(int progress) =>
        Count("view", "inline_goal_notif", $"{progress}");

    /// <summary>Which game waited for the player behind the hub's button.</summary>
    public static void TrackHubClickWithMovesAvailable(GameModel game) =>
        Counters.Count(
            "session",
            "warm_start",
            "vadev_ideve_hub_dialog",
            value: game.Opponent?.HqxId.Value,
            attribute: $"{game.Id}-{Challenge}"
        );

    /// <param name="action">"view" or "click".</param>
    public static void TrackEndOfDialog(string action, GameModel? game) =>
        Count(action, "eog_screen", GetEOGViewClass(GameListUIUtils.GetGameOverType(game)), attribute: $"{game?.Id}");

    /// <param name="carousel">"feature_carousel" or "event_carousel".</param>
    /// <param name="action">"view" or "click".</param>
    public static void TrackCarousel(string carousel, string action) =>
        Counters.Count("flows", carousel, "vadev_ideve", action, attribute: Challenge);

    /// <summary>
    /// Used in place of TrackCarousel when the event's card is tapped on the events' screen.
    /// </summary>
    public static void TrackEventsTabClicked() => Count("click", "pre_ira_events_tab");

    /// <summary>
    /// Without a known cap IsAtMaxGames is false, as a comparison with null is, so this counts
    /// "below_game_cap".
    /// </summary>
    public static void TrackCreateGameDialogVadevIdeveTabClick() =>
        Count("profile_ce_tab", Event.IsAtMaxGames ? "at_game_cap" : "below_game_cap");

    /// <param name="way">On which the player came to the game, as "vadev_ideve_hub_dialog".</param>
    /// <param name="countsRoom">Whether it matters how many such games he can still have.</param>
    public static void TrackGameCreate(
        string way,
        HqxId opponent,
        bool isCreated,
        bool countsRoom = true,
        LocaleCode? language = null
    ) =>
        Counters.Count(
            "new_game_creations",
            way,
            isCreated ? "succeeded" : "failed",
            countsRoom
                ? $"{Event.VadevIdeveChallengeModel?.Config?.GameCapLimit - Event.VadevIdeveGames.Count()}"
                : null,
            genus: language?.ToString(),
            value: opponent.Value
        );

    /// <summary>
    /// The reason stands where TrackGameCreate puts the room left, so the two kinds of "failed"
    /// differ in that field and in the way.
    /// </summary>
    public static void TrackGameCreateFail(string reason) =>
        Counters.Count("new_game_creations", "vadev_ideve", "failed", reason);

    /// <summary>
    /// The remaining uses and the number of moves are read now. VadevIdeveManager calls this when
    /// it hears that the item was used.
    /// </summary>
    public static void TrackPowerupUsage(string boost, GameModel game) =>
        Counters.Count(
            "currency",
            "boosts",
            boost,
            "activated",
            "vadev_ideve",
            $"{ModelRoot.Instance!.EconomyManager.GetRemainingUses(boost)}",
            game.Moves.Count,
            $"{game.Id}"
        );

    /// <summary>
    /// Both timeouts give the same class, whoever was late, and a declined game counts as tied. A
    /// type not named here gives an empty text.
    /// </summary>
    private static string GetEOGViewClass(GameOverType reason) =>
        reason switch
        {
            GameOverType.YouTimedOut or GameOverType.TheyTimedOut => "timed_out",
            GameOverType.YouResigned or GameOverType.TheyWon => "lost",
            GameOverType.TheyResigned or GameOverType.YouWon => "won",
            GameOverType.YouDeclined or GameOverType.TheyDeclined or GameOverType.YouTied => "tied",
            _ => "",
        };

    /// <summary>
    /// Puts "vadev_ideve" in front, so the caller's action comes second and the thing it happened
    /// to third. Values left out are passed on as null.
    /// </summary>
    private static void Count(
        string kingdom,
        string phylum,
        string? clazz = null,
        string? genus = null,
        string? attribute = null,
        long? value = null
    ) => Counters.Count("vadev_ideve", kingdom, phylum, clazz, genus: genus, value: value, attribute: attribute);
}
