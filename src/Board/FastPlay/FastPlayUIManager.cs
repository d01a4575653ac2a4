/*
 * Opens the fast play dialog and grades how urgent a move is, both from the board's state at the
 * time of the call. The popup entry pairs ShouldShowToaster with ShowToaster, while
 * FastPlayButtonViewModel calls ShowToaster directly and so skips the check of the game type.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Board;

/// <summary>Says how much time a short game leaves for a move: in the first one by itself, and at a tap on the clock.</summary>
public sealed class FastPlayUIManager : InjectableBase, IPopupSource
{
    private const float LowUrgencyMultiplier = 0.5f;
    private const int MinuteInSeconds = 60;
    private const int HourInSeconds = 3600;

    private readonly GameboardManager _gameboard;
    private readonly DialogManager _dialogs;
    private readonly ConfigManager _config;

    public FastPlayUIManager(GameboardManager gameboard, DialogManager dialogs, ConfigManager config)
    {
        (_gameboard, _dialogs, _config) = (gameboard, dialogs, config);
        Init(gameboard, dialogs, config);
    }

    public IEnumerable<PopupConfig> Popups => [new("FastPlayToaster", ShouldShowToaster, ShowToaster)];

    private GameModel? Game => _gameboard.GameboardState?.Simulation.Game as GameModel;

    public async Task<bool> ShouldShowToaster()
    {
        await WhenInitialized;
        return Game is { GameType: GameType.FastPlay, IsGameOver: false };
    }

    public DialogController? ShowToaster() =>
        _dialogs.SpawnDialogWithData<FastPlayInfoDialogViewModel>(_gameboard.GameboardState);

    public TimerUrgencyLevel GetUrgencyLevel()
    {
        if (Game is not { } game)
            return TimerUrgencyLevel.None;
        var whole = _config.CurrentConfiguration.FastModeTimeBetweenMovesInSeconds;
        var left = whole - game.GetTimeSinceLastActionInSeconds();
        // The first arm that fits wins, so the fixed limits go before the share of the whole time.
        // With 86400 seconds in all, 50000 left give None, 40000 Low, 3000 Medium and 59 High.
        // Once the time is overrun the rest is negative, which is High too.
        return left switch
        {
            < MinuteInSeconds => TimerUrgencyLevel.High,
            < HourInSeconds => TimerUrgencyLevel.Medium,
            _ when left < whole * LowUrgencyMultiplier => TimerUrgencyLevel.Low,
            _ => TimerUrgencyLevel.None,
        };
    }
}
