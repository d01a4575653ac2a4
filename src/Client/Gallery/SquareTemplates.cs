using Lexaloo.Simulation.Board;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Client.Gallery;

internal static class SquareTemplates
{
    public static string AddressOf(BoardBonusTileType type) =>
        type switch
        {
            BoardBonusMiddleClassic or BoardBonusMiddleFast => "common/SquareStart",
            BoardBonusDL => "common/SquareDoubleLetter",
            BoardBonusTL => "common/SquareTripleLetter",
            BoardBonus4L => "common/SquareQuadrupleLetter",
            BoardBonus5L => "common/SquareQuintupleLetter",
            BoardBonusDW => "common/SquareDoubleWord",
            BoardBonusTW => "common/SquareTripleWord",
            BoardBonus4W => "common/SquareQuadrupleWord",
            BoardBonus5W => "common/SquareQuintupleWord",
            _ => "common/Square",
        };
}
