/*
 * Lets the player pick a letter for the blank at one index of the board state's tiles.
 * Initialization builds the list of letters and marks some of them, either because they make words
 * or because they match the letter found for the blank's square. A tap arrives through
 * HandleTileClick, which writes the choice into the state and closes the dialog. WillClose cancels
 * the blank if nothing was chosen, and both paths first check that it still lies on the board.
 */
using Lexaloo.Common.Scenes;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Rules;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>Asks which letter a blank stands for. Without an answer it goes back to the rack.</summary>
public sealed class BlankTileSelectorViewModel : DialogViewModelBase, ITileLetterClickHandler
{
    private GameboardState? _gameboardState;
    private int _blankTileIndex;
    /// <summary>
    /// Set before Close is called, so that WillClose doesn't cancel the letter just chosen and a
    /// second tap changes nothing.
    /// </summary>
    private bool _tileSelected;

    /// <summary>In the order of the alphabet.</summary>
    public IReadOnlyList<BlankLetter> Letters { get; private set; } = [];

    /// <summary>An ability marks those that make words.</summary>
    public bool IsChecked { get; private set; }

    public string CheckKey =>
        Letters.Any(static letter => letter.Fits) ? "ll_blank_check_valid_tooltip" : "ll_blank_check_invalid_tooltip";

    private BoardMode Mode => ModelRoot.GameUIManager.ModeOf(_gameboardState!.GameType);

    // The opponent's move sends it back to the rack.
    private bool IsBlankOnBoard => _gameboardState?.Tiles[_blankTileIndex].Value.IsOnBoard == true;

    public void HandleTileClick(object passedModel)
    {
        // A tap brings the LocLetter itself, since BlankLetterViewModel passes its base the letter
        // and not the BlankLetter around it.
        if (passedModel is not LocLetter letter || _tileSelected || !IsBlankOnBoard)
            return;
        _tileSelected = true;
        _gameboardState!.UpdateBlankTileWithSelectedTile(_blankTileIndex, letter.WordIndex);
        _gameboardState.CheckForStagedMoveChange(forceSendEvent: true);
        Close();
    }

    public void OnBlankCheckInfoButtonClicked() => Mode.ExplainBlankCheck();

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
        IsChecked = state.Simulation.Game.GetGameRules(state.Simulation).Exists(static rule => rule is BlankCheckRule);
        // Null when the blank has no square; a comparison with null is false, so without the check
        // rule no letter is then marked.
        var paid = state.Tiles[index].Value.BoardPosition is { } square
            ? ModelRoot.WordClueManager.GetBlankLetterAt(square)
            : null;
        Letters =
        [
            .. from place in Enumerable.Range(0, language.GetNumLetters())
            let letter = language.GetLetterByAlphabeticalOrder(place)
            where !letter.IsBlankTile
            select new BlankLetter(letter, IsChecked ? MakesWords(letter) : letter.WordIndex == paid),
        ];
        base.InitializeInternal(parent, data);
        // They come where the blank was laid down, maybe by a hand that presses twice.
        Object.GetOrAddComponent<Settling>().Begin(Touches.Pause);
        NotifyEverything();
        if (IsChecked)
            Mode.CountBlankCheck(Letters.Count(static letter => letter.Fits));
    }

    /// <summary>
    /// Tries the letter in the staged move, with the blank's piece swapped for one that carries it.
    /// The letter fits if the board then finds no invalid word.
    /// </summary>
    private bool MakesWords(LocLetter letter)
    {
        var state = _gameboardState!;
        if (state.GetStagedMoveState() != StagedMoveState.ValidPlacement)
            return false;
        var blank = state.Tiles[_blankTileIndex].Value.Tile;
        var staged = state
            .GetStagedMove()
            .Select(piece => piece.Tile == blank ? new TileMove(WithLetter(blank!, letter), piece.Coord, -1) : piece);
        return state.GetInvalidWords([.. staged]).Count == 0;
    }

    /// <summary>
    /// The index is set on a duplicate, so that trying one letter after another doesn't choose one
    /// for the player.
    /// </summary>
    private static GameboardTile WithLetter(GameboardTile blank, LocLetter letter)
    {
        var tile = GameboardTile.Duplicate(blank);
        tile.LetterIndex = letter.WordIndex;
        return tile;
    }
}
