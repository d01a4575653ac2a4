namespace Lexaloo.Backend;

/// <summary>A solo game is over, and its stars are the player's.</summary>
/// <param name="StarsBefore">On the whole ladder.</param>
/// <param name="Time">Of the day for which it counts.</param>
internal sealed record SoloGameCounted(
    HqxId Player,
    SoloSequence Sequence,
    int StarsBefore,
    int Stars,
    DateTimeOffset Time
);
