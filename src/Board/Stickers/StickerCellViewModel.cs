using System.Numerics;

namespace Lexaloo.Board;

/// <summary>A sticker among those to choose from.</summary>
public sealed class StickerCellViewModel : ViewModelBase, IViewableCustomization
{
    private const float PressSeconds = 0.15f;
    private const float PressedScale = 0.9f;

    /// <summary>Whoever had it before his eyes so long has seen it.</summary>
    private const float MarkAsSeenDelayInSeconds = 5;

    private StickersModel? _sticker;
    private Routine? _markAsSeen;
    private Sequence? _shake;

    /// <summary>Sinks under the finger, and shakes when there is nothing to stick it to.</summary>
    [Set, RequireField]
    public Placement? StickerSprite { get; set; }

    public AssetRef<object>? Icon => _sticker?.Icon;

    public string Title => _sticker?.DisplayName ?? "";

    public bool IsSelected =>
        _sticker is { } sticker && ParentViewModel is IStickerPicker picker && picker.IsSelected(sticker);

    public bool IsNew => _sticker is { } sticker && ModelRoot.StickersManager.IsUnseen(sticker);

    public StickerCurrentState CurrentState =>
        _sticker is not { } sticker || ModelRoot.StickersManager.IsOwned(sticker) ? StickerCurrentState.Equipped
        : Pass?.DetermineProductIsClaimable(sticker.StickerId) == true ? StickerCurrentState.Claim
        : StickerCurrentState.NotOwned;

    /// <summary>It can be earned in this season only.</summary>
    public bool ShowTimer =>
        _sticker?.CoinProduct.FeatureSource == "season_pass"
        && CurrentState != StickerCurrentState.Equipped
        && TimeLeftForRewardsPass > 0;

    public long TimeLeftForRewardsPass => Pass?.TimeLeftInCurrentSeason ?? 0;

    private static IRewardsPassManager? Pass => ModelRoot.Find<IRewardsPassManager>();

    public void DelayedMarkViewed()
    {
        if (IsNew)
            _markAsSeen ??= StartRoutine(MarkAsSeen(_sticker!));
    }

    public void OnStickerCellPressed() => StickerSprite!.ScaleTo(PressedScale, PressSeconds);

    public void OnStickerCellReleased() => StickerSprite!.ScaleTo(1, PressSeconds);

    public void OnStickerCellClicked()
    {
        if (_sticker is { } seen)
            ModelRoot.StickersManager.MarkAsSeen([seen]);
        NotifyPropertyChanged(nameof(IsNew));
        if (_sticker is null || ParentViewModel is not IStickerPicker picker || picker.OnStickerSelected(_sticker))
            return;
        if (_shake is { IsPlaying: true })
            return;
        StickersTaxonomy.TrackStickerSelectNoWordPlaced(_sticker.StickerId);
        Shake();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [StickersModel sticker, ..])
            return;
        _sticker = sticker;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    protected override void OnDisabled()
    {
        _markAsSeen = null;
        base.OnDisabled();
    }

    /// <param name="sticker">The cell may show another one by then.</param>
    private IEnumerator<object?> MarkAsSeen(StickersModel sticker)
    {
        yield return Wait.Seconds(MarkAsSeenDelayInSeconds);
        _markAsSeen = null;
        ModelRoot.StickersManager.MarkAsSeen([sticker]);
        NotifyPropertyChanged(nameof(IsNew));
    }

    private void Shake()
    {
        _shake = new Sequence();
        foreach (var way in (float[])[-5, 5, -5, 5, -2.5f, 0])
            _shake.Append(StickerSprite!.LocalMoveTo(new Vector3(way, 0, 0), 0.05f));
    }
}
