/*
 * Turns each visibility event of the word clue into lights on the board, in one colour for the
 * plain word and another for the better one, and puts them out when the event carries no clue.
 */
namespace Lexaloo.Board;

/// <summary>Lights the squares of the word that the player is shown.</summary>
public sealed class WordClueAnimationController : SquareLights<WordClueVisibilityChangedEvent>
{
    public override void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        // Zooms to the middle piece, index 2 of 5, and just for a clue marked as new.
        if (eventData is { IsNew: true, WordClueModel.PieceMoves: { } pieces })
            Board!.ZoomIn(pieces[pieces.Count / 2].Coord);
        if (eventData.WordClueModel is { } clue)
            Show(
                clue.PieceMoves.Select(piece =>
                    (
                        piece.Coord.ToIndex(Board!.SimulationWidth),
                        eventData.IsSupercharge ? TileColorStatus.WordClueSupercharge : TileColorStatus.WordClue
                    )
                )
            );
        else
            Hide();
    }

    protected override void SetStatus(BoardTileViewModel square, TileColorStatus status) =>
        square.SetWordClueStatus(status);
}
