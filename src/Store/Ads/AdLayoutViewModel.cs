using System.Numerics;
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

/// <summary>Room for banners on a screen. Until there is one, it shows a quiet picture; without banners it is empty.</summary>
public sealed class AdLayoutViewModel : ViewModelBase, IAdContainer, IAdRoom
{
    private AdsManager? _ads;

    [Set]
    public SceneObject Room { get; set; } = null!;

    public bool HasBannerAd { get; private set; }

    /// <summary>Whether there is one already.</summary>
    public bool IsBannerShown { get; private set; }

    public void SetCloseAllowed(bool allowed) { }

    public void CloseAd() => Tell(HasBannerAd, isShown: false);

    /// <summary>A banner is drawn into the room from now on, or none comes any more.</summary>
    internal void Tell(bool hasBanner, bool isShown)
    {
        if (!this.IsAlive())
            return;
        (HasBannerAd, IsBannerShown) = (hasBanner, isShown);
        NotifyPropertyChanged(nameof(HasBannerAd));
        NotifyPropertyChanged(nameof(IsBannerShown));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Initialize();
        Display.Resized += Fit;
        Fit();
        _ads = ModelRoot.Find<AdsManager>();
        _ads?.AddAdLayoutToStack(this);
    }

    protected override void OnDestroyed()
    {
        Display.Resized -= Fit;
        _ads?.RemoveAdLayoutFromStack(this);
        base.OnDestroyed();
    }

    // A window may become too narrow for the banner that it shows.
    private void Fit()
    {
        var size = AdLayer.FindBannerSize();
        Vector2 room = new(size.Width, size.Height);
        if (Object.Box!.SizeDelta == room)
            return;
        Object.Box.SizeDelta = room;
        _ads?.RenewBanner();
    }
}
