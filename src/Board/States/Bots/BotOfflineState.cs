using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Nothing goes on without a connection. The player is told each time, and may leave.</summary>
/// <param name="dialog">The row that says so.</param>
public sealed class BotOfflineState(BotUIStatesCoordinator coordinator, GameboardUIState state, string dialog)
    : ObservableStateHandler<GameboardUIState>(coordinator.Tools.IsOnline)
{
    private DialogController? _dialog;

    public override GameboardUIState State => state;

    /// <summary>From there it goes on as the game stands then.</summary>
    protected override GameboardUIState NextState => GameboardUIState.Idle;

    protected override bool OnEnter()
    {
        _dialog = coordinator.ShowOfflineDialog(dialog);
        return base.OnEnter();
    }

    protected override void OnExit()
    {
        _dialog?.Close();
        _dialog = null;
        base.OnExit();
    }
}
