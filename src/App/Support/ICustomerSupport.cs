namespace Lexaloo.App;

/// <summary>Where a player finds help.</summary>
public interface ICustomerSupport
{
    /// <summary>Whether there is somebody to write to.</summary>
    bool HasConversation { get; }

    /// <returns>Ends when the player has closed it.</returns>
    Task ShowFAQ();

    /// <param name="section">The name of a page.</param>
    void ShowFAQSection(string section);

    void ShowConversation();
}
