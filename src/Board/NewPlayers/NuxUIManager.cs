using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Leads new players through their first game with hints.</summary>
public sealed class NuxUIManager : InjectableBase, IPopupSource
{
    public const string SpellAWord = "spellAWord";
    public const string BonusTiles = "bonusTiles";
    public const string LetterTile = "letterTile";
    public const string WhileWaiting = "whileWaiting";

    /// <summary>For who has a choice of them.</summary>
    public const string TileStyles = "tileStyles";

    private const int MovesOfBeginner = 5;

    private readonly GameboardManager _board;
    private readonly GamesManager _games;

    public NuxUIManager(GameboardManager board, GamesManager games)
    {
        (_board, _games) = (board, games);
        Init(board, games);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            Hint("SpellAWordFtue", SpellAWord, () => !HasPlayed),
            Hint("BonusTilesFtue", BonusTiles, static () => true),
            Hint("LetterTileFtue", LetterTile, static () => true),
            Hint("VisitGameMenuFtue", WhileWaiting, () => IsWaiting),
        ];

    /// <returns>Whether there was room for it.</returns>
    public static bool Show(string tooltipKey)
    {
        var hint = new NuxTooltipEvent(tooltipKey);
        GameEventBus.Instance.Dispatch(hint);
        return hint.IsShown;
    }

    private PopupConfig Hint(string popup, string tooltipKey, Func<bool> isDue) =>
        new(popup, () => ShouldShow() && isDue(), () => Show(tooltipKey)) { IsHint = true };

    private bool HasPlayed => _games.AllGames.Any(static game => game.LastTurnOfLocalPlayer is not null);

    /// <summary>
    /// The opponent may have answered already. A computer player does so before anybody could read the hint, unless it is one
    /// of the games with which the player begins.
    /// </summary>
    private bool IsWaiting =>
        _board.GameSimulation is { Game: GameModel { GameType: GameType.Classic } game, IsLocalPlayersTurn: false }
        && (!game.IsAgainstBot || game.CreateType == nameof(GameCreateType.NuxStartGameDialog));

    /// <summary>Who has played some words, on another device too, knows all this.</summary>
    private bool ShouldShow() =>
        _board.GameSimulation?.Game.GameType is GameType.Classic or GameType.SoloSeries
        && _games.NumLifetimePvpMovesMadeByLocalPlayer < MovesOfBeginner;
}
