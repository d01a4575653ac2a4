using Brisko.Authentication;

namespace Lexaloo.People;

/// <summary>What the screens of a login are about.</summary>
public sealed class LoginNavigationRouteParameters : NavigationRouteParametersBase
{
    public string? Email { get; init; }

    public BriskoAccountAuthCodeFlow? AuthCodeFlow { get; init; }

    /// <summary>Whether the code lets in somebody whom nobody knows yet.</summary>
    public bool BeginsPlayer { get; init; }
}
