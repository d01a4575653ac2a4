/*
 * Supplies the card for a guest in the event carousel. It keeps no data of its own: its properties
 * read the guests' manager each time they are asked. When the manager dispatches its update event,
 * the card notifies everything, so that the view reads the values again.
 */
namespace Lexaloo.Solo;

/// <summary>A guest among the events.</summary>
public sealed class CelebrityPracticePartnerEventCellViewModel
    : EventCarouselSectionViewModel,
        IEventSubscriber<CelebrityPracticePartnersBotUpdatedEvent>
{
    public static string Title => Guests.CelebribotFCCellConfig.EventTitle;
    public static IReadOnlyList<GradientColorKey> GradientColorKeys => Guests.CelebribotFCCellConfig.GradientColorKeys;
    public static Color? AvatarLabelColor =>
        CelebribotFCCellConfig.ColorOf(Guests.CelebribotFCCellConfig.AvatarLabelColor);
    public static IAssetRef<object>? Picture => AssetRef.Of(Guests.CelebribotFCCellConfig.RightImageUrl);
    public static bool ShouldShowCTAButton => Guests.CelebribotFCCellConfig.ShouldShowCTAButton;
    public static string CtaButtonText => Guests.CtaButtonText;
    public static int WonGames => Guests.WonGames;
    public static int RequiredWins => Guests.RequiredWins;

    /// <summary>What the guest says, until the player has answered him on the board.</summary>
    public static string NewsKey =>
        Guests.HasUserStarted ? Guests.LocKeyForProgress : Guests.CelebribotFCCellConfig.Message;

    /// <summary>
    /// Taken from the manager's visit, so the card ends together with the guest's stay.
    /// </summary>
    protected override long EndsAt => Guests.EventEndsAt;

    private static CelebrityPracticePartnersManager Guests => ModelRoot.CelebrityPracticePartnersManager;

    public void OnEvent(CelebrityPracticePartnersBotUpdatedEvent eventData) => NotifyEverything();

    /// <summary>
    /// Goes on with the running game if there is one, and otherwise starts to create one.
    /// </summary>
    protected override void Open() => Guests.Play();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Without this subscription the card would keep showing old wins and texts while the games
        // move on.
        Events.Add<CelebrityPracticePartnersBotUpdatedEvent>(this);
    }
}
