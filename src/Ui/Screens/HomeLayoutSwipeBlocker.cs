using Lightbox;

namespace Lexaloo.Ui;

/// <summary>On a list in a panel of the home screen: while it coasts, no finger moves the panels.</summary>
public sealed class HomeLayoutSwipeBlocker : Component
{
    private LiteScrollRect? _list;

    protected override void OnCreated()
    {
        _list = Object.Get<LiteScrollRect>();
        _list?.IsScrolling.Changed += Tell;
    }

    protected override void OnDestroyed() => _list?.IsScrolling.Changed -= Tell;

    private void Tell(object? sender, EventArgs? e) =>
        Object.Above<IHomeLayoutController>()?.SetScrollRectActiveStatus(_list!, _list!.IsScrolling.Value);
}
