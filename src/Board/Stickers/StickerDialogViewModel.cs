/*
 * Plays the show of one sticker. InitializeInternal stores the sticker, works out where its word
 * lies and starts the animation that the caller chose. The player's and the opponent's fly to the
 * word and close the dialog themselves, while one from the board rests until OnTap. Closing
 * dispatches StickersDialogEnd, for which StickerWidgetViewModel waits before it reveals the small
 * sticker.
 */
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Shows a sticker large over the board, from where it flies to its word.</summary>
public sealed class StickerDialogViewModel : DialogViewModelBase
{
    private const float FlightSeconds = 0.4f;

    private StickersModel? _sticker;
    private Vector3 _target;

    [Set, RequireField]
    public Camera? CamRef { get; set; }

    /// <summary>Moves and grows; it rests in the middle of what is around it.</summary>
    [Set, RequireField]
    public Placement? StickerContainer { get; set; }

    [Set, RequireField]
    public Group? StickerImage { get; set; }

    /// <summary>Where the opponent's come from.</summary>
    [Set, RequireField]
    public Placement? OpponentAnchor { get; set; }

    public AssetRef<object>? Image => _sticker?.Icon;

    public void OnTap()
    {
        IraTaxonomy.TrackTapToSkipPressed(
            "play_sticker",
            type: null,
            ModelRoot.GameboardManager.GameSimulation?.Game as GameModel
        );
        Close();
    }

    public override void WillClose() => GameEventBus.Instance.Dispatch(StickersDialogEnd.Instance);

    /// <param name="data">How it comes, the sticker, and the place of its word on the screen.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (
            !ValidateArguments<StickerAnimation, StickersModel, Vector3>(
                data,
                out var animation,
                out _sticker!,
                out var at
            )
        )
            return;
        base.InitializeInternal(parent, data);
        // The place arrives in screen coordinates and goes through the world into the space of the
        // container's parent, because LocalMoveTo in Fly counts from there.
        _target = StickerContainer!.Object.Parent!.Place.ToLocal(CamRef!.ToWorld(at));
        NotifyPropertyChanged(nameof(Image));
        PlayStickerAnimation(animation);
    }

    private void PlayStickerAnimation(StickerAnimation animation)
    {
        // Read before an animation moves the container, since its layout position is where each of
        // them comes to rest.
        var middle = StickerContainer!.LocalPosition;
        if (animation != StickerAnimation.Opponent)
        {
            var rise = new Sequence().Append(
                StickerContainer.LocalMoveTo(middle, 1).Ease(Ease.OutElastic).From(middle + new Vector3(0, -150, 0))
            );
            // The rise takes 1 s, so the player's own closes after 1 + 0.2 + 0.4 = 1.6 s.
            if (animation == StickerAnimation.Player)
                Fly(rise, delay: 0.2f);
            return;
        }
        // What is joined runs beside the step before it. Arriving takes 0.5 s, flattening to three
        // quarters of the height 0.15 s and springing back 0.5 s; with the gap of 0.7 s and the
        // flight of 0.4 s the dialog closes after 2.25 s.
        var arrival = new Sequence()
            .Append(StickerContainer.LocalMoveTo(middle, 0.5f).Ease(Ease.OutCubic).From(OpponentAnchor!.LocalPosition))
            .Join(StickerContainer.ScaleTo(1, 0.5f).From(Vector3.Zero))
            .Join(StickerImage!.FadeTo(1, 0.5f).From(0f))
            .Append(StickerContainer.ScaleTo(new Vector3(1, 0.75f, 1), 0.15f).Ease(Ease.OutQuad))
            .Append(StickerContainer.ScaleTo(1, 0.5f).Ease(Ease.OutElastic));
        Fly(arrival, delay: 0.7f);
    }

    private void Fly(Sequence sequence, float delay) =>
        sequence
            .Gap(delay)
            .Append(StickerContainer!.LocalMoveTo(_target, FlightSeconds).Ease(Ease.InQuad))
            .Join(StickerContainer!.ScaleTo(0.2f, FlightSeconds).Ease(Ease.InQuad))
            .WhenComplete(Close);
}
