using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// A player has sent the data of a running game. Features take over those of their own fields that may change so.
/// </summary>
internal sealed record GameDataSent(StoredGame Game, GameDataModel Sent);
