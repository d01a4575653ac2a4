namespace Lexaloo.Board;

/// <summary>Shows a player once how a word gets a sticker.</summary>
public sealed class StickersUIManager : InjectableBase, IPopupSource
{
    public StickersUIManager(NavigationManager navigation) => Init(navigation);

    public StickersFtueStep CurrentFtueStep { get; set; }

    public IEnumerable<PopupConfig> Popups => [new("StickersFtue", static () => true, ShowFtue)];

    public void ShowFtue()
    {
        GameEventBus.Instance.Dispatch(new StickersFTUEToolTipEvent());
        CurrentFtueStep = StickersFtueStep.SelectSticker;
    }
}
