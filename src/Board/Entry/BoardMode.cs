using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>
/// How a mode of the game shows itself around its board. A feature overrides what differs from the classic game, and adds
/// it to <see cref="GameUIManager.AddMode"/>. What players may do in it says <see cref="GameMode"/>.
/// </summary>
public class BoardMode(DialogManager dialogs)
{
    protected DialogManager Dialogs => dialogs;

    /// <summary>Whether the player is asked, or told of the opponent, before the board opens.</summary>
    public virtual bool ShouldShowStartOfGame(GameModel game) =>
        game is { IsOutOfSync: false, IsGameOver: false, HasAcceptedInvite: false, LocalPlayerDidMove: false }
        // The player has just agreed to a game with an old friend.
        && !(game is { IsAutostartFriend: true, IsCreatedByLocalPlayer: true } && !game.IsLocalGame());

    /// <summary>Whoever has asked for the game wants it.</summary>
    public virtual bool RequiresAccept(GameModel game) => game is { IsCreatedByLocalPlayer: false, IsOwnMotd: false };

    /// <summary>In which kind of game the two go on.</summary>
    public virtual GameType FindRematchType(GameModel previousGame) => previousGame.GameType;

    /// <param name="coordinator">Hears what the player says.</param>
    /// <returns>None to open the board at once.</returns>
    public virtual DialogController? OpenStartOfGame(GameModel game, GameboardEntryCoordinator coordinator) =>
        game.IsAutostartFriend
            ? dialogs.SpawnDialogWithData<StartOfGameAutoStartFriendsViewModel>(game, coordinator)
            : dialogs.SpawnDialogWithData<StartOfGameClassicViewModel>(game, coordinator);

    /// <summary>Has the player choose what changes the game's rules, before the board opens.</summary>
    /// <param name="coordinator">Shows him the choice on his way.</param>
    /// <returns>False when he doesn't want to, or can't.</returns>
    public virtual Task<bool> ChooseRules(GameModel game, GameboardEntryCoordinator coordinator) =>
        Task.FromResult(true);

    public virtual DialogController? OpenEndOfGame(GameSimulation simulation) =>
        dialogs.SpawnDialogWithData<EndOfGameClassicViewModel>(null, [simulation]);

    /// <summary>By which name the player knows him there.</summary>
    public virtual string NameOpponent(GameModel game) => game.Opponent?.DisplayName ?? "";

    /// <summary>His face there. None where he shows his own.</summary>
    public virtual AssetRef<object>? FindOpponentPicture(GameModel game) => null;

    /// <summary>Where "back" leads from the board, unless it is where the player came from.</summary>
    public virtual BackNavigationParams? FindWayBack(GameModel game) => null;

    /// <summary>Whether the player may go back from the board. A move is seen to its end, and the result as it comes.</summary>
    public virtual bool MayLeave(GameSimulation simulation, GameboardUIState state) =>
        state
            is not (
                GameboardUIState.AnimatingMove
                or GameboardUIState.ShowingAd
                or GameboardUIState.GameFinishing
                or GameboardUIState.SoloSeriesGameFinishing
                or GameboardUIState.LegendaryLadderGameFinishing
            );

    /// <summary>The player leaves the board by himself.</summary>
    public virtual void OnBack() { }

    /// <summary>Tells the player why there is no new game, where the mode has reasons of its own.</summary>
    /// <returns>False to leave it to the board's own words.</returns>
    public virtual bool ShowCreateError(CreateGameException refusal, HqxId opponent) => false;

    /// <summary>For a mode that counts taps around its board by itself, too.</summary>
    public virtual void CountTap(GameSimulation simulation, GameboardTap tap) { }

    /// <summary>A power of the player has marked the letters for his blank that make words.</summary>
    /// <param name="fitting">So many.</param>
    public virtual void CountBlankCheck(int fitting) { }

    /// <summary>Tells the player which power has marked them.</summary>
    public virtual void ExplainBlankCheck() { }

    /// <summary>Tells how the mode is played. None where that is nothing new.</summary>
    public virtual Action? Explain => null;

    /// <summary>Whether a turn can also end without a word.</summary>
    public virtual bool MaySkipTurn => true;

    /// <summary>Whether the player can buy something for his coins there.</summary>
    public virtual bool ShowsCoins => true;

    /// <summary>Where the player goes on with other games; else he only plays on this board.</summary>
    public virtual bool LeadsToNextGame => true;

    /// <summary>Decides what the board does next.</summary>
    public virtual GameboardUIStateCoordinator CreateCoordinator(GameboardContext context) => new(context);

    public virtual bool MayResign(GameSimulation simulation) => simulation.SimulationState != SimulationState.GameOver;

    /// <summary>Asks whether the player really gives up.</summary>
    /// <param name="resign">Does it.</param>
    public virtual DialogController? AskToResign(GameModel game, Action resign) =>
        dialogs.SpawnStandardDialog(
            // Before both have moved, nobody wins.
            game.Moves.Count < 2
                ? "PlayResignUnplayedDialog"
                : "PlayResignMoveDialog",
            resign
        );
}
