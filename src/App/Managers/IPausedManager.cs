namespace Lexaloo.App;

/// <summary>A manager that hears at once when the app goes to the background and comes back.</summary>
public interface IPausedManager
{
    void HandleApplicationPause(bool isPaused);
}
