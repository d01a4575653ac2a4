using Brisko.ObservableFramework;

namespace Lexaloo.Game;

/// <summary>An outside service whose short links lead into the game, from wherever players send them.</summary>
public interface ILinkService
{
    IReadOnlyObservable<bool> IsReady { get; }

    /// <param name="query">Where the link leads.</param>
    /// <returns>None when it failed.</returns>
    Task<string?> MakeShortLink(string query, DynamicLinkParameters parameters);

    /// <returns>The link that a short one stands for.</returns>
    Task<string> Follow(string shortLink);
}
