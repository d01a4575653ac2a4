namespace Lexaloo.Game;

/// <summary>Why a present didn't come.</summary>
public enum GrantFailureReason
{
    /// <summary>The player had it before.</summary>
    Claimed,

    ConnectionError,
    Expired,
    Unknown,
}
