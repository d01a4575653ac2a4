using System.Numerics;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Lets the <see cref="LiteScrollRect"/> beside it come to rest on one page after the other. The pages are those of a
/// long list beside it, or the children of the contents.
/// </summary>
public sealed partial class Carousel : Component, IPointerEnter, IPointerExit
{
    // How long the way to a page feels at a speed of 1.
    private const float Pull = 30;
    private const float Near = 0.3f;

    // Whoever turns the wheel on within so many seconds hasn't arrived yet.
    private const float WheelPause = 0.15f;

    private readonly Observable<int> _currentPage = new(-1);
    private IPaginationProvider? _pageProvider;
    private Routine? _snapping;
    private Routine? _waiting;
    private bool _isPointedAt;

    // Where the wheel began to turn, and which way.
    private (int Page, float Way)? _turn;

    /// <summary>Turns the pages by itself, but none under the pointer: a click is for what was read.</summary>
    [Set]
    public bool AutoPlay
    {
        get;
        set
        {
            field = value;
            if (_pageProvider is not null)
                RestartTimer();
        }
    }

    [Set]
    public float AutoPlayTimeoutSeconds { get; set; } = 5;

    [Set]
    public ScaleType ScaleType { get; set; }

    [Set]
    public float ScaleContentFactor { get; set; } = 0.9f;

    /// <summary>Let go faster than this, it goes on to the next page. Units in a sixtieth of a second.</summary>
    [Set]
    public float VelocityThreshold { get; set; }

    [Set]
    public SnapViewPosition SnapPosition { get; set; } = SnapViewPosition.Center;

    [Set]
    public float SnapSpeed { get; set; } = 1;

    /// <summary>Above 0, it coasts until it is slower than this.</summary>
    [Set]
    public float SnapVelocityThreshold { get; set; }

    /// <summary>Shows which page it is.</summary>
    [Set]
    public Scrollbar? Scrollbar { get; set; }

    [Set]
    public Signal OnPageChangeComplete { get; set; } = new();

    /// <summary>-1 before there are pages.</summary>
    public IReadOnlyObservable<int> CurrentPage => _currentPage;

    public LiteScrollRect? ScrollRect { get; private set; }

    private float Line => (int)SnapPosition / 2f;

    private float Focus => ScrollRect!.Offset + ScrollRect.ViewportSize * Line;

    private IReadOnlyList<Area> Pages => _pageProvider?.GetPageLocations() ?? [];

    /// <summary>An index beyond the last one means the first.</summary>
    public void ScrollToPage(int pageIndex)
    {
        var pages = Pages;
        if (pages.Count == 0)
            return;
        SetPage(pageIndex < pages.Count ? pageIndex : 0);
        Snap();
    }

    public void OnPointerEnter(PointerEvent e) => _isPointedAt = true;

    public void OnPointerExit(PointerEvent e) => _isPointedAt = false;

    /// <summary>Ends when the pages are there and the page marks show them.</summary>
    public IEnumerator<object?> UpdateStepsDeferred()
    {
        while (_pageProvider is null)
            yield return Wait.Frame;
        UpdateSteps();
        yield return Wait.Frame;
    }

    protected override void OnCreated()
    {
        ScrollRect = Object.Get<LiteScrollRect>();
        if (ScrollRect is not { Contents: { } contents })
        {
            Log<Carousel>.Error("Carousel has no LiteScrollRect to use!");
            return;
        }
        _pageProvider = Object.Get<IPaginationProvider>() ?? new DefaultPaginationProvider(contents);
        ScrollRect.OnValueChanged.Raised += HearScrolled;
        ScrollRect.OnBeginDragged.Raised += HearBeginDrag;
        ScrollRect.OnEndDragged.Raised += HearEndDrag;
        ScrollRect.OnWheelTurned += HearWheel;
        ScrollRect.OnRectChanged += HearPagesChanged;
        _pageProvider.PagesChanged += HearPagesChanged;
    }

    protected override void OnStarted() => HearPagesChanged();

    protected override void OnEnabled()
    {
        if (CurrentPage.Value >= 0)
            HearPagesChanged();
    }

    /// <summary>Nobody tells a hidden screen that the pointer has gone.</summary>
    protected override void OnDisabled() => _isPointedAt = false;

    protected override void OnDestroyed()
    {
        if (ScrollRect is null)
            return;
        ScrollRect.OnValueChanged.Raised -= HearScrolled;
        ScrollRect.OnBeginDragged.Raised -= HearBeginDrag;
        ScrollRect.OnEndDragged.Raised -= HearEndDrag;
        ScrollRect.OnWheelTurned -= HearWheel;
        ScrollRect.OnRectChanged -= HearPagesChanged;
        _pageProvider?.PagesChanged -= HearPagesChanged;
    }

