using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>Asks which letter a blank stands for. Without an answer it goes back to the rack.</summary>
public sealed class BlankTileSelectorViewModel : DialogViewModelBase, ITileLetterClickHandler
{
    private GameboardState? _gameboardState;
    private int _blankTileIndex;
    private bool _tileSelected;

    /// <summary>In the order of the alphabet.</summary>
    public IReadOnlyList<LocLetter> Letters { get; private set; } = [];

    // The opponent's move sends it back to the rack.
    private bool IsBlankOnBoard => _gameboardState?.Tiles[_blankTileIndex].Value.IsOnBoard == true;

    public void HandleTileClick(object passedModel)
    {
        if (passedModel is not LocLetter letter || _tileSelected || !IsBlankOnBoard)
            return;
        _tileSelected = true;
        _gameboardState!.UpdateBlankTileWithSelectedTile(_blankTileIndex, letter.WordIndex);
        _gameboardState.CheckForStagedMoveChange(forceSendEvent: true);
        Close();
    }

    public override void WillClose()
    {
        if (!_tileSelected && IsBlankOnBoard)
            _gameboardState!.CancelBlankTileSelection(_blankTileIndex);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState, LocLanguage, int>(data, out var state, out var language, out var index))
            return;
        (_gameboardState, _blankTileIndex) = (state, index);
        Letters =
        [
            .. Enumerable
                .Range(0, language.GetNumLetters())
                .Select(language.GetLetterByAlphabeticalOrder)
                .Where(static letter => !letter.IsBlankTile),
        ];
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(Letters));
    }
}
