namespace Lexaloo.Solo;

/// <summary>The abilities that the player has in this run, and how far it has come.</summary>
public sealed class LegendaryLadderAbilityWalletDialogViewModel : DialogViewModelBase
{
    private const float RowHeight = 68;

    // The next one looks out, so that players see that there are more.
    private const float MostRows = 5.4f;

    /// <summary>Is as high as it has to be, and can be scrolled beyond that.</summary>
    [Set, RequireField]
    public LayoutElement List { get; set; } = null!;

    public IReadOnlyList<LegendaryLadderAbility> Abilities => Ladder.AccumulatedAbilities;

    public bool IsWalletEmpty => Abilities.Count == 0;

    public int NumberOfBots => Ladder.NumberOfBots;

    public int GoalsCompleted => Ladder.LevelsCompleted;

    public long SecondsLeftForEvent => Ladder.SecondsLeftForEvent;

    /// <summary>There is a box at the top.</summary>
    public bool IsEligibleForAMysteryBox => Ladder.IsEligibleForAMysteryBox;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        List.MinHeight = Math.Min(Abilities.Count, MostRows) * RowHeight;
        NotifyEverything();
    }
}
