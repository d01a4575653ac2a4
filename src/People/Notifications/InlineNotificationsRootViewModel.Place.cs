using Lexaloo.Board;

namespace Lexaloo.People;

// Where banners cover least.
public sealed partial class InlineNotificationsRootViewModel : ILateStep
{
    /// <summary>Below the upper edge of the screen, to the banner's middle.</summary>
    private const float UsualPlace = -45;

    /// <summary>Between the squares and the rack: no letter is hidden from who thinks, nor the way back and both scores.</summary>
    private const float BelowSquares = 27;

    private (float Height, float Aside) _place = (UsualPlace, 0);
    private bool _isLeavingBoard;
    private bool _isResized;

    public float Height => _place.Height;

    /// <summary>Right of the screen's middle: over what stands beside a board.</summary>
    public float Aside => _place.Aside;

    /// <summary>Where nothing lies over it. A result says above its panel what it has brought.</summary>
    private GameboardViewModel? Gameboard =>
        !_isLeavingBoard
        && ModelRoot.NavigationManager.IsOnGameboardRoute
        && !ModelRoot.DialogManager.IsShowingOverlayDialog.Value
            ? GameboardViewModel.LastActiveGameboard
            : null;

    void ILateStep.LateStep()
    {
        LookForReader();
        if (IsMissedByTap)
            LateTaps!.Active = true;
        if (_shown?.Told is { Rank: BannerRank.Won } && IsOverLaidWord)
            GiveWay();
        // In a window of another size all lies elsewhere, and the banner goes along.
        if (!_isResized)
            return;
        _isResized = false;
        LieAt(FindPlace());
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Display.Resized += HandleResized;
    }

    protected override void OnDisabled()
    {
        Display.Resized -= HandleResized;
        base.OnDisabled();
    }

    private void HandleResized() => _isResized = true;

    /// <summary>The canvas of banners keeps its size while none shows.</summary>
    private static bool HasRoomBeside(GameboardViewModel board) =>
        board.Object.Above<Canvas>()!.Root.Box!.Area.Width - board.Box!.Area.Width >= SidePane.Width;

    private void TakePlace()
    {
        var place = FindPlace();
        if (place == _place)
            return;
        if (_shown is not null)
        {
            GiveWay();
            return;
        }
        LieAt(place);
    }

    private void LieAt((float Height, float Aside) place)
    {
        _place = place;
        _shown?.Object.Get<InlineNotificationDialogTweenController>()!.Fades = place.Height != UsualPlace;
        NotifyPropertyChanged(nameof(Height));
        NotifyPropertyChanged(nameof(Aside));
    }

    private (float Height, float Aside) FindPlace() =>
        Gameboard is not { } board ? (UsualPlace, 0)
        : HasRoomBeside(board) ? (UsualPlace, board.Box!.Area.Width / 2)
        : board.Board?.Box is { } squares ? (squares.AnchoredPosition.Y - squares.Area.Height - BelowSquares, 0)
        : (UsualPlace, 0);
}
