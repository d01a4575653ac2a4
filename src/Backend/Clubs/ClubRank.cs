namespace Lexaloo.Backend;

internal enum ClubRank
{
    Member,

    /// <summary>Removes members, and rejects who asks to join.</summary>
    Officer,

    /// <summary>Every club with members has one.</summary>
    Leader,
}
