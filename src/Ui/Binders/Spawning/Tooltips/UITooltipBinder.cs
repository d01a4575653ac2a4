using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Pools;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows and hides a hint about something on the screen, as a property of the type <see cref="TooltipData"/> says. There is
/// one hint at a time.
/// </summary>
public sealed class UITooltipBinder : UIPrefabSpawnBinderBase
{
    private TooltipViewModel? _tooltipViewModel;
    private PoolObject? _cell;

    public UITooltipBinder() => PrefabName = "ui/Tooltip";

    protected internal override bool NeedsBindEvents => false;

    [Set]
    public TooltipTextBind Title { get; set; } = new();

    [Set]
    public TooltipTextBind Description { get; set; } = new();

    /// <summary>Says what the hint's button does; without a text, there is none.</summary>
    [Set]
    public TooltipTextBind Cta { get; set; } = new();

    /// <summary>Gives the values in the description.</summary>
    [Set, BindableProperty]
    public string ReplacementsProperty { get; set; } = "";

    /// <summary>A flag; without it, the button is always there.</summary>
    [Set, BindableProperty]
    public string ShouldShowCtaProperty { get; set; } = "";

    [Set, BindableProperty(BindableMember.Function)]
    public string CtaCallback { get; set; } = "";

    /// <summary>Gets the hint as it goes.</summary>
    [Set, BindableProperty(BindableMember.Function, typeof(SceneObject))]
    public string HideCallback { get; set; } = "";

    /// <summary>Lies above the veil meanwhile.</summary>
    [Set]
    public Placement? ItemToHighlight { get; set; }

    [Set]
    public bool EnableRaycastOnHighlighted { get; set; } = true;

    [Set]
    public TooltipVerticalPosition VerticalPosition { get; set; }

    [Set]
    public Vector2 SpawnOffset { get; set; }

    [Set]
    public BlockerVariant InputBlocker { get; set; } = BlockerVariant.Transparent;

    [Set]
    public bool DismissOnTapOutside { get; set; } = true;

    /// <summary>Seconds after which it goes by itself; 0 for never.</summary>
    [Set]
    public int AutoDismissTime { get; set; }

    [Set]
    public bool HasNewFeatureBadge { get; set; }

    [Set]
    public Sprite? IconImage { get; set; }

    /// <summary>A hand shows where to tap.</summary>
    [Set]
    public bool ShowHandPointer { get; set; }

    [Set, ShowWhenSibling(nameof(ShowHandPointer))]
    public float PointerStartDelay { get; set; } = 1;

    [Set, ShowWhenSibling(nameof(ShowHandPointer))]
    public bool FlipHandPointer { get; set; }

    [Set, ShowWhenSibling(nameof(ShowHandPointer))]
    public Vector2 HandPointerOffset { get; set; }

    /// <summary>-1 for ever.</summary>
    [Set, ShowWhenSibling(nameof(ShowHandPointer))]
    public int PointerLoopCount { get; set; } = -1;

    protected override object? GetDefaultState() => null;

    protected override IEnumerator<object?> DoBinderActionRoutine(object stateObject)
    {
        if (Touches.Down > 1)
        {
            Log<UITooltipBinder>.Warn("There was an attempt to trigger multiple tooltips at the same time");
            return Nothing();
        }
        if (stateObject is not TooltipData data)
        {
            Log<UITooltipBinder>.Error(
                "The type of stateObject passed to the UITooltipBinder is not of type tooltipData"
            );
            return Nothing();
        }
        if (data.TooltipAction == TooltipAction.Show)
            return base.DoBinderActionRoutine(stateObject);
        _tooltipViewModel.OrNull()?.StartHideAnimation();
        return Nothing();
    }

    // A second tap may ask for it anew while it still comes.
    protected override bool AdditionalSpawnChecks() =>
        _tooltipViewModel is not ({ IsComing: true } or { IsBeingTappedAway: true })
        && ModelRoot?.Find<ActiveTooltipManager>()?.HasRoom != false
        // While it waited, the player may have read it elsewhere.
        && GetPropertyValue<TooltipData>(StateProperty) is not { TooltipAction: TooltipAction.Hide };

    // Nobody would see it below a dialog, and the first tap or key there would close it.
    protected override bool MustWait =>
        ModelRoot?.Find<DialogManager>()?.DialogStack.IsCovered(Object) == true || IsBeyondEdge;

    /// <summary>A list has cells out of sight, too.</summary>
    private bool IsBeyondEdge =>
        Object.Above<PoolObject>() is not null
        && Object.Above<Clip2D>(self: false)?.Box is { } window
        && Box is { } box
        && window.ToLocal(box.ToWorld(new(box.Area.Center, 0))) is var center
        && !window.Area.Contains(new Vector2(center.X, center.Y));

