using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a list of any length with the few cells that are in sight, or nearly so. They move on to other entries as the
/// list is scrolled. It stands beside a <see cref="LiteScrollRect"/>.
/// </summary>
public partial class ScrollPoolDriver : Component, IPaginationProvider
{
    // Whoever is no farther from the last entry wants to see the next one.
    private const float NearEnd = 60;

    private IScrollPoolDelegate? _dataDelegate;
    private IScrollPoolCellInitDelegate? _cellInit;
    private IScrollPoolMultiCellDelegate? _multiCell;
    private IObjectPoolHelper? _poolHelper;
    private IScrollPoolTweenController _tweenController = DefaultScrollPoolTweenController.Instance;

    public event Action? PagesChanged;

    /// <summary>How far beyond the edges cells are kept.</summary>
    [Set]
    public float BufferSize { get; set; } = 10;

    /// <summary>Between cells, on both axes.</summary>
    [Set]
    public float Spacing { get; set; }

    /// <summary>Before the first entry.</summary>
    [Set]
    public float BeforePadding { get; set; }

    /// <summary>After the last entry.</summary>
    [Set]
    public float AfterPadding { get; set; }

    /// <summary>
    /// The last entry is the newest, as in a talk: the list begins there, stays there while the reader does, and what is
    /// shorter than the view lies at its end.
    /// </summary>
    [Set]
    public bool FollowsEnd { get; set; }

    /// <summary>Half of what is seen stands before and after all entries, so that each can be in the middle.</summary>
    [Set]
    public bool UseViewSizeForPadding { get; set; }

    /// <summary>For lists that run across and are narrower than what is seen.</summary>
    [Set]
    public bool CenterContentForUndersizedWidth { get; set; }

    /// <summary>Who scrolls to the last entry sees what comes after it too.</summary>
    [Set]
    public bool IncludeAfterPaddingDuringScroll { get; set; }

    /// <summary>More than 1 makes a grid.</summary>
    [Set]
    public int ItemsPerLine { get; set; } = 1;

    [Set]
    public ItemPlacementBehavior ItemPlacementBehavior { get; set; }

    /// <summary>At both sides of a line.</summary>
    [Set]
    public float SidePadding { get; set; }

    /// <summary>Cells are the smaller, the farther they are from the middle.</summary>
    [Set]
    public bool ScaleDownFromCenter { get; set; }

    [Set, ShowWhenSibling(nameof(ScaleDownFromCenter))]
    public float ScaleDownFactor { get; set; } = 0.9f;

    /// <summary>Raises the two signals below.</summary>
    [Set]
    public bool SendVisibilityEvents { get; set; }

    /// <summary>The share of a cell that must be seen, so that it counts as visible.</summary>
    [Set]
    public float VisibilityThreshold { get; set; }

    [Set]
    public Signal<VisibilityUpdatedEvent> OnCellVisibilityChanged { get; set; } = new();

    [Set]
    public Signal<VisibilityPercentageEvent> OnCellVisibilityPercentage { get; set; } = new();

    /// <summary>Scrolling neither adds nor releases cells.</summary>
    [Set]
    public bool Locked { get; set; }

    public bool IsInitialized { get; private set; }

    public LiteScrollRect? ScrollRect { get; private set; }

    public ScrollAxis ScrollDirection => ScrollRect?.ScrollDirection ?? ScrollAxis.Vertical;

    /// <summary>What clips the contents.</summary>
    public Box? ViewRegion => ScrollRect?.Viewport;

    public Box? ItemParent => ScrollRect?.Contents;

    public ViewModelBase? HostViewModel => _cellInit?.GetHostViewModel();

    /// <summary>How many places there are for entries.</summary>
    public int Length => DataLength * GetNumRepeatedContent();

    private protected int DataLength => _dataDelegate?.GetCellCount() ?? 0;

    private int Axis => ScrollRect!.Axis;

