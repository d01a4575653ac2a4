using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>A computer opponent, who plays words of about the same points.</summary>
public sealed class SoloOpponent
{
    public const int MostStars = 3;

    [BackendRowId(typeof(SoloBoard))]
    public string Board { get; set; } = "";

    /// <summary>The points that his words come near to.</summary>
    public int Points { get; set; }

    /// <summary>How far they lie apart.</summary>
    public int Range { get; set; } = 8;

    /// <summary>The points that a winner needs for each star.</summary>
    public int[] Stars { get; set; } = [];

    /// <summary>What a game with him costs.</summary>
    public int Tickets { get; set; } = 1;

    [JsonIgnore]
    public bool HasRisingStars =>
        Stars is [> 0 and var first, var second, var third] && first < second && second < third;

    /// <returns>None for who didn't win.</returns>
    public int StarsFor(int points, bool isWon) => isWon ? Stars.Count(needed => points >= needed) : 0;
}
