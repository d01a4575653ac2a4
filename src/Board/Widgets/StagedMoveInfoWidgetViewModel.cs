/*
 * Hangs an icon on the first square of a staged word, shows whether its words count, and opens the
 * list of them on a tap. InitializeInternal takes the new info, refreshes the look and lets the
 * icon appear or vanish only if its square or Enabled has changed. A tap hides the icon and hands
 * Appear to the word list as the way back. Appear, Vanish and OnZoomed share _sequence, and each
 * completes the old one before it starts its own.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Says at the beginning of a staged word whether it counts. A tap tells which words that are.</summary>
public sealed class StagedMoveInfoWidgetViewModel : ViewModelBase, IEventSubscriber<TileDragChangedEvent>
{
    private const float PopSeconds = 0.15f;
    private const float TabletScale = 0.6f;

    private static readonly Vector2 TopLeft = new(0, 1);

    private GameboardState? _gameboardState;
    private StagedMoveInfoWidget _info = StagedMoveInfoWidget.None;
    private Sequence? _sequence;
    private bool _isTileInHand;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public Group? IconGroup { get; set; }

    /// <summary>Is tapped.</summary>
    [Set, RequireField]
    public Graphic? InfoIcon { get; set; }

    [Set, RequireField]
    public StagedMoveWordsFormedViewModel? WordsFormedViewModel { get; set; }

    public ValidState ValidState { get; private set; }

    private bool IsValid => _info.Valid;

    /// <summary>
    /// Without a manager the comparison is of null with true, which is false, so the word is shown
    /// as plainly valid.
    /// </summary>
    private bool IsStep =>
        ModelRoot
            .Find<IDoziRodoManager>()
            ?.ShouldMarkStep(_gameboardState!.Simulation.Game, _gameboardState.GetStagedMoveScore()) == true;

    /// <summary>As large to the eye however near the board is.</summary>
    private float Scale =>
        !Board!.IsGameboardZoomAllowed() ? TabletScale
        : Board.IsZoomedIn ? Board.GetZoomOutScale()
        : Board.GetZoomInScale();

    public void OnEvent(TileDragChangedEvent eventData)
    {
        _isTileInHand = eventData.DragState;
        LetThrough();
    }

    public void HandleClicked()
    {
        Vanish();
        WordsFormedViewModel!.Initialize(this, [_info]);
        // Appear checks _info.Enabled when it is called, so the icon does not return if the word
        // has gone in the meantime.
        WordsFormedViewModel.Enable(Box!, Appear);
        TrackStrength();
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(IsValid ? "wordStrengthMed" : "incorrectWord");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, StagedMoveInfoWidget>(data, out var state, out var info))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<TileDragChangedEvent>(this);
        // The handler leaves the old state before the field is replaced. Otherwise a second call
        // would leave it there twice, and each zoom would run it twice.
        _gameboardState?.ZoomedIn.Changed -= OnZoomed;
        _gameboardState = state;
        state.ZoomedIn.Changed += OnZoomed;
        Board!.IsClickAwaited.Changed -= OnClickAwaited;
        Board.IsClickAwaited.Changed += OnClickAwaited;

        // Is compared before _info is replaced. A word that stays at its first square only gets a
        // new look, while a move from (3, 4) to (3, 5) pops again.
        var isNew = info.Enabled != _info.Enabled || info.Coord != _info.Coord;
        _info = info;
        // A widget that goes keeps its look.
        if (info.Enabled)
        {
            // Invalid comes first, so IsStep is asked only about words that count.
            ValidState =
                !IsValid ? ValidState.Invalid
                : IsStep ? ValidState.ValidAndEarnedDoziRodoPoint
                : ValidState.Valid;
            NotifyPropertyChanged(nameof(ValidState));
            Board.HangOnSquare(Box!, info.Coord, Scale, TopLeft);
        }
        if (isNew && info.Enabled)
            Appear();
        else if (isNew)
            Vanish();
    }

    protected override void OnDestroyed()
    {
        // The state and the board may live longer than this widget and would go on calling it.
        _gameboardState?.ZoomedIn.Changed -= OnZoomed;
        Board!.IsClickAwaited.Changed -= OnClickAwaited;
        base.OnDestroyed();
    }

    private void OnClickAwaited(object? sender, EventArgs? e) => LetThrough();

    /// <summary>What is carried passes below it, and so does a tap for the square on which it lies.</summary>
    private void LetThrough() => InfoIcon!.Touchable = !_isTileInHand && !Board!.IsClickAwaited.Value;

    private void TrackStrength()
    {
        var points = _gameboardState!.GetStagedMoveScore();
        var strength = ModelRoot.WordStrengthManager.GetStrength(points);
        // Invalid words are tracked whatever their strength, valid ones only if it is above 0.
        if (!IsValid)
            WordStrengthMeterTaxonomy.TrackWordStrengthInvalidDialog(points);
        else if (strength > 0)
            WordStrengthMeterTaxonomy.TrackWordStrengthValidDialog(points, strength);
    }

    private void OnZoomed(object? sender, EventArgs? e)
    {
        // A hidden icon needs no change, because Appear reads Scale anew.
        if (!_info.Enabled || !Object.Active)
            return;
        _sequence?.Kill(complete: true);
        _sequence = new Sequence()
            .Append(Place.ScaleTo(0, PopSeconds).Ease(Ease.Linear))
            .Append(Place.ScaleTo(Scale, PopSeconds).Ease(Ease.Linear));
    }

    private void Appear()
    {
        // Completing a Vanish that still runs switches the object off now, before it is switched
        // on below, and not afterwards.
        _sequence?.Kill(complete: true);
        if (!_info.Enabled)
            return;
        Object.Active = true;
        IconGroup!.Alpha = 0;
        _sequence = new Sequence()
            .Append(Place.ScaleTo(Scale, PopSeconds).Ease(Ease.Linear).From(Vector3.Zero))
            .Join(IconGroup.FadeTo(1, PopSeconds));
    }

    private void Vanish()
    {
        _sequence?.Kill(complete: true);
        // The object goes off as the last step, so that shrinking and fading can still be seen.
        _sequence = new Sequence()
            .Append(Place.ScaleTo(0, PopSeconds).Ease(Ease.Linear))
            .Join(IconGroup!.FadeTo(0, PopSeconds))
            .Call(() => Object.Active = false);
    }
}
