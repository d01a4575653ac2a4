using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Why games are fetched, and what of them.</summary>
/// <param name="MovesSince">The last move that is known; 0 for all moves.</param>
/// <param name="PresenceUserIds">Whether these players are there is told along.</param>
/// <param name="NoInventory">Leaves out what the player owns.</param>
public sealed record FetchGamesParams(
    GamePollType PollType,
    GamePollSubType PollSubType,
    long MovesSince = 0,
    string? PresenceUserIds = null,
    int? MinimizeDataVersion = null,
    bool NoInventory = false
);
