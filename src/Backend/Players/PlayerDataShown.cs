using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The asking player's own data is about to be sent. Features add to it what they know of him.</summary>
internal sealed record PlayerDataShown(UserDataResponse Data);
