/*
 * Backs one cell in a list of stickers. Ownership, claim and timer state are asked of
 * StickersManager and the season pass at each read, while a click is handed to the parent if that
 * is an IStickerPicker. A sticker stops being new by a click or by a countdown that
 * DelayedMarkViewed starts. Sinking and shaking move the same sprite, so a running shake holds off
 * both.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>A sticker among those to choose from.</summary>
public sealed class StickerCellViewModel : ViewModelBase, IViewableCustomization
{
    private const float SinkSeconds = 0.3f;
    private const float SunkScale = 0.9f;
    private const float SunkAlpha = 0.6f;

    /// <summary>Whoever had it before his eyes so long has seen it.</summary>
    private const float MarkAsSeenDelayInSeconds = 5;

    private StickersModel? _sticker;
    private Routine? _markAsSeen;
    private Sequence? _sinking;
    private Sequence? _shake;

    /// <summary>Sinks under the finger, and shakes when there is nothing to stick it to.</summary>
    [Set, RequireField]
    public Placement? StickerSprite { get; set; }

    public AssetRef<object>? Icon => _sticker?.Icon;

    public string Title => _sticker?.DisplayName ?? "";

    public bool IsSelected =>
        _sticker is { } sticker && ParentViewModel is IStickerPicker picker && picker.IsSelected(sticker);

    public bool IsNew => _sticker is { } sticker && ModelRoot.StickersManager.IsUnseen(sticker);

    /// <summary>
    /// Ownership is asked first, so an owned sticker never reads as Claim. A cell without a sticker
    /// reads as Equipped, and without a pass an unowned one is NotOwned.
    /// </summary>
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

    private Picture Picture => StickerSprite!.Object.Get<Picture>()!;

    private static IRewardsPassManager? Pass => ModelRoot.Find<IRewardsPassManager>();

    public void DelayedMarkViewed()
    {
        // Calls while a countdown runs don't start another, so the five seconds count from the
        // first.
        if (IsNew)
            _markAsSeen ??= StartRoutine(MarkAsSeen(_sticker!));
    }

    public void OnStickerCellPressed() => Sink(SunkScale, SunkAlpha);

    public void OnStickerCellReleased() => Sink(1, 1);

    public void OnStickerCellClicked()
    {
        if (_sticker is { } seen)
            ModelRoot.StickersManager.MarkAsSeen([seen]);
        NotifyPropertyChanged(nameof(IsNew));
        // Only a picker that answers false leads on to the shake; a parent that is no picker ends
        // the click silently.
        if (_sticker is null || ParentViewModel is not IStickerPicker picker || picker.OnStickerSelected(_sticker))
            return;
        // Quick clicks during a shake are neither tracked nor shaken again.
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
        // A handle left here would make DelayedMarkViewed skip its countdown the next time.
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

    private void Sink(float scale, float alpha)
    {
        // The shake itself brings scale and alpha back to 1, so a press or release meanwhile can
        // be dropped.
        if (_shake is { IsPlaying: true })
            return;
        // Two sequences at once would pull at the same scale and alpha.
        _sinking?.Kill();
        _sinking = new Sequence()
            .Insert(0, StickerSprite!.ScaleTo(scale, SinkSeconds))
            .Insert(0, Picture.FadeTo(alpha, SinkSeconds))
            .On(this);
    }

    private void Shake()
    {
        _sinking?.Kill();
        _shake = new Sequence()
            .Insert(0, StickerSprite!.ScaleTo(SunkScale, SinkSeconds))
            .Insert(0, Picture.FadeTo(SunkAlpha, SinkSeconds));
        // The steps sideways begin at 0.15 s, while the sprite still sinks, and follow every 0.05
        // s. After eight of them time is 0.15 + 8 × 0.05 = 0.55 s, when it rises again until 0.85
        // s. The last way is 0, which puts the sprite back in its place.
        var time = 0.15f;
        foreach (var way in (float[])[-5, 5, -5, 5, -5, 2.5f, -2.5f, 0])
        {
            _shake.Insert(time, StickerSprite!.LocalMoveTo(new Vector3(way, 0, 0), 0.05f));
            time += 0.05f;
        }
        _shake
            .Insert(time, StickerSprite!.ScaleTo(1, SinkSeconds).Ease(Ease.OutSine))
            .Insert(time, Picture.FadeTo(1, SinkSeconds).Ease(Ease.OutSine))
            .On(this);
    }
}
