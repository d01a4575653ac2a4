namespace Lexaloo.Goals;

/// <summary>A tier that was reached, and the pages that it brings to the player's book.</summary>
public sealed class AchievementsClaimDialogViewModel : DialogViewModelBase
{
    private AchievementCardData _card = null!;
    private int _pagesBefore;
    private Action _skip = null!;

    public AchievementCardData Card => _card;

    public string AchievementName => AchievementTexts.GetTitle(_card.Achievement);

    public string AchievementDescription => AchievementTexts.GetDescription(_card.Achievement, _card.Tier);

    public int PagesRewarded => _card.Achievement.GetPages(_card.Tier);

    /// <summary>It fills before the player's eyes.</summary>
    public float Part { get; private set; }

    public int Level => ModelRoot.AchievementsManager.PlayerLevel;

    /// <summary>Others may wait behind this one.</summary>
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
        Tweens.Call(0.4f, () =>
        {
            if (!this.IsAlive())
                return;
            Part = PartOf(ModelRoot.AchievementsManager.Pages);
            NotifyPropertyChanged(nameof(Part));
        });
    }

    private static float PartOf(int pages) =>
        ModelRoot.AchievementsManager.PagesOfLevel is > 0 and var all ? (float)pages / all : 1;
}
