namespace Lexaloo.Board;

/// <summary>A player's points. They wait while a move is shown, and then count up.</summary>
public sealed class ProfileScoreViewModel : ViewModelBase
{
    private const float CountSeconds = 0.5f;

    private int _realScore;
    private bool _paused;
    private Sequence? _sequence;

    [Set]
    public bool IsLocalPlayer { get; set; }

    [Set, RequireField]
    public Box? ScoreLabel { get; set; }

    /// <summary>None while an opponent is still looked for.</summary>
    public UserModel? Player { get; private set; }

    public string PlayerName =>
        !IsLocalPlayer && Gameboard?.Game is { } game && game.Opponent == Player
            ? ModelRoot.GameUIManager.NameOpponent(game)
            : Player?.DisplayName ?? "";

    public int Score { get; private set; }

    /// <summary>What counts now are the points of abilities.</summary>
    public bool IsCountingBonus
    {
        get;
        set
        {
            field = value;
            NotifyPropertyChanged(nameof(IsCountingBonus));
        }
    }

    /// <summary>It's the other player's turn.</summary>
    public bool IsDimmed { get; private set; }

    public bool HasTurn => !IsDimmed && Gameboard?.IsGameOver != true;

    /// <summary>On which he sits. The next one may have been entered while it leaves.</summary>
    private GameboardViewModel? Gameboard => Object.Above<GameboardViewModel>();

    public void PauseWithValue(int value)
    {
        EndCount();
        _paused = true;
        Show(value);
    }

    /// <summary>Shows the real points again, without counting.</summary>
    public void Resume()
    {
        EndCount();
        _paused = false;
        Show(_realScore);
    }

    /// <summary>Whatever else changes at the table, the real points show only when it has counted up to them.</summary>
    public Sequence Unpause(int? customScore = null)
    {
        EndCount();
        _paused = true;
        return _sequence = new Sequence()
            .Insert(0, ScoreLabel!.ScaleTo(1.3f, 0.1f))
            .Insert(0.1f, Tweens.Value(() => Score, Show, customScore ?? _realScore, CountSeconds).Ease(Ease.OutCubic))
            .Insert(0.4f, ScoreLabel!.ScaleTo(1, 0.1f))
            .Call(() =>
            {
                _paused = false;
                Show(customScore ?? _realScore);
            });
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<int, bool, UserModel?>(data, out _realScore, out var isLocalPlayersTurn, out var player))
            return;
        base.InitializeInternal(parent, data);
        if (Player != player)
        {
            Player = player;
            NotifyPropertyChanged(nameof(Player));
        }
        if (!_paused)
            Show(_realScore);
        IsDimmed = isLocalPlayersTurn != IsLocalPlayer;
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _sequence?.Kill();
        base.OnDestroyed();
    }

    private void EndCount() => _sequence?.Kill(complete: true);

    private void Show(int score)
    {
        Score = score;
        NotifyPropertyChanged(nameof(Score));
    }
}
