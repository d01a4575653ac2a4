using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>A game on the ladder. Its target and its opponent follow the average move of the player.</summary>
public sealed class LadderLevel
{
    [BackendRowId(typeof(SoloBoard))]
    public string Board { get; set; } = "";

    /// <summary>Of each player.</summary>
    public int Moves { get; set; } = 5;

    /// <summary>Points to reach, whatever the player's average is.</summary>
    public int TargetBase { get; set; }

    /// <summary>So many average moves more.</summary>
    public float TargetMoves { get; set; }

    public int TargetMin { get; set; }
    public int TargetMax { get; set; }

    /// <summary>The opponent's words are worth so many average moves.</summary>
    public float Strength { get; set; }

    public int StrengthMin { get; set; }
    public int StrengthMax { get; set; }

    /// <summary>How many points his words may have less, and more.</summary>
    public int RangeMinus { get; set; } = 6;

    /// <inheritdoc cref="RangeMinus"/>
    public int RangePlus { get; set; } = 2;

    [JsonIgnore]
    public bool IsSound => Moves > 0 && TargetMin is > 0 && TargetMin <= TargetMax && StrengthMin <= StrengthMax;
}
