/*
 * Lets the player choose the centre of the squares to freeze, and previews them on the ice. Open
 * hands this object to the board as its square chooser; BeginChoice starts at the board's centre,
 * TakeSquare moves the preview, and EndChoice clears it. Confirming ends the choice first and only
 * then awaits the manager, which may have to sell a use. On a tour, hints 0 to 2 follow one
 * another, and hint 3 waits for the ice.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>
/// Has the board's taps while the player chooses where it freezes. Whatever else he does ends it, but for the first time:
/// then hints lead him through it.
/// </summary>
public sealed class TileFreezeSelectionViewModel : ViewModelBase, ISquareChooser
{
    private const int LastHintOfChoice = 2;

    /// <summary>Comes with the first ice.</summary>
    private const int PlayOverHint = 3;

    private GameboardViewModel? _board;
    private Coord _centre;
    private int? _hint;
    private TooltipData _hintWish;

    /// <summary>Shows what would freeze.</summary>
    [Set, RequireField]
    public IceViewModel? Ice { get; set; }

    /// <summary>Lies on the chosen squares, for the hints about them.</summary>
    [Set, RequireField]
    public Placement? Area { get; set; }

    public bool IsOpen { get; private set; }

    public bool IsTour { get; private set; }

    public bool CanCancel => !IsTour;

    /// <summary>One at a time.</summary>
    public IReadOnlyList<TooltipData> Hints =>
        [.. Enumerable.Range(0, PlayOverHint + 1).Select(hint => hint == _hint ? _hintWish : TooltipData.Hide)];

    private static TileFreezeManager Manager => ModelRoot.TileFreezeManager;

    public void Open(GameboardViewModel board)
    {
        // Set first, because BeginChoice and TakeSquare read the board from here.
        _board = board;
        board.Board!.ZoomOut(force: false);
        board.GameboardState!.RecallTiles(isLocalPlayerAction: true);
        // IsTour is set in BeginChoice, so the test below relies on this call having led there.
        board.ChooseSquare(this);
        TileFreezeTaxonomy.TrackActivate(board.Game, Manager.Turns, IsBought ? Price : null);
        if (!IsTour)
            return;
        ShowHint(0);
        TileFreezeTaxonomy.TrackGuidedFtueView(board.Game);
    }

    public void OnCancelClicked() => _board!.ChooseSquare(null);

    public void OnFreezeClicked()
    {
        // Read before anything changes: EndChoice resets IsTour, and using one changes the count
        // behind IsBought.
        var (isFirst, isBought) = (IsTour, IsBought);
        // EndChoice empties the preview, so this has to come before the new preview.
        _board!.ChooseSquare(null);
        // It stays until the ice is there.
        Ice!.Preview(FindSquares());
        Freeze(isFirst, isBought).DoNotAwait(Log<TileFreezeSelectionViewModel>.Instance);
    }

    public void OnHintHidden(SceneObject hint)
    {
        // Hints 0 and 1 lead to the next; 2 and 3 lead to none. When the choice itself has ended,
        // the hint is null already and nothing follows.
        if (_hint is { } last)
            ShowHint(last < LastHintOfChoice ? last + 1 : null);
    }

    void ISquareChooser.BeginChoice()
    {
        // Set before SetOpen, which announces CanCancel.
        IsTour = Manager.IsTourDue;
        SetOpen(true);
        ((ISquareChooser)this).TakeSquare(_board!.Simulation!.CenterCoord);
    }

    void ISquareChooser.TakeSquare(Coord square)
    {
        _centre = square;
        Area!.Position = _board!.Board!.GetWorldPositionForCoord(square);
        Ice!.Preview(FindSquares());
    }

    void ISquareChooser.EndChoice()
    {
        IsTour = false;
        ShowHint(null);
        SetOpen(false);
        Ice!.Preview([]);
    }

    private static int Price => ModelRoot.PowerupManager.GetPowerupCost(PowerupType.TileFreeze);

    private static bool IsBought => ModelRoot.PowerupManager.GetRemainingUses(PowerupType.TileFreeze) < 1;

    private IReadOnlyList<Coord> FindSquares() =>
        TileFreezeManager.FindSquares(_centre, _board!.Simulation!.Width, _board.Simulation.Height);

    private void ShowHint(int? hint)
    {
        // Stops a hint that is already up from being announced again.
        if (_hint == hint)
            return;
        (_hint, _hintWish) = (hint, TooltipData.Show());
        NotifyPropertyChanged(nameof(Hints));
    }

    private void SetOpen(bool isOpen)
    {
        IsOpen = isOpen;
        _board!.Board!.IsZoomManuallyDisabled = isOpen;
        NotifyPropertyChanged(nameof(IsOpen));
        NotifyPropertyChanged(nameof(CanCancel));
    }

    private async Task Freeze(bool isFirst, bool isBought)
    {
        // Kept from before the wait, so the counts below name the game in which the ice was asked
        // for.
        var simulation = _board!.Simulation!;
        var result = await Manager.Freeze(_centre);
        ModelRoot.DialogManager.SpawnVerdictDialog(result.Verdict, refused: "HelperError");
        if (result != PowerupUse.Used)
        {
            // Takes away the preview left by OnFreezeClicked and shows the squares that are really
            // frozen, if there are some.
            Ice!.Preview([]);
            return;
        }
        TileFreezeTaxonomy.TrackConfirm(simulation, isBought, Manager.Turns, FindSquares());
        if (!isFirst)
            return;
        TileFreezeTaxonomy.TrackGuidedFtueComplete(simulation, FindSquares());
        ShowHint(PlayOverHint);
    }
}
