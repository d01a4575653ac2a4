/*
 * Holds one challenge and gives its badge, time left and progress to a cell. InitializeInternal
 * takes the challenge and then announces the properties, which read from it; the steps are worked
 * out by BadgeCaseScreenUIManager. A press leads by deep link to the challenge's own screen, if
 * its type has one.
 */
namespace Lexaloo.People;

/// <summary>A badge that can be won now, and how near it is.</summary>
public sealed class BadgeCarouselDataViewModel : ViewModelBase
{
    private ChallengeModel _challenge = null!;

    public string BadgeName => LocMain.Text(Key);

    public string How => LocMain.Text($"{Key}_description");

    public AssetRef<object>? Image => AssetRef.Of(_challenge.Badge!.ImageName);

    /// <summary>In seconds.</summary>
    public long TimeLeft => _challenge.TimeLeftSeconds;

    public int TotalGoals => BadgeCaseScreenUIManager.GetSteps(_challenge).All;

    public int CompletedGoals => BadgeCaseScreenUIManager.GetSteps(_challenge).Done;

    public float Part => BadgeCaseScreenUIManager.GetPart(_challenge);

    /// <summary>It has a screen of its own.</summary>
    public bool ShowCarouselButton => _challenge.Type == ChallengeType.SoloSeriesSequence;

    /// <summary>
    /// Badge 12 gives the key "badge_12" for the name and "badge_12_description" for the text below
    /// it.
    /// </summary>
    private string Key => $"{BadgeCell.Prefix}{_challenge.Badge!.BadgeId}";

    public void OnCarouselButtonPress()
    {
        // For a challenge of another type a press is neither counted nor followed.
        if (!ShowCarouselButton)
            return;
        BadgeTaxonomy.OnBadgeCaseCarouselClicked(_challenge.Type);
        ModelRoot
            .DeepLinkManager.HandleParameters(
                new()
                {
                    LxAction = DeepLinkAction.Navigate,
                    LxScreenEnum = DeepLinkScreen.SoloChallengeLadder,
                    LxContentIdentifier = _challenge.Id,
                    // The way back leads here.
                    LxPresentModal = true,
                }
            )
            .DoNotAwait(Log<BadgeCarouselDataViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // A challenge without a badge is turned away here, because the properties read Badge
        // without a check of their own.
        if (data is not [ChallengeModel { Badge: not null } challenge, ..])
            return;
        _challenge = challenge;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
