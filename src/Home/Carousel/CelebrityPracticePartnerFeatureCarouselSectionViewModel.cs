using Lexaloo.People;
using Lexaloo.Solo;

namespace Lexaloo.Home;

/// <summary>A guest above the games: what he says, what he has brought, and how far the player is.</summary>
public sealed class CelebrityPracticePartnerFeatureCarouselSectionViewModel
    : FeatureCarouselSectionViewModel,
        IEventSubscriber<CelebrityPracticePartnersBotUpdatedEvent>
{
    public static string RibbonText => Look.RibbonText;
    public static string Title => Look.EventTitle;
    public static string Description => Look.Message;
    public static IReadOnlyList<GradientColorKey> GradientColorKeys => Look.GradientColorKeys;
    public static Color? AvatarLabelColor => CelebribotFCCellConfig.ColorOf(Look.AvatarLabelColor);
    public static Color? RibbonTextColor => CelebribotFCCellConfig.ColorOf(Look.RibbonTextColor);
    public static IAssetRef<object>? Picture => AssetRef.Of(Look.RightImageUrl);
    public static UserModel? User => ModelRoot.UserManager.CurrentUser;

    /// <summary>What there is to win.</summary>
    public static IAssetRef<object>? ProfileFrame =>
        ModelRoot.ProfileFramesManager.GetFrameImage(Guests.RewardProductId);
    public static bool HasProfileFrame => ProfileFrame is not null;
    public static long ExpiryTimeInSeconds => Guests.RemainingSeconds;

    public static int WonGames => Guests.WonGames;
    public static int RequiredWins => Guests.RequiredWins;

    /// <summary>What the prize takes, and then how far the player is.</summary>
    public static string ProgressKey =>
        WonGames == 0 && !Guests.HasClaimedReward ? Guests.LocKeyForDescription : Guests.LocKeyForProgress;

    public static bool ShouldShowCTAButton => Look.ShouldShowCTAButton;
    public static string CtaButtonText => Guests.CtaButtonText;

    private static CelebrityPracticePartnersManager Guests => ModelRoot.CelebrityPracticePartnersManager;

    private static CelebribotFCCellConfig Look => Guests.CelebribotFCCellConfig;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        Guests.Play();
    }

    public void OnEvent(CelebrityPracticePartnersBotUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CelebrityPracticePartnersBotUpdatedEvent>(this);
        NotifyEverything();
    }
}
