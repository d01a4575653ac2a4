namespace Lexaloo.Game;

/// <summary>What a player's friends get with a link: where it leads, and how it is shown in other apps.</summary>
/// <param name="Parameters">The query of the link, as "lx_screen".</param>
public sealed record DynamicLinkParameters(IReadOnlyDictionary<string, string?> Parameters)
{
    public string? SocialTitle { get; init; }
    public string? SocialDescription { get; init; }
    public string? SocialImageLink { get; init; }

    /// <summary>Tells by which way somebody came to the game.</summary>
    public string? Campaign { get; init; }

    public string? Source { get; init; }
    public string? Medium { get; init; }
}
