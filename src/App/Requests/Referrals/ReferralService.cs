using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class ReferralService(IQSRService service) : HqxClient(service)
{
    /// <summary>By which those who invite are known to others.</summary>
    public string UserAgent => Settings.UserAgent;

    /// <summary>Thanks whoever has invited the player, and the player.</summary>
    public Task<ServiceClientResult<StringEnum<ProcessReferralResponse>>> ProcessReferral(
        string? userAgent,
        HqxId sender
    ) =>
        Post<StringEnum<ProcessReferralResponse>>(
            "process_referral",
            new { sender_info = new { user_agent = userAgent, userid = sender.ToString() } },
            with: Quietly
        );

    /// <summary>Has the back end invite a friend whose address it alone knows.</summary>
    /// <param name="emailUrl">The link in the letter.</param>
    /// <param name="pnUrl">That of the notification.</param>
    public Task<ServiceClientResult<SendEmailAndPnResponse>> SendEmailAndPn(
        string emailUrl,
        string pnUrl,
        HqxId recipient
    ) =>
        Post<SendEmailAndPnResponse>(
            "invite_user",
            new
            {
                emailUrl,
                pnUrl,
                recipientId = recipient.ToString(),
            }
        );
}
