using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>A player as the back end told lately, so that it needn't be asked again soon.</summary>
/// <param name="ExpirationTime">In seconds of Unix time.</param>
public sealed record CachedUserResponse(UserResponse UserResponse, long ExpirationTime);
