using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>A square of the crossword on the screen, with what is written in it.</summary>
/// <param name="Game">It shows longer than its day when it is solved at the end of that.</param>
public sealed record CrosswordsTileModel(CrosswordsManager Crosswords, CrosswordsGameModel Game, Coord Place)
{
    /// <summary>All squares, line by line.</summary>
    public static IReadOnlyList<CrosswordsTileModel> AllOf(CrosswordsManager crosswords, CrosswordsGameModel game) =>
        game.BoardModel is { } board
            ?
            [
                .. from row in Enumerable.Range(0, board.Height)
                from col in Enumerable.Range(0, board.Width)
                select new CrosswordsTileModel(crosswords, game, new Coord(col, row)),
            ]
            : [];

    public bool IsBlock => Answer == CrosswordsBoardModel.Block;

    public CellLetterState State =>
        IsBlock ? CellLetterState.NotPlayable
        : IsSolved ? CellLetterState.FilledByUser
        : Filled?.State ?? CellLetterState.Unfilled;

    public string Letter =>
        IsBlock ? ""
        : IsSolved ? $"{Answer}"
        : Filled?.Letter ?? "";

    public bool IsEmpty => State == CellLetterState.Unfilled;

    /// <summary>Perhaps on another device, so that the letters aren't here.</summary>
    public bool IsSolved => Game.TimeTakenToCompleteSeconds > 0;

    public bool IsRight => IsBlock || Letter == $"{Answer}";

    /// <summary>Of the word that begins here.</summary>
    public int? QuestionNumber => Find(Orientation.Across) ?? Find(Orientation.Down);

    private char Answer => Game.BoardModel?.LetterAt(Place.Y, Place.X) ?? CrosswordsBoardModel.Block;

    private FilledCell? Filled => Crosswords.GetFilledCell(Place.Y, Place.X);

    private int? Find(Orientation orientation) =>
        Game.BoardModel?.GetWordAt(Place.Y, Place.X, orientation) is { } word && word.GetListOfCoordinates()[0] == Place
            ? word.QuestionNumber
            : null;
}
