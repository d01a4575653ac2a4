using Brisko.Core.Util;

namespace Lexaloo.People;

/// <summary>What the player wants of a heart.</summary>
/// <param name="Source">Where he tapped it, for what is counted.</param>
public sealed record FavoriteTap(Pid Player, bool IsFavorite, string? Source);
