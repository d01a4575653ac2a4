/*
 * Shows the pages of an FTUEDialogData in a carousel. InitializeInternal takes the data, clones a
 * template for each page and then listens to the carousel; from there HandlePage reports each turn
 * and refreshes what depends on the page. The properties read _data, which is empty until then.
 * Buttons and closing are answered by the base, through Callbacks.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Introduces something in pages that the player turns.</summary>
public sealed class FTUEDialogViewModel : FTUEViewModelBase
{
    /// <summary>
    /// One handle for each page, even where pages share a prefab, so that OnDestroyed releases as
    /// many as were loaded.
    /// </summary>
    private readonly List<Handle<SceneObject>> _templates = [];
    private FTUEDialogData _data = new(new ProtoFTUEDialogConfig(), []);
    /// <summary>
    /// The page last reported. It starts at 0, so OnIndexChanged isn't called for the first page
    /// until the player comes back to it.
    /// </summary>
    private int _shownIndex;

    [Set, RequireField]
    public Carousel? Carousel { get; set; }

    public string LocPackage => _data.Config.LocPackage;
    public string TitleLocKey =>
        CurrentPage?.TitleOverrideKey is { Length: > 0 } title ? title : _data.Config.TitleKey ?? "";
    public bool ShowTitle => TitleLocKey != "";

    /// <summary>A picture in the place of words.</summary>
    public IAssetRef? AssetTitle =>
        AssetRef.Of(
            _data.Config.LocalizeAssetTitle
                ? LocUtils.SuffixAddressWithLoc(_data.Config.AssetTitle)
                : _data.Config.AssetTitle
        );
    public bool ShowAssetTitle => AssetTitle is not null;
    public string BannerLocKey => _data.Config.BannerLocKey ?? "";
    public bool ShowBanner => BannerLocKey != "";
    public override string ButtonLocKey => _data.Config.ButtonKey ?? "";
    public IReadOnlyDictionary<string, object?> ButtonReplacement =>
        _data.ButtonReplacement ?? new Dictionary<string, object?>();
    public bool ShowNotNowButton => _data.Config.ShowNotNowButton;
    public bool ShowCloseButton => _data.Config.ShowCloseButton;
    public bool ShowPagination => _data.Config.ShowPagination;
    public bool ShowNavigationLeftArrow => _data.Config.ShowNavigationArrows && Index > 0;
    public bool ShowNavigationRightArrow => _data.Config.ShowNavigationArrows && !OnLastElement;
    /// <summary>
    /// With three pages this holds at 2, with one from the start, and with none not at all.
    /// </summary>
    public bool OnLastElement => Index == _data.Pages.Count - 1;

    /// <summary>
    /// A negative page in the carousel counts as the first.
    /// </summary>
    private int Index => Math.Max(Carousel!.CurrentPage.Value, 0);

    private ProtoFTUEDialogContent? CurrentPage => _data.Pages.ElementAtOrDefault(Index);

    public void OnNextArrowClicked()
    {
        if (!OnLastElement)
            Carousel!.ScrollToPage(Index + 1);
    }

    public void OnBackArrowClicked()
    {
        if (Index > 0)
            Carousel!.ScrollToPage(Index - 1);
    }

    public override void WillClose()
    {
        base.WillClose();
        GameEventBus.Instance.Dispatch(new FTUEClosedEvent());
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // _data has to be set before the base runs, which reads ButtonLocKey to decide about taps
        // outside.
        if (!ValidateArguments(data, out _data))
            return;
        Callbacks = _data.Callbacks;
        base.InitializeInternal(parent, data);
        foreach (var page in _data.Pages)
            AddPage(page);
        // Only now, so that changes while the pages are added don't reach HandlePage.
        Carousel!.CurrentPage.Changed += HandlePage;
        Callbacks.OnViewed?.Invoke();
        // No turn leads to the last page if it is the first one too.
        if (OnLastElement)
            TellSeen();
    }

    protected override void OnDestroyed()
    {
        Carousel?.CurrentPage.Changed -= HandlePage;
        foreach (var template in _templates)
            template.Release();
        base.OnDestroyed();
    }

    private void AddPage(ProtoFTUEDialogContent page)
    {
        var template = Content.Load<SceneObject>(page.PrefabPath!);
        // Noted before the wait, so that it is released even if loading or cloning throws.
        _templates.Add(template);
        var shown = template.WaitInPlace()!.Clone(Carousel!.ScrollRect!.Contents!.Object);
        // FTUEContentViewModel reads these by position: the page first, the custom data second.
        shown.Get<FTUEContentViewModel>()!.Initialize(this, [page, _data.CustomData]);
    }

    private void HandlePage(object? sender, EventArgs? e)
    {
        if (Index == _shownIndex)
            return;
        _shownIndex = Index;
        Callbacks.OnIndexChanged?.Invoke(Index);
        if (OnLastElement)
            TellSeen();
        // These depend on the page as well as on _data. A new property that reads Index has to be
        // told of here too.
        NotifyPropertyChanged(nameof(TitleLocKey));
        NotifyPropertyChanged(nameof(ShowTitle));
        NotifyPropertyChanged(nameof(ShowNavigationLeftArrow));
        NotifyPropertyChanged(nameof(ShowNavigationRightArrow));
    }
}
