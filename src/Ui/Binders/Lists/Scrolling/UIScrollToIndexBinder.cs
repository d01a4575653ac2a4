using System.Runtime.CompilerServices;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Scrolls the list beside it to what the view model names.</summary>
public sealed class UIScrollToIndexBinder : UIBinderBase
{
    private IScrollDataTransformer? _dataTransformer;

    /// <summary>The index of an entry or section, or a section's index together with that of an item in it.</summary>
    [Set, RequireField, BindableProperty]
    public string ScrollToIndexProperty { get; set; } = "";

    /// <summary>From 0, the start of what is seen, to 1.</summary>
    [Set, BindableProperty]
    public string ViewPositionProperty { get; set; } = "";

    /// <summary>Seconds.</summary>
    [Set, BindableProperty]
    public string DurationProperty { get; set; } = "";

    [Set]
    public ScrollToParams ScrollToParams { get; set; } = new();

    [Set, BindableProperty(BindableMember.Function)]
    public string OnScrollComplete { get; set; } = "";

    // Each change counts, and at first a list stands at its start.
    protected internal override bool NeedsBindEvents => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        _dataTransformer = Object.Get<IScrollDataTransformer>();
        if (_dataTransformer is null)
            Log<UIScrollToIndexBinder>.Error(
                "UIScrollToIndexBinder can only be used on an object that has one of the UIListBinders"
            );
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (IsAbout(propertyName, ScrollToIndexProperty))
            OnBind();
    }

    protected override void OnBind()
    {
        if (_dataTransformer is not { ScrollPoolDriver: { ScrollRect: { } scrollRect } driver } list)
            return;
        var place = GetPropertyValue<object>(ScrollToIndexProperty) switch
        {
            int end when end == list.RenderedListLength => end,
            int index => list.GetConcreteItemIndex(index, -1),
            ITuple { Length: 2 } pair when pair[0] is int section && pair[1] is int item => list.GetConcreteItemIndex(
                section,
                item
            ),
            _ => -1,
        };
        if (place < 0)
            return;
        if (GetPropertyValueOrDefault(ViewPositionProperty, -1f) is >= 0 and <= 1 and var viewPosition)
            ScrollToParams.ViewPosition = viewPosition;
        ScrollToParams.Duration = GetPropertyValueOrDefault(DurationProperty, ScrollToParams.Duration);
        var isDone = false;
        driver.ScrollToItemIndex(
            place,
            () =>
            {
                isDone = true;
                scrollRect.EndManualControl();
                SafeInvokeFunction(OnScrollComplete);
            },
            ScrollToParams
        );
        // Fingers don't count on the way.
        if (!isDone)
            scrollRect.BeginManualControl();
    }
}
