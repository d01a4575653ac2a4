/*
 * Works out where a tap on a goal should lead, and returns it as link parameters without
 * navigating itself. GetLinkParameters first looks in the table of fixed screens, then tries the
 * goals with rules of their own, and otherwise seeks a game in which the player is to move. The
 * searches read the open game and the game lists afresh on each call, so the same goal can lead
 * elsewhere after a move. Where no game fits, each path falls back to a screen, so a link always
 * comes back.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Goals;

// Where a player gets on with a goal.
public sealed partial class PersonalGoalsListUIManager
{
    /// <summary>All others are reached in a game.</summary>
    private static readonly Dictionary<ChallengeGoalType, DeepLinkScreen> Screens = new()
    {
        // Word wheels rest at weekends, and all other puzzles stand there too.
        [ChallengeGoalType.CasualGames] = DeepLinkScreen.EventsTab,
        [ChallengeGoalType.ClaimDailyGoals] = DeepLinkScreen.PersonalGoalsScreen,
        [ChallengeGoalType.ClaimPersonalDailyGoals] = DeepLinkScreen.PersonalGoalsScreen,
        [ChallengeGoalType.DailyBoardGoal] = DeepLinkScreen.GameboardDailyChallenge,
        [ChallengeGoalType.DefeatSoloSeriesBot] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.DiscoverGamesCreated] = DeepLinkScreen.GameList,
        [ChallengeGoalType.SoloSeriesChallengeCompletion] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesMasteryStarsGoal] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesTierCompletion] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.SoloSeriesTierUnlockGoal] = DeepLinkScreen.SoloChallengeLadder,
        [ChallengeGoalType.NewGamesCreated] = DeepLinkScreen.CreateGame,
        [ChallengeGoalType.NewPeople] = DeepLinkScreen.CreateGame,
        [ChallengeGoalType.QuickPlayEventStar] = DeepLinkScreen.QuickPlayEvents,
        [ChallengeGoalType.QuickPlayEventWins] = DeepLinkScreen.QuickPlayEvents,
        [ChallengeGoalType.WordSearchGamesComplete] = DeepLinkScreen.WordSearch,
    };

    /// <summary>The one on the board, or from which the player has come here.</summary>
    private GameModel? OpenGame =>
        (
            _gameboard.GameboardState?.GameboardNavigationRouteParameters
            ?? _navigation.CurrentRoute.Value?.Parameters?.BackNavigationParams?.NavigationParams
                as GameboardNavigationRouteParameters
        )?.GameModel as GameModel;

    /// <summary>
    /// The table wins over the arms below it. The last arm prefers a VadevIdeve game to a classic
    /// one, even when a classic game is open: with one of each waiting, the link goes to the
    /// VadevIdeve game. For ChallengeType.Weekly that search is skipped and the classic game is
    /// taken; a null challenge doesn't skip it.
    /// </summary>
    public DeepLinkParameters GetLinkParameters(ChallengeGoalType goal, ChallengeType? challenge = null) =>
        goal switch
        {
            _ when Screens.TryGetValue(goal, out var screen) => GetLinkTo(screen),
            ChallengeGoalType.ClubCollectXTrophiesGoal => GetLinkParametersToYourTurnTrophyGame(),
            ChallengeGoalType.ClubMatesMove => GetLinkParametersToYourTurnClubmateGame(),
            ChallengeGoalType.RematchGamesCreated => GetLinkParametersToRematch(),
            ChallengeGoalType.WeeklyChallengeCompletion => GetLinkTo(
                DeepLinkScreen.GameList,
                DeepLinkSection.WeeklyChallenge
            ),
            _ => (challenge == ChallengeType.Weekly ? null : FindYourTurnGame(GameType.VadevIdeve)) is { } superScore
                ? GetLinkTo(superScore)
                : LinkToNextYourTurnGame(),
        };

    private static DeepLinkParameters GetLinkTo(DeepLinkScreen screen, DeepLinkSection? section = null) =>
        new()
        {
            LxAction = DeepLinkAction.Navigate,
            LxScreenEnum = screen,
            LxSection = section,
        };

    private static DeepLinkParameters GetLinkTo(GameModel game) =>
        new() { LxAction = DeepLinkAction.Game, LxGameID = game.Id };

    /// <summary>
    /// Empty when there is no source of games or it has no such section, so callers can count and
    /// search without null checks.
    /// </summary>
    private IReadOnlyList<GameModel> GamesIn(GamesListSectionType section) =>
        _games()?.GetGamesInSection(section) ?? [];

    /// <summary>
    /// With no classic game waiting for a move, the player is led to start one.
    /// </summary>
    private DeepLinkParameters LinkToNextYourTurnGame() =>
        FindYourTurnGame(GameType.Classic) is { } game ? GetLinkTo(game) : GetLinkTo(DeepLinkScreen.CreateGame);

    /// <summary>Who comes from a game in which he is to move goes back to it.</summary>
    private GameModel? FindYourTurnGame(GameType type) =>
        OpenGame is { IsLocalPlayersTurn: true, IsGameOver: false } open && open.GameType == type
            ? open
            : GamesIn(GamesListSectionType.YourTurn).FirstOrDefault(game => game.GameType == type);

    /// <summary>
    /// Only asks whether a section has games and opens the list there, leaving the choice to the
    /// player. Results come before CompletedGames; with both empty, the player is led to create a
    /// game.
    /// </summary>
    private DeepLinkParameters GetLinkParametersToRematch() =>
        GamesIn(GamesListSectionType.Results).Count > 0 ? GetLinkTo(DeepLinkScreen.GameList, DeepLinkSection.Results)
        : GamesIn(GamesListSectionType.CompletedGames).Count > 0
            ? GetLinkTo(DeepLinkScreen.GameList, DeepLinkSection.CompletedGames)
        : GetLinkTo(DeepLinkScreen.CreateGame);

    /// <summary>Points bring trophies, and the game that has waited longest comes first.</summary>
    private DeepLinkParameters GetLinkParametersToYourTurnTrophyGame() =>
        FindOldestYourTurnGame(static _ => true) is { } game
            ? GetLinkTo(game)
            : new()
            {
                LxAction = DeepLinkAction.Navigate,
                LxScreenEnum = DeepLinkScreen.Guilds,
                LxTab = DeepLinkTab.Chat,
            };

    /// <summary>
    /// Unlike the trophy link, this one prefers the open game to the one that has waited longest.
    /// </summary>
    private DeepLinkParameters GetLinkParametersToYourTurnClubmateGame()
    {
        // Checked here and not through FindYourTurnGame, which knows nothing of opponents and
        // could return a game against someone outside the club.
        if (
            OpenGame is { IsLocalPlayersTurn: true, IsGameOver: false, GameType: GameType.Classic } open
            && IsAgainstClubmate(open)
        )
            return GetLinkTo(open);
        return FindOldestYourTurnGame(IsAgainstClubmate) is { } game
            ? GetLinkTo(game)
            : GetLinkTo(DeepLinkScreen.Guilds);
    }

    /// <summary>
    /// False without an opponent or without club data, so such games are passed over.
    /// </summary>
    private bool IsAgainstClubmate(GameModel game) =>
        game.Opponent is { } opponent && _clubs()?.IsPlayerInGuild(opponent.BriskoAccountId) == true;

    /// <summary>
    /// Takes the smallest timestamp among classic games that fit: of 300, 100 and 200 it picks 100.
    /// MinBy gives null when none fits, which callers turn into their fallback screen.
    /// </summary>
    private GameModel? FindOldestYourTurnGame(Func<GameModel, bool> fits) =>
        GamesIn(GamesListSectionType.YourTurn)
            .Where(game => game.GameType == GameType.Classic && fits(game))
            .MinBy(static game => game.LastGameActionTimestamp);
}
