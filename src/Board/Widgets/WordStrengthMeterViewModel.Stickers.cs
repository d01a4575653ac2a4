/*
 * Decides whether the stickers button is offered and runs its first-use hint, a tooltip and a
 * pulse that go on together with the FTUE event and off together when a tooltip is dismissed.
 */
namespace Lexaloo.Board;

// The way to the stickers, at the end of the line.
public partial class WordStrengthMeterViewModel
    : IEventSubscriber<StickersFTUEToolTipEvent>,
        IEventSubscriber<TooltipDismissEvent>
{
    public bool ShouldShowStickersButton =>
        _gameboardState is { GameType: var game }
        && GameMode.Of(game).HasStickers
        && ModelRoot.StickersManager.IsEnabled;

    public TooltipData StickersToolTip { get; private set; } = TooltipData.Hide;

    public bool StickersPulse { get; private set; }

    public void OnEvent(StickersFTUEToolTipEvent eventData)
    {
        StickersTaxonomy.TrackStickersFtueViewed("drawer");
        SetStickersHint(isShown: true);
    }

    public void OnEvent(TooltipDismissEvent eventData)
    {
        // Without a pulse no hint is up, so such a dismissal changes nothing and raises no
        // notifications.
        if (StickersPulse)
            SetStickersHint(isShown: false);
    }

    private void SetStickersHint(bool isShown)
    {
        (StickersToolTip, StickersPulse) = (isShown ? TooltipData.Show() : TooltipData.Hide, isShown);
        NotifyPropertyChanged(nameof(StickersToolTip));
        NotifyPropertyChanged(nameof(StickersPulse));
    }
}
