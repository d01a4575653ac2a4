using System.Globalization;
using System.Numerics;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>The points of a word at the corner of its last square. It stays on the board.</summary>
public sealed class ScoreWidgetViewModel
    : ViewModelBase,
        IEventSubscriber<CompletedOpponentMoveAnimationEvent>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>,
        IEventSubscriber<WordClueVisibilityChangedEvent>
{
    private const float PopSeconds = 0.15f;
    private const float WidthOfParts = 158;
    private const float AlphaBesideStaged = 0.5f;

    // Below the corner of the last letter; at the board's edges where it hides no letter either.
    internal static readonly Vector2[] Places =
    [
        new(1.3f, -0.3f),
        new(1.9f, 0.5f),
        new(0.4f, -0.5f),
        new(0, -0.5f),
        new(-0.9f, 0.5f),
        new(-0.4f, 1.4f),
        // Beside a word that comes down to the lowest row.
        new(1.9f, 1.5f),
        new(-0.9f, 1.5f),
        // At a corner full of words a square further.
        new(0.66f, -1.5f),
        new(0.34f, -1.5f),
        new(2.9f, 0.5f),
        new(-1.9f, 0.5f),
        new(0.66f, 2.5f),
        new(0.34f, 2.5f),
    ];

    private ScoreWidget _prevState;
    private float _width;
    private bool _waitingForOpponentMoveAnimation;

    /// <summary>The last turn whose tiles the player has seen come.</summary>
    private int _landedTurn = -1;

    private bool _hasRadar;
    private bool _hasClue;
    private bool _hidesLetter;
    private float _alpha = 1;
    private Sequence? _sequence;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    public string Score { get; private set; } = "";

    /// <summary>The words count.</summary>
    public bool IsValid { get; private set; } = true;

    /// <summary>The staged words count, and bring more than their letters.</summary>
    public bool IsBoosted { get; private set; }

    /// <summary>Its place is known only now: the opponent's tiles have landed.</summary>
    public void OnEvent(CompletedOpponentMoveAnimationEvent eventData)
    {
        _landedTurn = Board!.Simulation?.LastPlayedTurnIndex ?? -1;
        if (!_waitingForOpponentMoveAnimation)
            return;
        _waitingForOpponentMoveAnimation = false;
        Appear();
    }

    public void OnEvent(WordRadarVisibilityChangedEvent eventData)
    {
        _hasRadar = eventData.WordRadarModel is not null;
        GiveWay();
    }

    public void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        _hasClue = eventData.WordClueModel is not null;
        GiveWay();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _width = Box!.Area.Width;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<ScoreWidget>(data, out var state))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<CompletedOpponentMoveAnimationEvent>(this);
        Events.Add<WordRadarVisibilityChangedEvent>(this);
        Events.Add<WordClueVisibilityChangedEvent>(this);
        var isNew = state.Enabled != _prevState.Enabled || state.Coord != _prevState.Coord;
        _prevState = state;
        if (state.Enabled)
        {
            (Score, IsValid) = (Describe(state), state.IsValid);
            NotifyPropertyChanged(nameof(Score));
            IsBoosted = state is { IsValid: true } and ({ IsBoosted: true } or { Bonus: > 0 });
            NotifyPropertyChanged(nameof(IsValid));
            NotifyPropertyChanged(nameof(IsBoosted));
            // The widget's usual width is known only when it is there.
            Object.Active = true;
            Box!.SetSize(0, HasParts(state) ? WidthOfParts : _width);
            _hidesLetter = !Board!.HangOnSquare(Box!, state.Coord, scale: 1, Places);
            GiveWay();
            var hasWaited = _waitingForOpponentMoveAnimation;
            _waitingForOpponentMoveAnimation =
                !state.IsStagedMove
                && Board!.Simulation is { } simulation
                && simulation.LastPlayedTurnIndex != _landedTurn
                && MoveUtils.HasUnSeenOpponentMove(simulation);
            if (_waitingForOpponentMoveAnimation)
                CanvasGroup!.Alpha = 0;
            else if (isNew || hasWaited)
                Appear();
        }
        else if (isNew)
            Vanish();
        else
            Object.Active = false;
    }

    private static bool HasParts(ScoreWidget state) => state is { IsValid: true, Bonus: > 0, OnMysteryTile: false };

    private static string Describe(ScoreWidget state) =>
        state.OnMysteryTile ? string.Create(CultureInfo.InvariantCulture, $"{state.Score}+?")
        : HasParts(state) ? string.Create(CultureInfo.InvariantCulture, $"{state.Score - state.Bonus} + {state.Bonus}")
        : state.Score.ToString(CultureInfo.InvariantCulture);

    // Squares that a helper lights may lie below the points of the last word, and letters that the player needs now.
    private void GiveWay()
    {
        if (!_prevState.Enabled)
            return;
        var isBesideStaged = !_prevState.IsStagedMove && Board!.IsMoveStaged;
        Object.Active = _prevState.IsStagedMove || !_hasRadar && !_hasClue && !(_hidesLetter && isBesideStaged);
        // Else nobody knows which points are those of the word that he lays.
        var alpha = isBesideStaged ? AlphaBesideStaged : 1;
        if (alpha == _alpha)
            return;
        _alpha = alpha;
        _sequence?.Kill(complete: true);
        if (!_waitingForOpponentMoveAnimation)
            CanvasGroup!.Alpha = alpha;
    }

    private void Appear()
    {
        _sequence?.Kill(complete: true);
        CanvasGroup!.Alpha = 0;
        _sequence = new Sequence()
            .Append(Place.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).From(new Vector3(0.5f)))
            .Join(CanvasGroup.FadeTo(_alpha, PopSeconds));
    }

    private void Vanish()
    {
        _sequence?.Kill(complete: true);
        _sequence = new Sequence()
            .Append(Place.ScaleTo(0.5f, PopSeconds))
            .Join(CanvasGroup!.FadeTo(0, PopSeconds))
            .WhenComplete(() => Object.Active = _prevState.Enabled);
    }
}
