/*
 * Shows how many abilities the player has, opens their dialog, and tells whether the staged word
 * earns a bonus. The abilities are read afresh from the manager, so ChallengesUpdatedEvent has to
 * refresh every property.
 */
namespace Lexaloo.Solo;

/// <summary>Opens the player's abilities from the board, and lights up while they make a word better.</summary>
public sealed class AbilityWalletButtonViewModel : StagedWordViewModel, IEventSubscriber<ChallengesUpdatedEvent>
{
    public static int Count => ModelRoot.LegendaryLadderManager.AccumulatedAbilities.Count;

    public static bool HasAbilities => Count > 0;

    public bool IsWorking => StagedBonus > 0;

    public void OnClicked()
    {
        ModelRoot.DialogManager.SpawnDialogWithData<LegendaryLadderAbilityWalletDialogViewModel>();
        LegendaryLadderTaxonomy.TrackPlayerClicksGameboardAbilityWallet();
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
    }

    /// <summary>
    /// A change of the staged word affects only the light, not the count.
    /// </summary>
    protected override void ShowChange() => NotifyPropertyChanged(nameof(IsWorking));
}
