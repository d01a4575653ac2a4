using Lexaloo.App;
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Game;

/// <summary>Says what the second layout of the games list shows, and what the board does after a move. Asked anew each time.</summary>
public sealed class IRAManager : InjectableBase
{
    private static readonly GamesListSectionType[] DefaultOrdering =
    [
        GamesListSectionType.EventCarousel,
        GamesListSectionType.Results,
        GamesListSectionType.YourTurn,
        GamesListSectionType.FlashSoloChallengeCreateYourTurn,
        GamesListSectionType.SoloChallengeCreateYourTurn,
        GamesListSectionType.MatchOfTheDay,
        GamesListSectionType.GameMode,
        GamesListSectionType.Discover,
        GamesListSectionType.TheirTurn,
        GamesListSectionType.CompletedGames,
    ];

    private readonly ExvoManager _experiments;

    public IRAManager(ExvoManager experiments)
    {
        _experiments = experiments;
        Init(experiments);
    }

    public bool IsEnabled => Read(ExvoOptimizations.IraHomeScreen, "enabled", false);

    /// <summary>Whether sections fold up that have more games than the counts below.</summary>
    public bool TurnCollapseEnabled => OfLayout("collapse_enabled");

    public int YourTurnCollapseCount => Read(ExvoOptimizations.TurnCollapse, "your_turn_collapse_count", 0);

    public int TheirTurnCollapseCount => Read(ExvoOptimizations.TurnCollapse, "their_turn_collapse_count", 0);

    public int CompletedGamesCollapseCount => Read(ExvoOptimizations.TurnCollapse, "completed_games_collapse_count", 0);

    public int ResultsCollapseCount => Read(ExvoOptimizations.TurnCollapse, "results_collapse_count", 0);

    public bool FriendsIconEnabled => OfLayout("friend_icon_enabled");

    /// <summary>Whether events have cards of their own above the games.</summary>
    public bool EventCarouselEnabled => OfLayout("event_carousel_enabled");

    public bool GameListOrderingEnabled => OfLayout("gamelist_ordering_v2_enabled");

    public bool IncludeMotdInDiscoverCarousel =>
        IsEnabled && Read(ExvoOptimizations.GamelistOrderingV2, "motd_in_discover_carousel", false);

    public bool ShowSoloChallengeInEventCarousel =>
        IsEnabled && Read(ExvoOptimizations.GamelistOrderingV2, "so_chal_in_carousel", false);

    /// <summary>Names that nobody knows are passed over.</summary>
    public IReadOnlyList<GamesListSectionType> GameListDefaultOrdering =>
        _experiments
            .GetOptimization(ExvoOptimizations.GamelistOrderingV2)
            ?.GetJSONVariable<string[]>("default_ordering")
            is { } names
            ?
            [
                .. names
                    .Select(static name => name.StringEnumOrDefault<GamesListSectionType>())
                    .Where(static type => type != GamesListSectionType.None),
            ]
            : DefaultOrdering;

    /// <summary>Whether the board shows how far the player's goals are.</summary>
    public bool IsGoalTrackingEnabled => Read(ExvoOptimizations.Gameboard, "goals_progress", false);

    /// <summary>Whether prizes of small goals come by themselves.</summary>
    public bool IsGoalClaimingEnabled => Read(ExvoOptimizations.Gameboard, "rp_minigoal_autoclaim", false);

    /// <summary>Whether a tap skips what the board shows after a move.</summary>
    public bool IsAfterTurnAnimationsUpdateEnabled =>
        Read(ExvoOptimizations.Gameboard, "after_turn_animations_update", false);

    private bool OfLayout(string variable) => IsEnabled && Read(ExvoOptimizations.IraHomeScreen, variable, false);

    private T Read<T>(ExvoOptimization experiment, string variable, T missing)
        where T : struct =>
        _experiments.GetOptimization(experiment) is { } found ? found.GetOrDefaultVariable(variable, missing) : missing;
}