    // One that was hidden before.
    protected override SceneObject? PreSpawnAttempt()
    {
        if (SpawnedInstance.OrNull() is not { IsActive: false } hidden)
            return null;
        hidden.Get<TooltipViewModel>()?.CanvasGroup?.Alpha = 0;
        hidden.Active = true;
        return hidden;
    }

    // It appears with its animation.
    protected override void ApplyPostSpawnModifications(SceneObject anchor) =>
        SpawnedInstance!.Get<TooltipViewModel>()?.CanvasGroup?.Alpha = 0;

    protected override void NotifyPrefabSpawned(SceneObject spawnedInstance)
    {
        _tooltipViewModel = spawnedInstance.Get<TooltipViewModel>();
        if (_tooltipViewModel is null)
        {
            Log<UITooltipBinder>.Error(
                "No {0} on {1}: {2}",
                nameof(TooltipViewModel),
                "spawnedInstance",
                GameHelper.TraceSource(spawnedInstance)
            );
            return;
        }
        ItemToHighlight
            ?.Object.GetOrAddComponent<ComponentHighlight>()
            .CreateHighlight(enableRaycasting: EnableRaycastOnHighlighted);
        _tooltipViewModel.SetViewProperties(FunctionalSettings, CosmeticSettings, LocalizationSettings);
        _tooltipViewModel.StartShowAnimation(InputBlocker);
        WatchCell(Object.Above<PoolObject>());
        base.NotifyPrefabSpawned(spawnedInstance);
    }

    protected override void OnDestroyed()
    {
        WatchCell(null);
        base.OnDestroyed();
    }

    // A list gives the cell to another entry, which the hint isn't about.
    private void WatchCell(PoolObject? cell)
    {
        _cell?.IsInPool.Changed -= HearCellReturned;
        _cell = cell;
        _cell?.IsInPool.Changed += HearCellReturned;
    }

    private void HearCellReturned(object? sender, EventArgs? e) => _tooltipViewModel.OrNull()?.HideAtOnce();

    private FunctionalTooltipSettings FunctionalSettings =>
        new()
        {
            DismissOnTapOutside = DismissOnTapOutside,
            DestroyTooltipOnHide = !AllowMultipleSpawns,
            AutoDismissSeconds = AutoDismissTime > 0 ? AutoDismissTime : null,
            HideCallback = HearHidden,
            HighlightItem = ItemToHighlight,
            TooltipSourceViewModel = HostViewModel?.GetType().Name ?? "",
        };

    private CosmeticTooltipSettings CosmeticSettings =>
        new()
        {
            VerticalPosition = VerticalPosition,
            SpawnOffset = SpawnOffset,
            HasNewFeatureBadge = HasNewFeatureBadge,
            CtaMethod = ShouldShowCta ? () => SafeInvokeFunction(CtaCallback) : null,
            IconImage = IconImage,
            ShowPointer = ShowHandPointer,
            PointerStartDelay = PointerStartDelay,
            PointerLoopCount = PointerLoopCount,
            FlipPointer = FlipHandPointer,
            HandPointerOffset = HandPointerOffset,
        };

    private LocalizationTooltipSettings LocalizationSettings =>
        new()
        {
            Title = Read(Title),
            Description = Read(Description),
            CtaText = Read(Cta),
            Replacements = GetPropertyValueOrDefault<IReadOnlyDictionary<string, object?>>(ReplacementsProperty, null),
        };

    private bool ShouldShowCta =>
        (Cta.LocKey != "" || Cta.LocKeyProperty.IsBound) && GetPropertyValueOrDefault(ShouldShowCtaProperty, true);

    private (string Package, string Key) Read(TooltipTextBind text)
    {
        var package = text.LocPackageProperty.IsBound
            ? GetPropertyValue<string>(text.LocPackageProperty) ?? ""
            : text.LocPackage;
        return (text.LocKeyProperty.IsBound ? GetPropertyValue<object>(text.LocKeyProperty) : text.LocKey) switch
        {
            string key => (package, key),
            LocKey { Package: { } own, Key: var key } => (own, key),
            _ => (package, ""),
        };
    }

    private void HearHidden()
    {
        if (HideCallback != "" && _tooltipViewModel is { } tooltip)
            SafeInvokeFunction(HideCallback, tooltip.Object);
    }

    private static IEnumerator<object?> Nothing()
    {
        yield break;
    }
}
