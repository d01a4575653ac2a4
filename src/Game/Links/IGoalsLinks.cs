namespace Lexaloo.Game;

/// <summary>Knows whether a link to the player's goals still has something for him.</summary>
public interface IGoalsLinks
{
    bool IsDeepLinkValid(DeepLinkParameters parameters);
}
