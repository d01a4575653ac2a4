using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A list of texts that comes to rest on one of them.</summary>
public abstract class PickerViewModelBase : DialogViewModelBase
{
    private bool _isInitialScrollComplete;
    private bool _isWatching;

    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public IReadOnlyList<string> Options { get; protected set; } = [];

    public int InitialSelectedIndex { get; protected set; }

    protected int CurrentSelectedIndex { get; private set; }

    protected bool EnableHapticFeedback { get; set; }

    /// <summary>The list stands where it begins; from now on its moves are the player's.</summary>
    public void OnScrollToIndexComplete() => _isInitialScrollComplete = true;

    public abstract void OnDonePress();

    // The list may still come to rest.
    public override void WillClose() => _isInitialScrollComplete = false;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        CurrentSelectedIndex = InitialSelectedIndex;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        if (_isWatching)
            return;
        _isWatching = true;
        Carousel.CurrentPage.Changed += OnSelectionChange;
    }

    protected virtual void HandleSelection() { }

    protected override void OnDestroyed()
    {
        if (_isWatching)
            Carousel.CurrentPage.Changed -= OnSelectionChange;
        base.OnDestroyed();
    }

    private void OnSelectionChange(object? sender, EventArgs? e)
    {
        if (!_isInitialScrollComplete)
            return;
        CurrentSelectedIndex = Carousel.CurrentPage.Value;
        HandleSelection();
        if (EnableHapticFeedback)
            ModelRoot.Find<HapticsManager>()?.Impact();
    }
}
