/*
 * Celebrates one reached tier and moves the book's bar from its state before to that after.
 * InitializeInternal shows the old values, and Fill sets the new ones after a short delay. If the
 * player hasn't seen the hint yet, TweenInComplete plans ShowHint for later. The numbers come from
 * the ReachedAchievement, which also carries the action that skips the dialogs behind this one.
 */
namespace Lexaloo.Goals;

/// <summary>A tier that was reached, and the pages that it brings to the player's book.</summary>
public sealed class AchievementsClaimDialogViewModel : DialogViewModelBase
{
    private const float SecondsUntilFilling = 0.4f;
    private const float SecondsToFill = 1;

    private ReachedAchievement _reached = null!;

    public AchievementCardData Card => _reached.Card;

    public string AchievementName => AchievementTexts.GetTitle(Card.Achievement);

    public string AchievementDescription => AchievementTexts.GetDescription(Card.Achievement, Card.Tier);

    public int PagesRewarded => Card.Achievement.GetPages(Card.Tier);

    /// <summary>It fills before the player's eyes.</summary>
    public float Part { get; private set; }

    /// <summary>They are counted up meanwhile.</summary>
    public long Pages { get; private set; }

    /// <summary>
    /// Stays at the level before, even if the pages lead to a new one; Fill keeps to the same
    /// measure.
    /// </summary>
    public string OfLevel => $" / {_reached.Before.PagesOfLevel}";

    public bool HasNextLevel => _reached.Before.PagesOfLevel > 0;

    /// <summary>Others wait behind this one.</summary>
    public bool HasMore => _reached.Skip is not null;

    /// <summary>Where the pages lead, in the first of these dialogs.</summary>
    public TooltipData TooltipDataFirstTooltip { get; private set; } = TooltipData.Hide;

    private static AchievementsManager Achievements => ModelRoot.AchievementsManager;

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Waits 0.4 + 1 seconds from here, so the hint doesn't come while the bar is filling.
        if (!Achievements.HasSeenAchievementCompleteFTUE)
            Tweens.Call(SecondsUntilFilling + SecondsToFill, ShowHint).On(this);
    }

    public void TapToSkipButtonClicked()
    {
        // Null when no others wait; then the button just closes this dialog.
        _reached.Skip?.Invoke();
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _reached))
            return;
        base.InitializeInternal(parent, data);
        AchievementsTaxonomy.TrackAchievementCompleteDialogView(Card);
        (Part, Pages) = (_reached.Before.Part, _reached.Before.Pages);
        NotifyEverything();
        Tweens.Call(SecondsUntilFilling, Fill).On(this);
    }

    private void Fill()
    {
        // After a rise in level the bar ends full and not at the new level's part. From 80 of 100
        // to 10 pages of the next level, it shows 100, which fits OfLevel.
        var book = _reached.After;
        (Part, Pages) =
            book.Level > _reached.Before.Level ? (1, _reached.Before.PagesOfLevel) : (book.Part, book.Pages);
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
