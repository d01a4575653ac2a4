using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player's games are about to be sent. Features add to his summary what they know of him.</summary>
internal sealed record GamesPolled(GameFetchCurrentUserResponse User);
