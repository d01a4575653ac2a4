namespace Lexaloo.Game;

/// <summary>Has something to do around every link, whoever carries it out.</summary>
public interface IDeepLinkHelper
{
    Task PrepareForDeepLinkExecution(DeepLinkParameters parameters);

    /// <summary>Comes in any case, also when the link failed.</summary>
    Task PostProcessDeepLink(DeepLinkParameters parameters);
}
