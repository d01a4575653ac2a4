using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed class BasePracticePartnersManagerModel
{
    /// <summary>Each keeps the partners from inviting.</summary>
    public HashSet<string> AutostartSuppressionReasons { get; } = [];

    /// <summary>When a partner has last invited, in milliseconds of Unix time; 0 for never.</summary>
    public long LastAutostartTimestamp { get; set; }

    /// <summary>Invitations since the player has last answered one.</summary>
    public int AutostartAttemptNumber { get; set; }

    /// <summary>Of the first login, in milliseconds of Unix time.</summary>
    public long LoginTimeForAutostart { get; set; }

    public List<HqxId> BotIds { get; set; } = [];
}
