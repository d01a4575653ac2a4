namespace Lexaloo.App;

/// <summary>Where a player finds help.</summary>
public interface ICustomerSupport
{
    /// <summary>Whether there is somebody to write to.</summary>
    bool HasConversation { get; }

    void ShowFAQ();

    /// <param name="section">The name of a page.</param>
    void ShowFAQSection(string section);

    void ShowConversation();
}
