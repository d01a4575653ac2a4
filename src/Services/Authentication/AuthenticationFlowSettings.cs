using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>What the app chooses about its logins.</summary>
/// <param name="AuthFlowCallbacksLegacy">Asked whenever they are there; only they can ask for a changed address.</param>
/// <param name="AuthenticationFlowCallbacks">Asked otherwise; only they can ask for an address that an account lacks.</param>
public sealed record AuthenticationFlowSettings(
    AuthenticationFlowCallbacksBase? AuthFlowCallbacksLegacy,
    V2.AuthenticationFlowCallbacksBase? AuthenticationFlowCallbacks = null
)
{
    /// <summary>
    /// Asked before the player goes on with an account that the device knows by the method; null for never looking for one.
    /// </summary>
    public Func<AuthenticationMethod, Task<FrictionlessRecoveryChoice>>? HandleFrictionlessRecovery { get; init; } =
        _ => Task.FromResult(FrictionlessRecoveryChoice.RecoverOrCreateAttached);

    /// <summary>The language of the service's e-mails, which the player may have changed since the last one.</summary>
    public Func<string> Locale { get; init; } = static () => "en_US";

    /// <summary>Whether the login stays in this app.</summary>
    public bool DisableSso { get; init; }

    public IReadOnlyDictionary<string, string>? CustomAttributes { get; init; }
}
