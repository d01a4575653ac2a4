namespace Lexaloo.Solo;

/// <summary>An ability, wherever one is shown: on a card, in the wallet or as a small picture.</summary>
public class LegendaryLadderAbilityViewModel : ViewModelBase
{
    public LegendaryLadderAbility? Ability { get; private set; }

    public bool HasAbility => Ability is not null;

    public string Title => LegendaryLadderAbilityTexts.GetAbilityTitle(Ability);

    public string Description => LegendaryLadderAbilityTexts.GetAbilityDescription(Ability);

    public IAssetRef<object>? Icon => AssetRef.Of(LegendaryLadderAbilityTexts.GetAbilityIcon(Ability));

    /// <summary>On the picture: a letter, or how many of them.</summary>
    public string DynamicText =>
        Ability is { Letter: { Length: > 0 } letter } ? letter
        : Ability is { Length: > 0 and var length } ? $"{length}"
        : "";

    /// <summary>In the corner of the picture.</summary>
    public string Points =>
        Ability is not { Points: > 0 and var points } ? ""
        : Ability.Type == LegendaryLadderAbilityType.BotAttack ? $"−{points}"
        : $"+{points}";

    public bool HasPoints => Points.Length > 0;

    public LegendaryLadderRarity Rarity => Ability?.Rarity.Value ?? LegendaryLadderRarity.Invalid;

    /// <summary>Of the rarest.</summary>
    public float RarityShare => (int)Rarity / (float)LegendaryLadderRarity.R4;

    public string DescriptionKey => LegendaryLadderAbilityTexts.GetDescriptionKey(Ability);

    public IReadOnlyDictionary<string, object?> Replacements => LegendaryLadderAbilityTexts.GetReplacements(Ability);

    /// <summary>What it does, where there is only its picture.</summary>
    public TooltipData Hint { get; private set; } = TooltipData.Hide;

    public void OnIconPressed()
    {
        Hint = TooltipData.Show();
        NotifyPropertyChanged(nameof(Hint));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Ability = data is [LegendaryLadderAbility ability, ..] ? ability : null;
        Hint = TooltipData.Hide;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
