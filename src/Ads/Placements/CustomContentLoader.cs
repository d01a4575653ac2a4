namespace Brisko.Ads.Engine;

/// <summary>Loads ads that the app draws itself. Only a device's own ads have some; else none ever come.</summary>
public class CustomContentLoader(string slotName) : IDisposable
{
    public event Action<IReadOnlyList<CustomContent>>? ContentLoaded;

    /// <summary>Tells why.</summary>
    public event Action<string>? ContentFailedToLoad;

    /// <summary>Whether the player has got where a tap leads.</summary>
    public event Action<string, bool>? HandledClick;

    public string SlotName => slotName;

    public virtual void Load() { }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) { }

    protected void TellLoaded(IReadOnlyList<CustomContent> contents) => ContentLoaded?.Invoke(contents);

    protected void TellFailed(string problem) => ContentFailedToLoad?.Invoke(problem);

    protected void TellClick(string address, bool isHandled) => HandledClick?.Invoke(address, isHandled);
}
