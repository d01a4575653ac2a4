namespace Lexaloo.Game;

/// <summary>Knows the links of the web store.</summary>
public interface IQStoreUIManager
{
    bool IsQstoreLink(string link);

    /// <returns>Whether it could be followed.</returns>
    bool HandleDeepLink(string link);
}
