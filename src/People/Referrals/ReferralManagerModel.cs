/*
 * Holds what ReferralManager saves: the player's state, and the sender details that it passes to
 * the service.
 */
namespace Lexaloo.People;

public sealed class ReferralManagerModel
{
    public UserReferralState CurrentUserReferralState { get; set; }

    /// <summary>Who has invited the player.</summary>
    public HqxId SenderId { get; set; }

    public string? SenderUserAgent { get; set; }
}
