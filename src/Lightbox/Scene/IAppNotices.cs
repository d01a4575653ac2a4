namespace Lightbox;

/// <summary>Told what happens to the app as a whole, while the component is on.</summary>
public interface IAppNotices
{
    void OnPause(bool paused) { }
    void OnFocus(bool focused) { }
    void OnQuit() { }

    /// <summary>The player has closed the app, which goes on unseen for a moment. Asked before each frame of that.</summary>
    /// <returns>Whether nothing is on its way any more for which others wait.</returns>
    bool Finish() => true;

    void OnLowMemory() { }
    void OnOpenedByLink(string link) { }
}
