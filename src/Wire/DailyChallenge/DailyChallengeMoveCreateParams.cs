/*
 * Carries a played word as snake_case JSON. Create copies it field by field from the simulation's
 * MoveData, so a property added here keeps its default until Create sets it too.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Moves;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>The word that a player has laid on a board of the day.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DailyChallengeMoveCreateParams
{
    /// <summary>
    /// With no null handling set on the class, a null Words or Text is written as null unless the
    /// serializer's settings say otherwise.
    /// </summary>
    public string[]? Words { get; set; }
    public int Points { get; set; }
    public int FromX { get; set; }
    public int FromY { get; set; }
    public int ToX { get; set; }
    public int ToY { get; set; }
    public string? Text { get; set; }

    /// <summary>None of these boards has one.</summary>
    public long GameId { get; set; }

    public int BoardChecksum { get; set; }
    public int MoveIndex { get; set; }
    public HqxId UserId { get; set; }
    public int Promoted { get; set; } = 1;

    /// <summary>
    /// GameId stays 0 and Promoted stays 1, since neither is taken from the move.
    /// </summary>
    public static DailyChallengeMoveCreateParams Create(MoveData move) =>
        new()
        {
            Words = move.Words,
            Points = move.Points,
            FromX = move.FromX,
            FromY = move.FromY,
            ToX = move.ToX,
            ToY = move.ToY,
            Text = move.Text,
            BoardChecksum = move.BoardChecksum,
            MoveIndex = move.MoveIndex,
            UserId = move.UserId,
        };
}
