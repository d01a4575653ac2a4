using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Beside the list of a page that has a route: whoever comes back to the page finds it where he left it.</summary>
public sealed class KeptPlace : WidgetBase
{
    protected override void OnStarted()
    {
        if (
            Object.Get<LiteScrollRect>() is not { } list
            || ModelRoot?.Find<NavigationManager>()?.CurrentRoute.Value is not { } visit
            || visit.Route.DialogId != Object.Above<DialogBase>()?.TemplateData?.Id
        )
            return;
        if (visit.Offset > 0)
            StartRoutine(GoBack(list, visit.Offset));
        list.OnValueChanged.Raised += _ => visit.Offset = list.Offset;
    }

    /// <summary>Once the list is long enough, unless the player scrolls himself meanwhile.</summary>
    private static IEnumerator<object?> GoBack(LiteScrollRect list, float offset)
    {
        yield return Wait.Until(() => list.IsScrolling.Value || list.ContentSize - list.ViewportSize >= offset - 1);
        if (!list.IsScrolling.Value)
            list.MoveTo(offset);
    }
}
