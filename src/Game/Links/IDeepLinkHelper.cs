namespace Lexaloo.Game;

/// <summary>Has something to do around every link, whoever carries it out.</summary>
public interface IDeepLinkHelper
{
    Task PrepareForDeepLinkExecution(DeepLinkParameters parameters) => Task.CompletedTask;

    /// <param name="ready">Ends when the link can be followed.</param>
    /// <returns>Whether the player still wants to go there.</returns>
    Task<bool> WaitForDeepLink(DeepLinkParameters parameters, Task ready) => Task.FromResult(true);

    /// <summary>It is known now where the link leads.</summary>
    /// <returns>Whether to go there.</returns>
    Task<bool> MakeWay(DeepLinkParameters parameters, LinkGoal goal) => Task.FromResult(true);

    /// <summary>Comes in any case, also when the link failed.</summary>
    Task PostProcessDeepLink(DeepLinkParameters parameters) => Task.CompletedTask;
}
