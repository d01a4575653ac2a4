using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>A square of the crossword.</summary>
public sealed class CrosswordsTileViewModel
    : ViewModelBase,
        IEventSubscriber<CrosswordsCellFilled>,
        IEventSubscriber<CrosswordsSeeWrongPowerupUsed>,
        IEventSubscriber<CrosswordsPuzzleComplete>
{
    private const float LargestLetter = 1.5f;
    private const float LargestGift = 2;
    private const float LargestGone = 1.2f;
    private const float GoneSeconds = 0.1f;
    private const float PopSeconds = 0.35f;
    private const float TimeBetweenJumps = 0.02f;
    private const float LargestJump = 1.2f;
    private const float JumpUp = 0.5f;
    private const float JumpDown = 0.2f;
    private const int ShakeSteps = 8;
    private const float ShakeStep = 0.05f;
    private const float ShakeWidth = 2.5f;

    private CrosswordsTileModel? _tile;
    private Tween? _motion;

    /// <summary>Jumps and shakes.</summary>
    [Set, RequireField]
    public SceneObject Filled { get; set; } = null!;

    /// <summary>Fly when a letter comes.</summary>
    [Set, RequireField]
    public Particles Sparkles { get; set; } = null!;

    /// <summary>Is left of a letter that goes.</summary>
    [Set, RequireField]
    public Particles Dust { get; set; } = null!;

    public string Letter => _tile?.Letter ?? "";

    public string QuestionNumber => $"{_tile?.QuestionNumber}";

    public CellLetterState State => _tile?.State ?? CellLetterState.NotPlayable;

    public bool IsPlayable => State != CellLetterState.NotPlayable;

    public bool HasLetter => State is CellLetterState.FilledByUser or CellLetterState.FilledByReveal;

    public CellInteractionState CellState { get; private set; } = CellInteractionState.Default;

    public bool IsSelected => CellState == CellInteractionState.Selected;

    public CrosswordsTileLook Look =>
        (CellState, State) switch
        {
            // A solved one is a pattern of two colours.
            _ when IsSolved && _tile is { Place: var place } => (place.X + place.Y) % 2 == 0
                ? CrosswordsTileLook.Letter
                : CrosswordsTileLook.LetterInWord,
            (CellInteractionState.Selected, _) => CrosswordsTileLook.Selected,
            (_, CellLetterState.FilledByReveal) => CrosswordsTileLook.Revealed,
            (CellInteractionState.Highlighted, CellLetterState.FilledByUser) => CrosswordsTileLook.LetterInWord,
            (_, CellLetterState.FilledByUser) => CrosswordsTileLook.Letter,
            (CellInteractionState.Highlighted, _) => CrosswordsTileLook.EmptyInWord,
            _ => CrosswordsTileLook.Empty,
        };

    /// <summary>What stands on it has to be dark.</summary>
    public bool IsLight => IsSelected || HasLetter;

    public bool ShouldShowIncorrectBadge =>
        _tile is { IsEmpty: false, IsRight: false } && ModelRoot.CrosswordsManager.Model.IsSeeWrongPowerupEnabled;

    private bool IsSolved => _tile?.IsSolved == true;

    public void OnTileClick()
    {
        if (!IsPlayable || IsSolved)
            return;
        ModelRoot.SoundSystem.OnAudioEvent(IsSelected ? "crosswordsTapGrid01" : "crosswordsTapGrid02");
        ModelRoot.CrosswordsUIManager.Cursor.Touch(_tile!.Place);
    }

    public void OnEvent(CrosswordsCellFilled eventData)
    {
        if (_tile?.Place != new Coord(eventData.Col, eventData.Row))
            return;
        // A quick hand writes while the last letter still moves.
        _motion?.Kill();
        Filled.Place.LocalScale = Vector3.One;
        (HasLetter ? Sparkles : Dust).Play();
        if (!HasLetter)
        {
            _motion = new Sequence()
                .Append(Filled.Place.ScaleTo(LargestGone, GoneSeconds))
                .Call(NotifyEverything)
                .Append(Filled.Place.ScaleTo(1, GoneSeconds))
                .On(this);
            return;
        }
        NotifyEverything();
        var size = State == CellLetterState.FilledByReveal ? LargestGift : LargestLetter;
        _motion = Filled.Place.ScaleTo(size, PopSeconds).From().Ease(Ease.OutBack).On(this);
        ShakeIfWrong();
    }

    public void OnEvent(CrosswordsSeeWrongPowerupUsed eventData)
    {
        NotifyPropertyChanged(nameof(ShouldShowIncorrectBadge));
        ShakeIfWrong();
    }

    /// <summary>One letter after the other jumps for joy.</summary>
    public void OnEvent(CrosswordsPuzzleComplete eventData)
    {
        CellState = CellInteractionState.Default;
        NotifyEverything();
        if (_tile is not { IsBlock: false, Place: var place, Game.BoardModel: { } board })
            return;
        new Sequence()
            .Append(Filled.Place.ScaleTo(LargestJump, JumpUp).Ease(Ease.InOutQuart))
            .Append(Filled.Place.ScaleTo(1, JumpDown).Ease(Ease.OutBack))
            .Delay((place.X + place.Y * board.Width) * TimeBetweenJumps)
            .On(this);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _tile = (CrosswordsTileModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<CrosswordsUpdateClueEvent>(FollowCursor);
        Events.Add<CrosswordsCellFilled>(this);
        Events.Add<CrosswordsSeeWrongPowerupUsed>(this);
        Events.Add<CrosswordsPuzzleComplete>(this);
        FollowCursor();
        NotifyEverything();
    }

    private void FollowCursor()
    {
        var cursor = ModelRoot.CrosswordsUIManager.Cursor;
        SetCellState(
            !IsPlayable || IsSolved ? CellInteractionState.Default
            : cursor.Cell == _tile!.Place ? CellInteractionState.Selected
            : cursor.Word?.ContainsCell(_tile.Place.Y, _tile.Place.X) == true ? CellInteractionState.Highlighted
            : CellInteractionState.Default
        );
    }

    private void SetCellState(CellInteractionState state)
    {
        if (CellState == state)
            return;
        CellState = state;
        NotifyEverything();
    }

    private void ShakeIfWrong()
    {
        if (!ShouldShowIncorrectBadge)
            return;
        ModelRoot.SoundSystem.OnAudioEvent("crosswordsPowerupSeeWrong");
        var shake = new Sequence();
        for (var step = 0; step < ShakeSteps; step++)
            shake.Append(Filled.Place.LocalMoveTo(Axis.X, step % 2 == 0 ? ShakeWidth : -ShakeWidth, ShakeStep));
        shake.Append(Filled.Place.LocalMoveTo(Axis.X, 0, ShakeStep)).On(this);
    }
}
