namespace Lexaloo.Game;

/// <summary>An analytics service outside of the game. Not every machine has it.</summary>
public interface IFirebaseAnalytics
{
    /// <returns>Whether it can be used.</returns>
    Task<bool> InitFirebase();

    void LogEvent(string eventName, IReadOnlyDictionary<string, string?> eventData);

    void SetUserId(string userId);
}
