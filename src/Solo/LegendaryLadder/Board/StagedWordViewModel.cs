using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>
/// Shows what the word on the board would bring. While a move is played its tiles lie there twice, so this is read at the
/// end of the frame.
/// </summary>
public abstract class StagedWordViewModel
    : BoardPartViewModel,
        ILateStep,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>,
        IEventSubscriber<SimulationChangedEvent>
{
    private bool _hasChanged;

    protected int StagedScore { get; private set; }

    /// <summary>The part of it that abilities bring.</summary>
    protected int StagedBonus { get; private set; }

    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData) => _hasChanged = true;

    public void OnEvent(SimulationChangedEvent eventData) => _hasChanged = true;

    void ILateStep.LateStep()
    {
        if (!_hasChanged)
            return;
        _hasChanged = false;
        var board = Gameboard?.GameboardState;
        var counts =
            board?.GetStagedMoveState() == StagedMoveState.ValidPlacement
            && !board.IsWordUnfinished
            && board.GetInvalidWords() is [];
        StagedScore = counts ? board!.GetStagedMoveScore() : 0;
        StagedBonus = counts ? board!.GetStagedMoveBonus() : 0;
        ShowChange();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameboardStagedMoveUpdatedEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        NotifyEverything();
    }

    protected abstract void ShowChange();
}
