/*
 * Turns each radar event into lights on the board: one with a model lights its squares, one
 * without puts them out. The position in the model's Data serves as the number of the square.
 */
namespace Lexaloo.Board;

/// <summary>Lights the squares where tiles can go.</summary>
public sealed class WordRadarAnimationController : SquareLights<WordRadarVisibilityChangedEvent>
{
    public override void OnEvent(WordRadarVisibilityChangedEvent eventData)
    {
        // Without the plus, Enabled and EnabledPlus squares get the same colour, so the best
        // places aren't given away before the upgrade.
        if (eventData.WordRadarModel is { } radar)
            Show(
                from square in radar.Data.Index()
                where square.Item != WordRadarTileStatus.Disabled
                select (
                    square.Index,
                    !eventData.IsPlus ? TileColorStatus.WordRadar
                    : square.Item == WordRadarTileStatus.EnabledPlus ? TileColorStatus.WordRadarPlusDark
                    : TileColorStatus.WordRadarPlusLight
                )
            );
        else
            Hide();
    }

    protected override void SetStatus(BoardTileViewModel square, TileColorStatus status) =>
        square.SetWordRadarStatus(status);
}
