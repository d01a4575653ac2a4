using System.Numerics;
using Brisko.Ads.Engine;
using Lexaloo.Simulation;

namespace Lexaloo.Store;

/// <summary>Room for banners on a screen. Until there is one, it shows a quiet picture; without banners it is empty.</summary>
public sealed class AdLayoutViewModel : ViewModelBase, IAdContainer, IAdRoom
{
    private const float Gap = 8;

    private AdsManager? _ads;
    private bool _isOpen;

    [Set]
    public SceneObject Room { get; set; } = null!;

    /// <summary>What moves down for a banner; none where there is always room.</summary>
    [Set]
    public SceneObject? Below { get; set; }

    /// <summary>A lying tablet has no height to spare.</summary>
    [Set]
    public bool IsOnlyUpright { get; set; }

    /// <summary>On whose board it lies, or above it; none elsewhere, and none while the game ends.</summary>
    internal GameType? Board => ModelRoot.Instance?.Find<GameboardManager>()?.GameboardState?.GameType;

    public bool HasBannerAd { get; private set; }

    /// <summary>Whether there is one already.</summary>
    public bool IsBannerShown { get; private set; }

    public float BannerAdHeight => HasBannerAd ? Object.Box!.SizeDelta.Y : 0;

    private bool ShouldBeOpen => !IsOnlyUpright || !Display.IsTablet || Display.Width < Display.Height;

    public void CloseAd() => Tell(HasBannerAd, isShown: false);

    /// <summary>A banner is drawn into the room from now on, or none comes any more.</summary>
    internal void Tell(bool hasBanner, bool isShown)
    {
        if (!this.IsAlive())
            return;
        (HasBannerAd, IsBannerShown) = (hasBanner, isShown);
        if (Below is not null)
            Below.Box!.OffsetMax = new(0, HasBannerAd ? -BannerAdHeight - Gap : 0);
        NotifyPropertyChanged(nameof(HasBannerAd));
        NotifyPropertyChanged(nameof(IsBannerShown));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Initialize();
        _ads = ModelRoot.Find<AdsManager>();
        Display.Resized += Fit;
        Fit();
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
        var isOtherSize = Object.Box!.SizeDelta != room;
        Object.Box.SizeDelta = room;
        if (_isOpen != ShouldBeOpen)
        {
            _isOpen = ShouldBeOpen;
            if (_isOpen)
                _ads?.AddAdLayoutToStack(this);
            else
                _ads?.RemoveAdLayoutFromStack(this);
        }
        else if (isOtherSize)
            _ads?.RenewBanner();
    }
}
