using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player's record is about to be sent. Features add to it what they know of him.</summary>
internal sealed record PlayerShown(UserResponse User);
