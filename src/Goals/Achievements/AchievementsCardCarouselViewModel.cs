namespace Lexaloo.Goals;

/// <summary>The tiers of an achievement that the player has reached, the last one first.</summary>
public sealed class AchievementsCardCarouselViewModel : DialogViewModelBase
{
    private AchievementCardData _card = null!;

    public string Title => AchievementTexts.GetTitle(_card.Achievement);

    public IEnumerable<AchievementCardData> CardsToShow =>
        Enumerable.Range(1, _card.Tier).Reverse().Select(tier => _card with { Tier = tier });

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _card))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
