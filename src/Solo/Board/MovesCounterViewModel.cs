namespace Lexaloo.Solo;

/// <summary>
/// The moves that the player has left. They count down once the last one was shown, and stand out at the start.
/// </summary>
public sealed class MovesCounterViewModel : BoardPartViewModel
{
    /// <summary>It doesn't reach what stands beside it.</summary>
    private const float LargeScale = 1.08f;

    private const float ScaleSeconds = 0.1f;

    private Sequence? _sequence;

    /// <summary>Grows for a moment.</summary>
    [Set, RequireField]
    public Box? Label { get; set; }

    public int MovesRemaining { get; private set; }

    public string TextKey =>
        MovesRemaining switch
        {
            0 => "solo_moves_none",
            1 => "solo_moves_left_one",
            _ => "solo_moves_left",
        };

    public MovesRemainingStrength MovesStrength =>
        MovesRemaining switch
        {
            0 => MovesRemainingStrength.NoMoves,
            1 => MovesRemainingStrength.Low,
            < 4 => MovesRemainingStrength.Medium,
            _ => MovesRemainingStrength.High,
        };

    private int MovesOfGame => Math.Max(Simulation?.GetRemainingMoveCount() ?? 0, 0);

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        var hasBegun =
            change is
            {
                PreviousState: GameboardUIState.Inactive
                    or GameboardUIState.AwaitingGameBoardEntrySequence
                    or GameboardUIState.TransitioningBoard,
                NextState: GameboardUIState.Idle
            };
        // On its way out the board keeps what it shows.
        if (
            change.NextState is GameboardUIState.AnimatingMove or GameboardUIState.Inactive
            || (MovesOfGame == MovesRemaining && !hasBegun)
        )
            return;
        _sequence?.Kill(complete: true);
        _sequence = new Sequence()
            .Append(Label!.ScaleTo(LargeScale, ScaleSeconds))
            .Call(Show)
            .Insert(4 * ScaleSeconds, Label!.ScaleTo(1, ScaleSeconds));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Show();
    }

    protected override void OnDestroyed()
    {
        _sequence?.Kill();
        base.OnDestroyed();
    }

    private void Show()
    {
        MovesRemaining = MovesOfGame;
        NotifyEverything();
    }
}
