/*
 * Serves as the value object for any member of a GameRule by implementing all the value interfaces
 * at once. A rule sees it only through its own interface, so values meant for another kind have no
 * effect. Most values are fixed at creation, but GameOverDelay and MoveCount can be set later, and
 * MoveCountGameOverRule picks up the change at its next query.
 */
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record.Rules;

namespace Lexaloo.Simulation.Record.Plain;

/// <summary>The values of a <see cref="GameRule"/> of any kind; each kind reads its own.</summary>
public sealed class RuleValues
    : IMoveCountGameOverRuleData,
        IFixedTileBagRuleData,
        IOverrideTileBagRuleData,
        IScriptedMoveRuleData,
        IWordWheelRuleData,
        ITileFreezeRuleData,
        IMultiWordComboRuleData,
        IUpgradeLetterRuleData,
        IWordLengthBonusRuleData,
        ITargetScoreRuleData
{
    public bool InsertFirst { get; init; }
    public long GameOverDelay { get; set; }
    /// <summary>
    /// Null counts as 0 in MoveCountGameOverRule, which leaves no moves to play.
    /// </summary>
    public long? MoveCount { get; set; }
    /// <summary>
    /// Null is read as an empty sequence.
    /// </summary>
    public IReadOnlyList<string>? Letters { get; init; }
    public IReadOnlyDictionary<string, int>? TileBagInfo { get; init; }
    public int MoveIndex { get; init; }
    public string? Word { get; init; }
    public int Col { get; init; }
    public int Row { get; init; }
    public bool Down { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    public int RackSize { get; init; }
    public IReadOnlyList<Coord> Cells { get; init; } = [];
    public IReadOnlyDictionary<char, int> LetterCounts { get; init; } = new Dictionary<char, int>();
    public string AnchorWord { get; init; } = "";
    public IReadOnlyList<ITileFreezeInfo>? TileFreezeInfo { get; init; }
    public int Points { get; init; }
    public int NumberOfWords { get; init; }
    public string? Letter { get; init; }
    public int WordLength { get; init; }
    public int TargetScore { get; init; }
}
