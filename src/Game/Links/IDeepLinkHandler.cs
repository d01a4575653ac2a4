namespace Lexaloo.Game;

/// <summary>Carries out the links that rows give to it.</summary>
public interface IDeepLinkHandler
{
    /// <summary>Nothing is asked of it before.</summary>
    Task WhenInitialized { get; }

    /// <summary>
    /// Ends when all is known that decides where the link leads. The player sees that it loads; if he goes on to something
    /// else meanwhile, the link isn't followed any more.
    /// </summary>
    Task WhenKnown(DeepLinkParameters parameters) => Task.CompletedTask;

    /// <summary>Asked once that is known. What leads nowhere is told to the player, and isn't carried out.</summary>
    LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.Elsewhere;

    Task ExecuteDeepLink(DeepLinkParameters parameters);
}
