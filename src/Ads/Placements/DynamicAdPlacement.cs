namespace Brisko.Ads.Engine;

/// <summary>An icon in the app that leads to an ad. Only a device's own ads have some; else it stays away.</summary>
public class DynamicAdPlacement(string slotName) : IDisposable
{
    public event Action<AdMoment, AdEventArgs>? Noticed;

    public string SlotName => slotName;

    /// <summary>Where it lies when it is shown next, from the upper left.</summary>
    public virtual void SetPosition(int x, int y, int width, int height) { }

    public virtual void Precache() { }

    public virtual void Show(string surfaceName) { }

    public virtual void Hide() { }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }

    protected void Tell(AdMoment moment, AdEventArgs args) => Noticed?.Invoke(moment, args);
}
