using Newtonsoft.Json;

namespace Lexaloo.Events;

/// <summary>A day's crossword, and how far it is known.</summary>
public sealed class CrosswordsGameModel
{
    /// <summary>Its day, as the back end names it.</summary>
    public string PuzzleId { get; set; } = "";

    public CrosswordsBoardModel? BoardModel { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long ExpiryTimestamp { get; set; }

    /// <summary>More than 0 for a solved one.</summary>
    public long TimeTakenToCompleteSeconds { get; set; }

    [JsonIgnore]
    public PuzzleId? Day => App.PuzzleId.FromIdString(PuzzleId);
}
