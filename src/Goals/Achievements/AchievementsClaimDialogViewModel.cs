namespace Lexaloo.Goals;

/// <summary>A tier that was reached, and the pages that it brings to the player's book.</summary>
public sealed class AchievementsClaimDialogViewModel : DialogViewModelBase
{
    private const float SecondsToFill = 1;

    private AchievementCardData _card = null!;
    private int _pagesBefore;
    private Action _skip = null!;

    /// <summary>From 1, in the first of these dialogs.</summary>
    private int _hint;

    public AchievementCardData Card => _card;

    public string AchievementName => AchievementTexts.GetTitle(_card.Achievement);

    public string AchievementDescription => AchievementTexts.GetDescription(_card.Achievement, _card.Tier);

    public int PagesRewarded => _card.Achievement.GetPages(_card.Tier);

    /// <summary>It fills before the player's eyes.</summary>
    public float Part { get; private set; }

    /// <summary>Others wait behind this one.</summary>
    public static bool HasMore => ModelRoot.EconomyManager.UnclaimedAchievements().Any();

    public int Level => Achievements.PlayerLevel;

    /// <summary>What an achievement is, what its pages are, and where they lead.</summary>
    public TooltipData TooltipDataFirstTooltip => HintOf(1);

    /// <inheritdoc cref="TooltipDataFirstTooltip"/>
    public TooltipData TooltipDataSecondTooltip => HintOf(2);

    /// <inheritdoc cref="TooltipDataFirstTooltip"/>
    public TooltipData TooltipDataThirdTooltip => HintOf(3);

    private static AchievementsManager Achievements => ModelRoot.AchievementsManager;

    public void OnFirstTooltipDismiss(SceneObject hint) => ShowHint(2);

    public void OnSecondTooltipDismiss(SceneObject hint)
    {
        _hint = 0;
        Fill();
        Tweens.Call(SecondsToFill, () => ShowHint(3)).On(this);
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (Achievements.HasSeenAchievementCompleteFTUE)
            return;
        Achievements.MarkAchievementTierCompleteFtueSeen();
        ShowHint(1);
    }

    public void TapToSkipButtonClicked()
    {
        _skip();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _card, out _pagesBefore, out _skip))
            return;
        base.InitializeInternal(parent, data);
        AchievementsTaxonomy.TrackAchievementCompleteDialogView(_card);
        Part = PartOf(_pagesBefore);
        NotifyEverything();
        if (Achievements.HasSeenAchievementCompleteFTUE)
            Tweens.Call(0.4f, Fill).On(this);
    }

    private void Fill()
    {
        Part = PartOf(Achievements.Pages);
        NotifyPropertyChanged(nameof(Part));
    }

    private TooltipData HintOf(int number) => number == _hint ? TooltipData.Show : TooltipData.Hide;

    private void ShowHint(int number)
    {
        _hint = number;
        NotifyPropertyChanged(
            number switch
            {
                1 => nameof(TooltipDataFirstTooltip),
                2 => nameof(TooltipDataSecondTooltip),
                _ => nameof(TooltipDataThirdTooltip),
            }
        );
    }

    private static float PartOf(int pages) => Achievements.PagesOfLevel is > 0 and var all ? (float)pages / all : 1;
}
