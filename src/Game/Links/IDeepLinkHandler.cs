namespace Lexaloo.Game;

/// <summary>Carries out the links that rows give to it.</summary>
public interface IDeepLinkHandler
{
    Task ExecuteDeepLink(DeepLinkParameters parameters);
}
