using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Messaging;

/// <summary>Whether a player wants e-mails that advertise.</summary>
public abstract class MessagingServiceBase
{
    /// <summary>Whether the law of the player's country wants him asked.</summary>
    public abstract Task<Result<ShowOptInConsentResult, ShowOptInConsentError>> ShouldShowConsentPrompt(
        string emailAddress,
        string? ipAddress,
        bool checkForDoubleOptIn
    );

    /// <param name="appAuthPid">The player, when the app speaks for him; null when he is logged in.</param>
    public abstract Task<Result<OptInStatusError>> SetOptInStatus(
        bool optIn,
        OptOutStatusInputType type,
        Pid? appAuthPid = null
    );
}
