namespace Lightbox;

/// <summary>Told what happens to the app as a whole, while the component is on.</summary>
public interface IAppNotices
{
    void OnPause(bool paused) { }
    void OnFocus(bool focused) { }
    void OnQuit() { }
    void OnLowMemory() { }
    void OnOpenedByLink(string link) { }
}
