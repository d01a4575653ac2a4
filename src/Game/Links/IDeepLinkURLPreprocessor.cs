namespace Lexaloo.Game;

/// <summary>Knows links that stand for others.</summary>
public interface IDeepLinkURLPreprocessor
{
    /// <returns>The link to follow; the same one if it stands for itself.</returns>
    Task<string> PreprocessDeepLinkURL(string url);
}
