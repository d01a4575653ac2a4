using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>Has the board's taps while the player chooses where it freezes. Whatever else he does ends it.</summary>
public sealed class TileFreezeSelectionViewModel : ViewModelBase, ISquareChooser
{
    private GameboardViewModel? _board;
    private Coord _centre;

    /// <summary>Shows what would freeze.</summary>
    [Set, RequireField]
    public IceViewModel? Ice { get; set; }

    public bool IsOpen { get; private set; }

    public void Open(GameboardViewModel board)
    {
        _board = board;
        board.Board!.ZoomOut(force: false);
        board.GameboardState!.RecallTiles(isLocalPlayerAction: true);
        board.ChooseSquare(this);
    }

    public void OnCancelClicked() => _board!.ChooseSquare(null);

    public void OnFreezeClicked()
    {
        _board!.ChooseSquare(null);
        Freeze().DoNotAwait(Log<TileFreezeSelectionViewModel>.Instance);
    }

    void ISquareChooser.BeginChoice()
    {
        SetOpen(true);
        ((ISquareChooser)this).TakeSquare(_board!.Simulation!.CenterCoord);
    }

    void ISquareChooser.TakeSquare(Coord square)
    {
        _centre = square;
        var simulation = _board!.Simulation!;
        Ice!.Preview(TileFreezeManager.FindSquares(square, simulation.Width, simulation.Height));
    }

    void ISquareChooser.EndChoice()
    {
        SetOpen(false);
        Ice!.Preview([]);
    }

    private void SetOpen(bool isOpen)
    {
        IsOpen = isOpen;
        _board!.Board!.IsZoomManuallyDisabled = isOpen;
        NotifyPropertyChanged(nameof(IsOpen));
    }

    private async Task Freeze()
    {
        if (await ModelRoot.TileFreezeManager.Freeze(_centre) == PowerupUse.Failed)
            ModelRoot.DialogManager.SpawnStandardDialog("HelperError");
    }
}
