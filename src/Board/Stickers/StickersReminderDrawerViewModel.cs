using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>Offers a sticker for a good word that is about to be played. With one or without, it is played then.</summary>
public sealed class StickersReminderDrawerViewModel : DialogViewModelBase, IStickerPicker
{
    private IApplicationLifecycleConsumer? _lifecycle;
    private GameboardState? _gameboardState;
    private long _closesAt;

    public IReadOnlyList<StickersModel> Stickers { get; private set; } = [];

    /// <summary>Seconds until the word goes on without one.</summary>
    [Observe(ObserveFrequency.Second)]
    public int Timer => (int)(TimeUtils.MillisUntil(_closesAt) / TimeUtils.SecondInMillis);

    protected override bool SupportsObserveAttribute => true;

    public bool OnStickerSelected(StickersModel sticker)
    {
        if (!ModelRoot.StickersManager.AttachStickerToMove(sticker))
            return false;
        Close();
        return true;
    }

    public override void WillClose()
    {
        if (_lifecycle is not null)
            _lifecycle.Paused -= HandlePause;
        var manager = ModelRoot.StickersManager;
        if (manager.SelectedSticker is { Length: > 0 } sticker)
        {
            // The word is played when its sticker has come to it.
            manager.IsReminderSticker = true;
            StickersTaxonomy.TrackReminderPromptStickerSent(sticker);
            return;
        }
        StickersTaxonomy.TrackReminderPromptDismissed(Timer > 0 ? "skip" : "timed_out", Timer);
        _gameboardState?.PlayStagedMove();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out _gameboardState!))
            return;
        // However the app ends meanwhile, his word counts.
        _gameboardState.IsWordConfirmed = true;
        ModelRoot.GameboardManager.KeepTiles();
        LocalStorageService.Instance.SaveNow().DoNotAwait(Log<StickersReminderDrawerViewModel>.Instance);
        var manager = ModelRoot.StickersManager;
        var seconds = manager.ReminderTimerSeconds;
        _closesAt = TimeUtils.ServerUnixMS() + seconds * (long)TimeUtils.SecondInMillis;
        base.InitializeInternal(parent, data);
        _lifecycle = ModelRoot.Plenk.Get<IApplicationLifecycleConsumer>();
        _lifecycle.Paused += HandlePause;
        Stickers = manager.ReminderStickers;
        manager.HandleReminderPromptShown();
        StickersTaxonomy.TrackReminderPromptView(seconds);
        NotifyPropertyChanged(nameof(Stickers));
        CloseAfter(Wait.Until(() => TimeUtils.MillisUntil(_closesAt) == 0));
    }

    /// <summary>The player wants his word played, and may not be back today.</summary>
    private void HandlePause(bool isPaused)
    {
        if (isPaused)
            Close();
    }
}
