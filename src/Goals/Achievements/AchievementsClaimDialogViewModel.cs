namespace Lexaloo.Goals;

/// <summary>A tier that was reached, and the pages that it brings to the player's book.</summary>
public sealed class AchievementsClaimDialogViewModel : DialogViewModelBase
{
    private const float SecondsUntilFilling = 0.4f;
    private const float SecondsToFill = 1;

    private AchievementCardData _card = null!;
    private BookProgress _before = null!;
    private Action _skip = null!;

    public AchievementCardData Card => _card;

    public string AchievementName => AchievementTexts.GetTitle(_card.Achievement);

    public string AchievementDescription => AchievementTexts.GetDescription(_card.Achievement, _card.Tier);

    public int PagesRewarded => _card.Achievement.GetPages(_card.Tier);

    /// <summary>It fills before the player's eyes.</summary>
    public float Part { get; private set; }

    /// <summary>They are counted up meanwhile.</summary>
    public long Pages { get; private set; }

    public string OfLevel => $" / {_before.PagesOfLevel}";

    public bool HasNextLevel => _before.PagesOfLevel > 0;

    /// <summary>Others wait behind this one.</summary>
    public static bool HasMore => ModelRoot.EconomyManager.UnclaimedAchievements().Any();

    /// <summary>Whose book they fill. If it is full then, the next level has a dialog of its own.</summary>
    public int Level => _before.Level;

    /// <summary>Where the pages lead, in the first of these dialogs.</summary>
    public TooltipData TooltipDataFirstTooltip { get; private set; } = TooltipData.Hide;

    private static AchievementsManager Achievements => ModelRoot.AchievementsManager;

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (!Achievements.HasSeenAchievementCompleteFTUE)
            Tweens.Call(SecondsUntilFilling + SecondsToFill, ShowHint).On(this);
    }

    public void TapToSkipButtonClicked()
    {
        _skip();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _card, out _before, out _skip))
            return;
        base.InitializeInternal(parent, data);
        AchievementsTaxonomy.TrackAchievementCompleteDialogView(_card);
        (Part, Pages) = (_before.Part, _before.Pages);
        NotifyEverything();
        Tweens.Call(SecondsUntilFilling, Fill).On(this);
    }

    private void Fill()
    {
        var book = Achievements.Book;
        (Part, Pages) = book.Level > Level ? (1, _before.PagesOfLevel) : (book.Part, book.Pages);
        NotifyPropertyChanged(nameof(Part));
        NotifyPropertyChanged(nameof(Pages));
    }

    private void ShowHint()
    {
        Achievements.MarkAchievementTierCompleteFtueSeen();
        TooltipDataFirstTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipDataFirstTooltip));
    }
}
