/*
 * Slides Box by its own height and fades Bar whenever ZoomedIn of the current board changes.
 * OnCreated has to store the resting place before the first Slide; each initialization then moves
 * the subscription to the new board and calls Slide once to match its state.
 */
namespace Lexaloo.Board;

/// <summary>Takes the helpers away while the player looks at a part of the board, and brings them back after that.</summary>
public sealed class InventoryAnimationViewModel : ViewModelBase
{
    private const float SlideSeconds = 0.21f;

    private GameboardState? _gameboardState;
    private float _shownAt;
    private Sequence? _slide;

    [Set, RequireField]
    public Group? Bar { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        _shownAt = Box!.AnchoredPosition.Y;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out var state))
            return;
        base.InitializeInternal(parent, data);
        // Otherwise a view that is initialized again would still react to the board before.
        _gameboardState?.ZoomedIn.Changed -= Slide;
        _gameboardState = state;
        state.ZoomedIn.Changed += Slide;
        Slide(null, null);
    }

    protected override void OnDestroyed()
    {
        _gameboardState?.ZoomedIn.Changed -= Slide;
        _slide?.Kill();
        base.OnDestroyed();
    }

    private void Slide(object? sender, EventArgs? e)
    {
        var isShown = !_gameboardState!.IsZoomedIn;
        // Counted from the stored place, not from where Box is now, so a slide cut short adds no
        // drift.
        var place = isShown ? _shownAt : _shownAt + Box!.Area.Height;
        Bar!.BlocksTouches = isShown;
        _slide?.Kill();
        _slide = new Sequence()
            .Append(Box!.SlideTo(Axis.Y, place, SlideSeconds).Ease(Ease.InOutQuad))
            .Join(Bar.FadeTo(isShown ? 1 : 0, SlideSeconds));
    }
}
