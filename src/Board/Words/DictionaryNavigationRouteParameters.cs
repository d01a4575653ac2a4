namespace Lexaloo.Board;

/// <summary>The word with which the dictionary opens.</summary>
public sealed class DictionaryNavigationRouteParameters(string? lxWord, bool showWotdPage = true)
    : NavigationRouteParametersBase
{
    public string? LxWord => lxWord;

    /// <summary>It leads to the words of other days, and not to those of a game.</summary>
    public bool ShowWotdPage => showWotdPage;
}