    /// <summary>Comes once, before anything is shown.</summary>
    /// <param name="customPoolHelper">Without one, the pool beside it, or one for each template.</param>
    public void InitWithDelegate(IScrollPoolDelegate? dataDelegate, IObjectPoolHelper? customPoolHelper = null)
    {
        if (IsInitialized)
        {
            Log<ScrollPoolDriver>.Warn("Attempting to re-init an already initialized ScrollPoolDriver");
            return;
        }
        var multiCell = dataDelegate as IScrollPoolMultiCellDelegate;
        var poolHelper = customPoolHelper
            ?? (multiCell is null ? Object.Get<IObjectPoolHelper>() : new MultiPoolHelper());
        var scrollRect = Object.Get<LiteScrollRect>();
        if (ProblemOf(dataDelegate, multiCell, poolHelper, scrollRect) is { } problem)
        {
            Log<ScrollPoolDriver>.Error(problem);
            return;
        }
        (_dataDelegate, _cellInit, _multiCell) = (dataDelegate, dataDelegate as IScrollPoolCellInitDelegate, multiCell);
        (_poolHelper, ScrollRect) = (poolHelper, scrollRect);
        _tweenController = Object.Get<IScrollPoolTweenController>() ?? _tweenController;
        scrollRect!.OnValueChanged.Raised += _ =>
        {
            // A hidden list is drawn anew when it shows again, if it ever does.
            if (Object.IsActive)
                OnPositionChanged();
        };
        scrollRect.OnBeginDragged.Raised += _ => _scrolling?.Kill();
        scrollRect.OnRectChanged += Rearrange;
        SetPaddings();
        poolHelper!.SetParent(ItemParent!.Object);
        if (poolHelper is ICustomInitPoolHelper custom)
        {
            foreach (var (prefab, size) in multiCell?.GetInitialPoolSizes() ?? [])
                custom.InitPoolSize(prefab, size);
        }
        IsInitialized = true;
        UpdateObjects();
    }

    /// <summary>Destroys all cells.</summary>
    public void Clear()
    {
        _removedItems.Clear();
        _poolHelper?.Clear();
        Forget();
    }

    public object? GetCellData(int index) => _cellInit?.GetCellData(DataIndexOf(index));

    /// <summary>Of a section the item that the cell shows.</summary>
    public object? GetCellEntry(int index) => _cellInit?.GetCellEntry(DataIndexOf(index));

    public int GetCellDataOriginalIndex(int index) => _cellInit?.GetCellDataOriginalIndex(DataIndexOf(index)) ?? -1;

    public virtual int GetNumRepeatedContent() => 1;

    protected override void OnEnabled()
    {
        _shownAt = Clock.Now;
        if (IsInitialized)
            Redraw();
    }

    protected override void OnDisabled()
    {
        _scrolling?.Kill(complete: true);
        StopGliding();
    }

    protected override void OnDestroyed() => ScrollRect?.OnRectChanged -= Rearrange;

    private protected virtual void OnPositionChanged()
    {
        if (!Locked && !_isStale)
            UpdateObjects();
    }

    private protected int DataIndexOf(int index) => DataLength is > 0 and var length ? index % length : index;

    private static string? ProblemOf(
        IScrollPoolDelegate? dataDelegate,
        IScrollPoolMultiCellDelegate? multiCell,
        IObjectPoolHelper? poolHelper,
        LiteScrollRect? scrollRect
    ) =>
        dataDelegate is null ? "ScrollPoolDriver cannot have a null dataDelegate"
        : poolHelper is null ? "ScrollPoolDriver needs a prefab delegate either passed in Init or on the object"
        : multiCell is null && poolHelper is not IPooledPrefabAccessor
            ? "ScrollPoolDriver needs either an IPooledPrefabAccessor or an IScrollPoolMultiCellDelegate in order to calculate positions."
        : scrollRect is not { Viewport: not null, Contents: not null }
            ? "ScrollPoolDriver has no LiteScrollRect to use!"
        : null;
}
