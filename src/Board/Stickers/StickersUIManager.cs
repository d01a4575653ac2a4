namespace Lexaloo.Board;

/// <summary>Shows a player once how a word gets a sticker, unless he was offered one.</summary>
public sealed class StickersUIManager : InjectableBase, IPopupSource
{
    private readonly StickersManager _stickers;

    public StickersUIManager(NavigationManager navigation, StickersManager stickers)
    {
        _stickers = stickers;
        Init(navigation, stickers);
    }

    public StickersFtueStep CurrentFtueStep { get; set; }

    /// <summary>No sticker plays over the board any more.</summary>
    public Task WhenShown { get; set; } = Task.CompletedTask;

    public IEnumerable<PopupConfig> Popups =>
        [new("StickersFtue", () => _stickers.IsForSomebody && !_stickers.IsKnown, ShowFtue)];

    public void ShowFtue()
    {
        GameEventBus.Instance.Dispatch(new StickersFTUEToolTipEvent());
        CurrentFtueStep = StickersFtueStep.SelectSticker;
        // Else the next good word would bring the same once more.
        _stickers.HandleReminderPromptShown();
    }

    protected override void InitializeDefaults() => CurrentFtueStep = default;
}
