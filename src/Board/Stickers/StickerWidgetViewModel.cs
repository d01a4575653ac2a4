/*
 * Keeps the small sticker of a word on the board and decides when it is seen. InitializeInternal
 * hangs it on its square and either shows it at once or holds it back while a
 * StickerDialogViewModel has still to present it. The player's own show starts right there, the
 * opponent's with PostMoveAnimationComplete. StickersDialogEnd then lets the sticker appear and
 * plays the staged move if the reminder left one waiting.
 */
using System.Numerics;
using Brisko.Core.Util;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>The small sticker at its word. A tap shows it again.</summary>
public sealed class StickerWidgetViewModel
    : ViewModelBase,
        IEventSubscriber<StickersDialogEnd>,
        IEventSubscriber<GameboardTriggerEvent.PostMoveAnimationComplete>
{
    private const float Duration = 0.15f;

    // At a corner of the last letter, or beside it, where it hides no other.
    private static readonly Vector2[] Places =
    [
        new(1.47f, 1.3f),
        new(-0.47f, 1.47f),
        new(0.5f, 1.47f),
        new(1.47f, -0.3f),
        new(0.5f, -0.47f),
        new(-0.47f, -0.47f),
    ];

    private IApplicationLifecycleConsumer? _lifecycle;
    private GameboardState? _gameboardState;
    private StickerWidget _info = StickerWidget.None;
    /// <summary>
    /// The show is due or running, and the object stays inactive until StickersDialogEnd.
    /// </summary>
    private bool _isComing;

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    public AssetRef<object>? StickerImage => Sticker?.Icon;

    private StickersModel? Sticker => ModelRoot.StickersManager.GetStickerModel(_info.StickerIdentifier);

    public void HandleClicked()
    {
        Show(StickerAnimation.Board);
        StickersTaxonomy.TrackStickerBubbleClicked(_info.StickerIdentifier, _info.FromOpponent);
    }

    /// <summary>The opponent's word lies, and now comes what he added.</summary>
    public void OnEvent(GameboardTriggerEvent.PostMoveAnimationComplete eventData)
    {
        if (!_isComing || !_info.FromOpponent)
            return;
        Show(StickerAnimation.Opponent);
        StickersTaxonomy.TrackStickerReceived(_info.StickerIdentifier);
    }

    public void OnEvent(StickersDialogEnd eventData)
    {
        // The event doesn't say whose dialog ended. After a mere tap on the sticker this is false,
        // and nothing pops up anew.
        if (_isComing)
        {
            _isComing = false;
            Appear();
        }
        PlayAwaitedWord();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, StickerWidget>(data, out var state, out var info))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<StickersDialogEnd>(this);
        Events.Add<GameboardTriggerEvent.PostMoveAnimationComplete>(this);
        // Initialization may run again on the same widget; the check keeps HandlePause subscribed
        // once, to match the one removal in OnDestroyed.
        if (_lifecycle is null)
        {
            _lifecycle = ModelRoot.Plenk.Get<IApplicationLifecycleConsumer>();
            _lifecycle.Paused += HandlePause;
        }
        // Stored before the early return, so that PlayAwaitedWord gets the newest state even when
        // the sticker is unchanged.
        _gameboardState = state;
        if (info == _info)
            return;
        // The square is left out on purpose of this comparison: the same sticker at another Coord
        // is hung there, but its show isn't repeated.
        var isSame =
            (info.StickerIdentifier, info.FromOpponent, info.Visible)
            == (_info.StickerIdentifier, _info.FromOpponent, _info.Visible);
        _info = info;
        if (!info.Visible || Sticker is null)
        {
            // Both go off together, or the end of another dialog would bring up a sticker that
            // isn't there.
            _isComing = Object.Active = false;
            return;
        }
        NotifyPropertyChanged(nameof(StickerImage));
        Board!.HangOnSquare(Box!, info.Coord, scale: 1, Places);
        if (isSame)
            return;
        // The sticker waits until its show is over.
        _isComing = info.FromOpponent
            ? MoveUtils.HasUnSeenOpponentMove(state.Simulation)
            : ModelRoot.StickersManager.SelectedSticker == info.StickerIdentifier;
        Object.Active = !_isComing;
        // The opponent's has to wait until his word lies on the board; the player's has nothing to
        // wait for.
        if (_isComing && !info.FromOpponent)
            Show(StickerAnimation.Player);
    }

    protected override void OnDestroyed()
    {
        if (_lifecycle is not null)
            _lifecycle.Paused -= HandlePause;
        base.OnDestroyed();
    }

    /// <summary>The player wants his word played, and may not be back today.</summary>
    private void HandlePause(bool isPaused)
    {
        if (isPaused)
            PlayAwaitedWord();
    }

    /// <summary>The one to which the sticker was added as it was to be played.</summary>
    private void PlayAwaitedWord()
    {
        if (!ModelRoot.StickersManager.IsReminderSticker)
            return;
        // Cleared before the move is played, so a pause followed by the end of the dialog plays it
        // only once.
        ModelRoot.StickersManager.IsReminderSticker = false;
        _gameboardState?.PlayStagedMove();
    }

    private void Appear()
    {
        Object.Active = true;
        Place.ScaleTo(1, Duration).Ease(Ease.OutBack).From(Vector3.Zero);
    }

    private void Show(StickerAnimation animation)
    {
        if (Sticker is not { } sticker || Object.Above<Canvas>()?.Root.Camera is not { } camera)
            return;
        // WhenShown lasts until the dialog closes. The place is handed over as a screen point,
        // because the dialog converts it with a camera of its own.
        ModelRoot.StickersUIManager.WhenShown = ModelRoot
            .DialogManager.SpawnDialogWithData<StickerDialogViewModel>(
                animation,
                sticker,
                camera.ToScreen(Place.Position)
            )
            .UntilClosed();
    }
}
