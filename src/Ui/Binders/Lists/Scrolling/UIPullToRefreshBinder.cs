/*
 * Calls a view model function when a list is dragged beyond Threshold, and keeps room open until
 * the refresh is over. OnScrollValueUpdated watches the pull and calls Refresh. EndIfDone runs
 * after the function and on changes of IsRefreshingProperty, and once that is false it starts End,
 * which leads to Finish. _isRefreshing lasts from the call until Finish and _end marks a closing
 * under way; together they keep a refresh from starting or ending twice.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Refreshes a list that is pulled far enough beyond its start, and keeps room there until that is done.</summary>
public sealed class UIPullToRefreshBinder : UIBinderBase
{
    private const string IsRefreshingParameter = "isRefreshing";

    private bool _isRefreshing;
    private Routine? _end;

    [Set, RequireField, BindableProperty(BindableMember.Function)]
    public string RefreshAction { get; set; } = "";

    /// <summary>True from the call of the function on, until all is there.</summary>
    [Set, RequireField, BindableProperty]
    public string IsRefreshingProperty { get; set; } = "";

    /// <summary>How far the list has to be pulled.</summary>
    [Set]
    public float Threshold { get; set; } = 30;

    /// <summary>The room that is kept for the indicator.</summary>
    [Set]
    public float TargetLoadingSpace { get; set; } = 50;

    /// <summary>Seconds until the room closes.</summary>
    [Set]
    public float ReleaseDelay { get; set; } = 0.6f;

    /// <summary>Shows what its parameter isRefreshing says.</summary>
    [Set]
    public Animator? LoadingIndicator { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public LiteScrollRect? ScrollRect { get; set; }

    /// <summary>
    /// Binding does nothing here; scroll events and property changes do the work.
    /// </summary>
    protected internal override bool NeedsBindEvents => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        ScrollRect ??= Object.Get<LiteScrollRect>();
        if (ScrollRect is null)
            Log<UIPullToRefreshBinder>.Error("Pull to refresh has no LiteScrollRect to use!");
        ScrollRect?.OnValueChanged.Raised += OnScrollValueUpdated;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // A closing under way is completed at once, since a leftover _end would make EndIfDone
        // return each time. A refresh that is still loading goes on and ends by its property.
        if (_end is not null)
            Finish();
    }

    protected override void OnDestroyed()
    {
        ScrollRect?.OnValueChanged.Raised -= OnScrollValueUpdated;
        base.OnDestroyed();
    }

    protected override void OnBind() { }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (IsAbout(propertyName, IsRefreshingProperty))
            EndIfDone();
    }

    private void OnScrollValueUpdated(Vector2 position)
    {
        // The offset is negative beyond the start, so -45 is a pull of 45.
        var pulled = -ScrollRect!.Offset;
        var state = ScrollRect.CurrentState;
        // The way back counts too, so that the indicator can shrink along with the list; a refresh
        // itself starts only from a drag.
        if (pulled <= Threshold || state is not (LiteScrollRect.State.Dragging or LiteScrollRect.State.SmoothDamping))
            return;
        // With a loading space of 50, a pull of 80 makes the indicator 80 long, and one of 35
        // leaves it at 50.
        if (_isRefreshing)
            LoadingIndicator?.Box?.SetSize(ScrollRect.Axis, Math.Max(TargetLoadingSpace, pulled));
        else if (state == LiteScrollRect.State.Dragging && RefreshAction != "")
            Refresh();
    }

    private void Refresh()
    {
        // Set before the function is called, because a property change during that call reaches
        // EndIfDone, which ignores it while this is false.
        _isRefreshing = true;
        if (LoadingIndicator is not null)
        {
            ScrollRect!.ReserveOverscrollSpace(TargetLoadingSpace);
            LoadingIndicator.Set(IsRefreshingParameter, true);
        }
        SafeInvokeFunction(RefreshAction);
        // It may be done already.
        EndIfDone();
    }

    private void EndIfDone()
    {
        if (!_isRefreshing || _end is not null || GetPropertyValueOrDefault(IsRefreshingProperty, false))
            return;
        // The waiting only matters to someone who sees the list, so an inactive object skips it.
        if (Object.IsActive)
            _end = StartRoutine(End());
        else
            Finish();
    }

    /// <summary>
    /// Holds the room while the list is dragged or still moving back. That wait takes the place of
    /// ReleaseDelay, which only a list at rest from the start gets. Either way it yields at least
    /// once before Finish, so _end is assigned before Finish clears it.
    /// </summary>
    private IEnumerator<object?> End()
    {
        var hasWaited = false;
        while (ScrollRect!.CurrentState is LiteScrollRect.State.Dragging or LiteScrollRect.State.SmoothDamping)
        {
            hasWaited = true;
            yield return Wait.Frame;
        }
        LoadingIndicator?.Set(IsRefreshingParameter, false);
        if (!hasWaited)
            yield return Wait.Seconds(ReleaseDelay);
        Finish();
    }

    private void Finish()
    {
        (_isRefreshing, _end) = (false, null);
        // Repeated here because Finish can run without End having got as far as its own call.
        LoadingIndicator?.Set(IsRefreshingParameter, false);
        ScrollRect?.ReleaseOverscrollSpace();
    }
}
