/*
 * Drives an icon that the device draws: the constructor creates the device's view and keeps its
 * handle, which each later call passes on. Messages come back through Take and leave by the base
 * class's Noticed event.
 */
namespace Brisko.Ads.Engine;

/// <summary>An icon of the device itself.</summary>
internal sealed class NativeDynamicAdPlacement : DynamicAdPlacement, INativeAd
{
    private const int NoLimit = -1;

    private readonly AdsRunner _runner;
    private readonly int _handle;
    private (int X, int Y, int Width, int Height) _place;

    public NativeDynamicAdPlacement(AdsRunner runner, string slotName)
        : base(slotName)
    {
        _runner = runner;
        _handle = runner.Create(this, "createDAPView", slotName, NoLimit, NoLimit);
    }

    /// <summary>
    /// Stores the place without a call to the device, so it counts from the next Show on; before
    /// the first call, Show sends four zeros.
    /// </summary>
    public override void SetPosition(int x, int y, int width, int height) => _place = (x, y, width, height);

    public override void Precache() => _runner.Call("precacheDAP", _handle);

    public override void Show(string surfaceName) =>
        _runner.Call("showDAPIcon", _handle, surfaceName, _place.X, _place.Y, _place.Width, _place.Height);

    public override void Hide() => _runner.Call("hideDAPIcon", _handle);

    public void Take(NativeAdMessage message) => Tell(message.Moment, message.Args);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _runner.Destroy("destroyDAP", _handle);
        base.Dispose(disposing);
    }
}
