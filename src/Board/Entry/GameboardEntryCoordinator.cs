using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Conditions;
using Lexaloo.Common.CrashReports;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Leads to the board of a game, one at a time: its words and moves are ready before the screen comes.</summary>
public sealed class GameboardEntryCoordinator(
    GameboardManager gameboardManager,
    NavigationManager navigationManager,
    FavorableStartingHandsManager startingHands,
    DialogManager dialogManager
)
{
    private DialogController? _loadingPage;

    /// <summary>What holds the board closed to the player.</summary>
    public MultiToggler<GameboardEntryDisabler> GameboardEntryDisabler { get; } = new();

    public GameboardEntryState State
    {
        get;
        private set
        {
            CrashReporter.LeaveBreadcrumb(
                "Gameboard Entry Coordinator State Changed",
                new Dictionary<string, object?> { ["from"] = field, ["to"] = value }
            );
            field = value;
        }
    }

    public bool IsBusy => State != GameboardEntryState.Idle;

    /// <returns>Whether the way was free. Then no other game is entered before the new one is there.</returns>
    public bool TriggerCreateGame()
    {
        if (IsBusy)
            return false;
        State = GameboardEntryState.AwaitingGameCreate;
        _loadingPage = dialogManager.ShowLoadingPage();
        return true;
    }

    /// <summary>The new game is entered already, or there is none.</summary>
    public void TriggerCreationEnded()
    {
        CloseLoadingPage();
        if (State == GameboardEntryState.AwaitingGameCreate)
            State = GameboardEntryState.Idle;
    }

    /// <returns>Whether the player is at the board.</returns>
    public async Task<bool> TriggerEnterGameboard(GameModel game, string source, bool showChat)
    {
        if (State is not (GameboardEntryState.Idle or GameboardEntryState.AwaitingGameCreate))
            return false;
        State = GameboardEntryState.CreateGameSimulation;
        try
        {
            if (await gameboardManager.PreloadGame(game, showErrorDialogs: true) is not { } simulation)
                return false;
            State = GameboardEntryState.Gameboard;
            // What is asked for while the player is on another way is dropped.
            await navigationManager.WhenNotNavigating;
            CloseLoadingPage();
            return await navigationManager.NavigateToAsync(
                NavigationRoute.Gameboard,
                new GameboardNavigationRouteParameters(game, source)
                {
                    GameSimulation = simulation,
                    ShowChat = showChat,
                    StartingTileRackWord = game
                        is { IsPracticePartnerFavorableHandGame: true, LocalPlayerDidMove: false }
                        ? startingHands.GetTileSorting(game)
                        : null,
                }
            );
        }
        catch (Exception e)
        {
            Log<GameboardEntryCoordinator>.Error(e, "Fatally failed to enter gameboard.");
            return false;
        }
        finally
        {
            CloseLoadingPage();
            State = GameboardEntryState.Idle;
        }
    }

    private void CloseLoadingPage()
    {
        _loadingPage?.Close();
        _loadingPage = null;
    }
}
