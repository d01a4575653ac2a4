namespace Brisko.Authentication;

/// <param name="FacebookPermissions">What the player is asked to share.</param>
public sealed record LoginChannelFacebookSettings(
    string FacebookAppId,
    IReadOnlyList<string> FacebookPermissions,
    string? ClientToken
)
{
    public static IReadOnlyList<string> DefaultPermissions { get; } = ["email"];
}
