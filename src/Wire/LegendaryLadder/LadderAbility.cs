namespace Lexaloo.Wire;

/// <summary>An ability that players can get on the ladder.</summary>
public sealed class LadderAbility : IBackendRow
{
    public string Id { get; set; } = "";

    public LegendaryLadderAbilityType Type { get; set; }

    /// <summary>The weaker an ability, the more often it is offered.</summary>
    public LegendaryLadderRarity Rarity { get; set; }

    public int Points { get; set; }

    /// <summary>Of words in a move, or of letters in a word.</summary>
    public int Length { get; set; }

    public string Letter { get; set; } = "";

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Type is LegendaryLadderAbilityType.Invalid or LegendaryLadderAbilityType.Reveal
        || Rarity == LegendaryLadderRarity.Invalid
            ? $"nobody could tell what the ability {Id} does"
        : Points < 1 && Type != LegendaryLadderAbilityType.BlankCheck ? $"the ability {Id} has no points"
        : Length < 1 == Type is LegendaryLadderAbilityType.MultiWordCombo or LegendaryLadderAbilityType.WordLength
            ? $"the length of the ability {Id} is wrong"
        : Letter.Trim().Length == 1 != (Type == LegendaryLadderAbilityType.UpgradeLetter)
            ? $"the ability {Id} needs one letter, or none"
        : null;
}
