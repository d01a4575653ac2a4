using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Beside the list of a page that has a route: whoever comes back to the page finds it where he left it.</summary>
public sealed class KeptPlace : Component
{
    protected override void OnStarted()
    {
        if (
            Object.Get<LiteScrollRect>() is not { } list
            || Object.Above<DialogViewModelBase>() is not { Visit.Offset: var offset } page
        )
            return;
        if (offset > 0)
            StartRoutine(GoBack(list, offset));
        list.OnValueChanged.Raised += _ => page.Visit?.Offset = list.Offset;
    }

    /// <summary>Once the list is long enough, unless the player scrolls himself meanwhile.</summary>
    private static IEnumerator<object?> GoBack(LiteScrollRect list, float offset)
    {
        yield return Wait.Until(() => list.IsScrolling.Value || list.ContentSize - list.ViewportSize >= offset - 1);
        if (!list.IsScrolling.Value)
            list.MoveTo(offset);
    }
}