    private float PositionOf(Area page) =>
        ScrollRect!.Axis == 1 ? -page.Top + page.Height * Line : page.X + page.Width * Line;

    private int GetClosestPage(float focus)
    {
        var (pages, closest) = (Pages, -1);
        for (var page = 0; page < pages.Count; page++)
        {
            if (
                closest < 0
                || MathF.Abs(focus - PositionOf(pages[page])) < MathF.Abs(focus - PositionOf(pages[closest]))
            )
                closest = page;
        }
        return closest;
    }

    private void HearScrolled(Vector2 position)
    {
        if (_snapping is null or { IsOver: true })
            SetPage(GetClosestPage(Focus));
        Scale();
    }

    private void HearBeginDrag(PointerEvent drag)
    {
        _turn = null;
        StopRoutine(_snapping);
        StopRoutine(_waiting);
    }

    private void HearEndDrag(PointerEvent drag)
    {
        if (SnapVelocityThreshold > 0)
            _waiting = StartRoutine(SnapWhenSlow());
        else
            SnapAfterDrag();
    }

    private void HearWheel(float way)
    {
        // Two fingers often slide back a little as they are lifted.
        _turn = _turn is var (page, before) ? (page, before + way) : (CurrentPage.Value, way);
        StopRoutine(_snapping);
        StopRoutine(_waiting);
        _waiting = StartRoutine(SnapAfterWheel());
    }

    // The pages stand elsewhere now: the one that was seen is seen again.
    private void HearPagesChanged()
    {
        UpdateSteps();
        if (!IsOn || ScrollRect!.CurrentState == LiteScrollRect.State.Dragging)
            return;
        _turn = null;
        StopRoutine(_snapping);
        var pages = Pages;
        SetPage(CurrentPage.Value >= 0 ? Math.Min(CurrentPage.Value, pages.Count - 1) : GetClosestPage(Focus));
        if (CurrentPage.Value < 0)
            return;
        ScrollRect.MoveTo(ScrollRect.Offset + WayToPage());
        RestartTimer();
    }

    private IEnumerator<object?> SnapWhenSlow()
    {
        while (
            ScrollRect!.CurrentState == LiteScrollRect.State.SmoothDeceleration
            && MathF.Abs(ScrollRect.Velocity) >= SnapVelocityThreshold
        )
            yield return Wait.Frame;
        SnapAfterDrag();
    }

    private IEnumerator<object?> SnapAfterWheel()
    {
        yield return Wait.Seconds(WheelPause);
        if (_turn is not var (page, way) || CurrentPage.Value < 0)
            yield break;
        _turn = null;
        // A notch is shorter than most pages, and leads on all the same.
        if (CurrentPage.Value == page)
            SetPage(Math.Clamp(page + MathF.Sign(way), 0, Pages.Count - 1));
        Snap();
    }

    private void SnapAfterDrag()
    {
        if (CurrentPage.Value < 0)
            return;
        var (velocity, way) = (ScrollRect!.Velocity, WayToPage());
        // Only when it has left the page in the way that it goes.
        if (MathF.Abs(velocity) > VelocityThreshold && velocity * way < 0)
            SetPage(Math.Clamp(CurrentPage.Value + MathF.Sign(velocity), 0, Pages.Count - 1));
        Snap();
    }

    private float WayToPage() => PositionOf(Pages[CurrentPage.Value]) - Focus;

    private void Snap()
    {
        StopRoutine(_snapping);
        StopRoutine(_waiting);
        ScrollRect!.Stop();
        if (IsOn)
            _snapping = StartRoutine(PerformSnap(WayToPage()));
        else
            ScrollRect.MoveTo(ScrollRect.Offset + WayToPage());
    }

    // The list goes step by step, because an endless one may jump meanwhile.
    private IEnumerator<object?> PerformSnap(float way)
    {
        var (left, seconds) = (way, 0f);
        while (MathF.Abs(left) > Near)
        {
            yield return Wait.Frame;
            seconds += Clock.Delta;
            var next = way * MathF.Exp(-Pull * SnapSpeed * seconds * seconds);
            ScrollRect!.MoveTo(ScrollRect.Offset + left - next);
            left = next;
        }
        ScrollRect!.MoveTo(ScrollRect.Offset + left);
        _snapping = null;
        SetPage(GetClosestPage(Focus));
        RestartTimer();
        OnPageChangeComplete.Raise();
    }

    private void RestartTimer()
    {
        StopRoutine(_waiting);
        if (AutoPlay && IsOn)
            _waiting = StartRoutine(TurnLater());
    }

    private IEnumerator<object?> TurnLater()
    {
        do yield return Wait.Seconds(AutoPlayTimeoutSeconds);
        while (_isPointedAt);
        ScrollToPage(CurrentPage.Value + 1);
    }
}
