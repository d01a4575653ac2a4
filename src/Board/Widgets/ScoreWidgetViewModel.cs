using System.Globalization;
using System.Numerics;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

/// <summary>The points of a word at the corner of its last square. It stays on the board.</summary>
public sealed class ScoreWidgetViewModel : ViewModelBase, IEventSubscriber<CompletedOpponentMoveAnimationEvent>
{
    private const float PopSeconds = 0.15f;

    private EventHandle<CompletedOpponentMoveAnimationEvent>? _opponentMoveShown;
    private ScoreWidget _prevState;
    private bool _waitingForOpponentMoveAnimation;
    private Sequence? _sequence;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    /// <summary>Where on the square it stands, from its lower left corner.</summary>
    [Set]
    public Vector2 Corner { get; set; } = new(1, 0);

    public string Score { get; private set; } = "";

    /// <summary>Its place is known only now: the opponent's tiles have landed.</summary>
    public void OnEvent(CompletedOpponentMoveAnimationEvent eventData)
    {
        if (!_waitingForOpponentMoveAnimation)
            return;
        _waitingForOpponentMoveAnimation = false;
        Appear();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<ScoreWidget>(data, out var state))
            return;
        base.InitializeInternal(parent, data);
        if (_opponentMoveShown is null)
            GameEventBus.Instance.Subscribe(this, ref _opponentMoveShown);
        var isNew = state.Enabled != _prevState.Enabled || state.Coord != _prevState.Coord;
        _prevState = state;
        if (state.Enabled)
        {
            Score = state.Score.ToString(CultureInfo.InvariantCulture);
            NotifyPropertyChanged(nameof(Score));
            Object.Active = true;
            Stand();
            _waitingForOpponentMoveAnimation =
                !state.IsStagedMove
                && Board!.Simulation is { } simulation
                && MoveUtils.HasUnSeenOpponentMove(simulation);
            if (_waitingForOpponentMoveAnimation)
                CanvasGroup!.Alpha = 0;
            else if (isNew)
                Appear();
        }
        else if (isNew)
            Vanish();
        else
            Object.Active = false;
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _opponentMoveShown);
        base.OnDestroyed();
    }

    private void Appear()
    {
        _sequence?.Kill(complete: true);
        CanvasGroup!.Alpha = 0;
        _sequence = new Sequence()
            .Append(Place.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).From(new Vector3(0.5f)))
            .Join(CanvasGroup.FadeTo(1, PopSeconds));
    }

    private void Vanish()
    {
        _sequence?.Kill(complete: true);
        _sequence = new Sequence()
            .Append(Place.ScaleTo(0.5f, PopSeconds))
            .Join(CanvasGroup!.FadeTo(0, PopSeconds))
            .WhenComplete(() => Object.Active = _prevState.Enabled);
    }

    private void Stand()
    {
        Place.Position = Board!.GetTileCalloutAnchorForCoord(_prevState.Coord, Corner);
        var (own, board) = (Box!, Board.BoardContainer);
        var corner = board.ToLocal(own.Position).AsVector2();
        var half = own.Area.Size * own.LocalScale.X / 2;
        var (lowest, highest) = (board.Area.Corner + half, board.Area.Corner + board.Area.Size - half);
        own.Position = board.ToWorld(new(Vector2.Clamp(corner, lowest, highest), 0));
    }
}
