namespace Lexaloo.Solo;

/// <summary>Says something of a whole ladder.</summary>
public sealed record SoloChallengeMiniLadderSequenceDataModel(MiniLadderSectionType Type, SoloChallenge SoloChallenge)
    : ISection
{
    public string CellType => $"{Type}";
}
