/*
 * Shows one inbox message as a card: its texts, pictures, date or expiry, and the button that fits
 * its type. Almost everything is worked out from the message when it is read, so a change shows
 * after a notification. A tap is counted, marks the message as seen and goes to
 * InboxScreenUIManager.HandleCTA. For a package bought with money the price may come later, and
 * the card is then shown again.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.People;

public sealed class UICardInboxMessageViewModel : ViewModelBase
{
    /// <summary>Words that the game translates.</summary>
    private static readonly HashSet<string> CtaOptions = ["VIEW", "PLAY", "UPGRADE", "CLAIM", "BUY"];

    private InboxMessageModel _message = null!;

    public string TitleText => _message.Title;

    public string MessageText => _message.Message;

    public IAssetRef? ImageContent => InboxPictures.Of(_message);

    public IAssetRef? BackgroundImageContent => InboxPictures.GroundOf(_message);

    public bool HasBackgroundImage => BackgroundImageContent is not null;

    public bool IsUnseen => !Manager.HasMessageBeenSeen(_message.Id);

    /// <summary>A present is as new each day, until it is taken.</summary>
    public string MessageSendDate =>
        _message.Type == InboxMessageType.Reward
            ? ""
            : LocTimeUtils.GetLocalizedDate(
                TimeUtils.Epoch.AddMilliseconds(_message.Data.StartTimestamp).ToLocalTime()
            );

    /// <summary>In place of the date.</summary>
    public bool ShowExpiry => (_message.Data.ShowExpiry || _message.Data.ShowExpiryOverlay) && _message.End > 0;

    /// <summary>
    /// Both times are in milliseconds, and the division drops the rest: 90,500 left give 90
    /// seconds. Past the end it stays at 0, and the upper bound keeps it within an int.
    /// </summary>
    public long TimeLeftInSeconds => Math.Clamp((_message.End - TimeUtils.ServerUnixMS()) / 1000, 0, int.MaxValue);

    public string ExpiryPrefix =>
        _message.Data.ExpiryPrefix?.GetLocalizedString() ?? LocMain.Text("inbox_expiry_prefix_default");

    /// <summary>
    /// Less than a full day is left. A message that has run out, with 0 seconds, counts too.
    /// </summary>
    public bool ShowLowTimeRemainingText => ShowExpiry && TimeLeftInSeconds < TimeUtils.DayInSeconds;

    /// <summary>The one that brings something stands out.</summary>
    public bool ShowsMainButton => ShowCTAButton && _message.Type == InboxMessageType.Reward;

    public bool ShowsCoinButton => ShowCTAButton && IsCoinCTAButton;

    /// <summary>
    /// Takes what the other two leave, such as a deep link. Those two exclude each other, as one
    /// needs the type Reward and the other IAP, so at most one button shows.
    /// </summary>
    public bool ShowsQuietButton => ShowCTAButton && !ShowsMainButton && !ShowsCoinButton;

    /// <summary>
    /// Without a caption there is no button. This hides an unpriced package until its price is
    /// known.
    /// </summary>
    public bool ShowCTAButton => CtaButtonText.Length > 0;

    /// <summary>
    /// A caption of its own takes the place of the price, and with it the coin look goes.
    /// </summary>
    public bool IsCoinCTAButton =>
        _message is { Type: InboxMessageType.IAP, Data.CtaText: null } && Package is { IsIap: false, CoinCost: > 0 };

    public string CtaButtonText =>
        _message.Type switch
        {
            InboxMessageType.IAP => _message.Data.CtaText?.GetLocalizedString() ?? GetPrice(),
            InboxMessageType.Reward => GetCtaText("CLAIM"),
            InboxMessageType.Deeplink => GetCtaText("VIEW"),
            _ => "",
        };

    private static InboxScreenUIManager Manager => ModelRoot.InboxScreenUIManager;

    private PackageModel? Package => Manager.PackageOf(_message);

    public void OnPress()
    {
        InboxTaxonomy.TrackMessageClicked(_message, Manager.PlaceOf(_message), Manager.SortedMessages.Count);
        Manager.MarkMessageAsSeen(_message.Id);
        Manager.HandleCTA(_message).DoNotAwait(Log<UICardInboxMessageViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _message = (InboxMessageModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<InboxBadgeCountUpdatedEvent>(() => NotifyPropertyChanged(nameof(IsUnseen)));
        NotifyEverything();
        // IsFirstLookAt notes the id as it answers, so it stands last and is asked for unseen
        // messages alone. A cell filled again while the inbox stays open doesn't count the view
        // twice.
        if (IsUnseen && parent is UIScreenInboxViewModel inbox && inbox.IsFirstLookAt(_message.Id))
            InboxTaxonomy.TrackMessageViewed(_message, Manager.PlaceOf(_message), Manager.SortedMessages.Count);
        if (Package is { IsIap: true, LocalizedCost: null } package)
            ShowPriceOnceKnown(package, _message).DoNotAwait(Log<UICardInboxMessageViewModel>.Instance);
    }

    private async Task ShowPriceOnceKnown(PackageModel package, InboxMessageModel message)
    {
        await package.WhenLocalizedCost;
        // By now the cell may be gone or hold another message, which this price doesn't concern.
        if (this.IsAlive() && message == _message)
            NotifyEverything();
    }

    /// <summary>
    /// The first case takes all packages bought with money, so the coin case sees just the others.
    /// An unknown price or a missing package gives an empty text.
    /// </summary>
    private string GetPrice() =>
        Package switch
        {
            { IsIap: true, LocalizedCost: var price } => price is null ? "" : LocMain.Text("inbox_cta_buy", price),
            { CoinCost: var coins } => StringFormatUtility.FormatLong(coins),
            null => "",
        };

    private string GetCtaText(string otherwise)
    {
        var text = _message.Data.CtaText?.GetLocalizedString();
        if (string.IsNullOrEmpty(text))
            text = otherwise;
        // A known word becomes a key, so "PLAY" is looked up as inbox_cta_play. The match heeds
        // case: "Play", like any other text, is shown as it came.
        return CtaOptions.Contains(text) ? LocMain.Text($"inbox_cta_{text.ToLowerInvariant()}", "") : text;
    }
}
