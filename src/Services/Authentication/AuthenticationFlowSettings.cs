using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>What the app chooses about its logins.</summary>
public sealed record AuthenticationFlowSettings(AuthenticationFlowCallbacksBase Callbacks)
{
    /// <summary>
    /// Asked before the player goes on with an account that the device knows by the method; null for never looking for one.
    /// </summary>
    public Func<AuthenticationMethod, Task<FrictionlessRecoveryChoice>>? HandleFrictionlessRecovery { get; init; } =
        _ => Task.FromResult(FrictionlessRecoveryChoice.RecoverOrCreateAttached);

    /// <summary>The language of the service's e-mails.</summary>
    public string Locale { get; init; } = "en_US";

    /// <summary>Whether the login stays in this app.</summary>
    public bool DisableSso { get; init; }

    public IReadOnlyDictionary<string, string>? CustomAttributes { get; init; }
}
