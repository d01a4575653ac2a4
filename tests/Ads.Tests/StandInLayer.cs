/*
 * Keeps creatives, containers and dialogs as plain objects that a test can look at and act upon.
 * The engine makes them through IAdLayer; the test then calls Click, Earn, PressClose or Lose,
 * which go to the listener given at creation. DestroyAd, CloseAd and Lose take their object off
 * the lists. With Load and IsBroken a test makes the loading of an ad or the opening of a screen
 * fail.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Tests.Ads;

/// <summary>Draws nothing, and keeps what would be on the screen.</summary>
internal sealed class StandInLayer : IAdLayer
{
    public AdSize BannerSize => AdSize.Standard;

    /// <summary>Those that aren't destroyed.</summary>
    public List<Creative> Creatives { get; } = [];

    /// <summary>Those that are open.</summary>
    public List<Container> Containers { get; } = [];

    /// <summary>
    /// Counts progress and confirmation dialogs alike, from their creation until they are first
    /// disposed.
    /// </summary>
    public int Dialogs { get; private set; }

    /// <summary>Answers the question that is open.</summary>
    public Action<bool>? Answer { get; private set; }

    /// <summary>Says how a creative loads: with no error, with one, or never.</summary>
    public Func<LineItem, Task<string?>> Load { get; set; } = static _ => Task.FromResult<string?>(null);

    public bool IsBroken { get; set; }

    /// <summary>
    /// Throws unless exactly one living creative has been shown. A hidden one still counts, because
    /// OnAdHidden leaves its Container set.
    /// </summary>
    public Creative Shown => Creatives.Single(static creative => creative.Container is not null);

    public ICreativeAdapter? CreateCreativeAdapter(LineItem item, AdSize? size, ICreativeAdapterDelegate listener)
    {
        // Only images get an adapter, so a test can offer another type to see what happens without
        // one.
        if (item.CreativeType != AdCreativeType.Image)
            return null;
        var creative = new Creative(this, item, listener);
        Creatives.Add(creative);
        return creative;
    }

    public IAdContainer CreateBannerContainer(BannerPlace place) => Open(null);

    /// <summary>
    /// Throws before a container is made, so Containers stays as it was.
    /// </summary>
    public IAdContainer CreateInterstitialAdContainer(IInterstitialAdContainerDelegate listener) =>
        IsBroken ? throw new InvalidOperationException("no screen") : Open(listener);

    public IDisposable ShowProgressDialog() => new Dialog(this);

    public IDisposable ShowConfirmationDialog(IReadOnlyDictionary<string, string> texts, Action<bool> answered)
    {
        var dialog = new Dialog(this);
        // The dialog closes before the answer is handed on, so code that runs on the answer
        // already finds Dialogs lowered. The delegate stays in Answer until the next question
        // replaces it.
        Answer = isLeaving =>
        {
            dialog.Dispose();
            answered(isLeaving);
        };
        return dialog;
    }

    /// <summary>
    /// A banner has no listener, so PressClose and Lose on its container tell nobody.
    /// </summary>
    private Container Open(IInterstitialAdContainerDelegate? listener)
    {
        var container = new Container(this, listener);
        Containers.Add(container);
        return container;
    }

    internal sealed class Creative(StandInLayer layer, LineItem item, ICreativeAdapterDelegate listener)
        : ICreativeAdapter
    {
        public LineItem Item => item;

        public Container? Container { get; private set; }

        public bool IsVisible { get; private set; }

        public string? ValidateAd() => null;

        public Task<string?> LoadAd() => layer.Load(item);

        /// <summary>
        /// The container must come from this layer, since the cast throws on any other type.
        /// </summary>
        public void ShowAd(IAdContainer container, string surfaceName) =>
            (Container, IsVisible) = ((Container)container, true);

        public void OnAdVisible() => IsVisible = true;

        public void OnAdHidden() => IsVisible = false;

        public void DestroyAd() => layer.Creatives.Remove(this);

        public void Click() => listener.OnClickedAd(this);

        public void Earn() => listener.OnIncentivizedAdCredit(this);
    }

    internal sealed class Container(StandInLayer layer, IInterstitialAdContainerDelegate? listener) : IAdContainer
    {
        public bool IsCloseAllowed { get; private set; }

        public void SetCloseAllowed(bool allowed) => IsCloseAllowed = allowed;

        /// <summary>
        /// Unlike Lose, this doesn't tell the listener, because the call comes from the side that
        /// holds the container.
        /// </summary>
        public void CloseAd() => layer.Containers.Remove(this);

        public void PressClose() => listener?.OnUserRequestedClose(this);

        public void Lose()
        {
            // The container leaves the list first, so the listener no longer finds it among the
            // open ones.
            layer.Containers.Remove(this);
            listener?.OnAdContainerDestroyed(this);
        }
    }

    private sealed class Dialog : IDisposable
    {
        private readonly StandInLayer _layer;
        private bool _isClosed;

        public Dialog(StandInLayer layer)
        {
            _layer = layer;
            _layer.Dialogs++;
        }

        /// <summary>
        /// A dialog may be disposed by its answer and again by whoever holds it. The flag keeps the
        /// second time from lowering the count once more.
        /// </summary>
        public void Dispose()
        {
            if (!_isClosed)
                _layer.Dialogs--;
            _isClosed = true;
        }
    }
}
