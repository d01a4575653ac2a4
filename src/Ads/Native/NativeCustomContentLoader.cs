using System.Text;

namespace Brisko.Ads.Engine;

/// <summary>Loads what the device has for the app to draw.</summary>
internal sealed class NativeCustomContentLoader : CustomContentLoader, INativeAd
{
    private readonly AdsRunner _runner;
    private readonly int _handle;

    public NativeCustomContentLoader(AdsRunner runner, string slotName)
        : base(slotName)
    {
        _runner = runner;
        _handle = runner.Create(this, "createCustomContentLoader");
    }

    public override void Load() => _runner.Call("loadCustomContent", _handle, SlotName);

    // The messages of custom content have a form of their own.
    public void Take(NativeAdMessage message) { }

    /// <param name="words">The number of the loader, its slot, and what the message tells.</param>
    public void Take(string name, string[] words)
    {
        switch (name)
        {
            case "OnCustomContentLoaded":
                TellLoaded([.. words.Skip(2).Select(Read).OfType<CustomContent>()]);
                break;
            case "OnCustomContentFailedToLoad":
                TellFailed(words.ElementAtOrDefault(2) ?? "");
                break;
            case "OnHandledClick" or "OnFailedHandleClick":
                TellClick(words.ElementAtOrDefault(3) ?? "", isHandled: name == "OnHandledClick");
                break;
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
            _runner.Destroy("destroyCustomContentLoader", _handle);
        base.Dispose(disposing);
    }

    /// <returns>None for one that is damaged; the others are good.</returns>
    private CustomContent? Read(string item)
    {
        var bytes = new byte[item.Length];
        return
            item.Split(':') is [var id, var slot, var payload]
            && Convert.TryFromBase64String(payload, bytes, out var length)
            ? new(
                id,
                slot,
                Encoding.UTF8.GetString(bytes, 0, length),
                address => _runner.Call("trackClickedCustomContent", id, address),
                address => _runner.Call("trackAndHandleClickedCustomContent", id, address)
            )
            : null;
    }
}
