namespace Lexaloo.App;

/// <summary>How the game's back end names the networks by which players know each other.</summary>
public static class ServiceConstants
{
    public const string FacebookSnid = "1";

    /// <summary>The game's own.</summary>
    public const string PlaymootSnid = "22";

    public const string AnonymousSnid = "24";
    public const string BriskoIdentityServiceSnid = "47";
    public const string SignInWithAppleSnid = "54";
}
