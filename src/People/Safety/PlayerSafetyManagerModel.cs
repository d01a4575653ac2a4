namespace Lexaloo.People;

/// <summary>Times are in seconds of the server's clock; none means never.</summary>
public sealed class PlayerSafetyManagerModel
{
    /// <summary>An opponent was banned of whom the player hasn't been told.</summary>
    public bool HasBannedNewOpponents { get; set; }

    public List<HqxId> BannedOpponents { get; set; } = [];
    public long? LastTimePlayerSawChatRestrictedDialog { get; set; }

    /// <summary>When the back end began to keep the player from writing.</summary>
    public long? LastTransitionedToSuspiciousState { get; set; }

    public long? LastTimePlayerSawChatRestoredDialog { get; set; }
    public long? LastTransitionedToNonSuspiciousState { get; set; }
    public long? LastTimePlayerSawChatRestoredTooltip { get; set; }
}
