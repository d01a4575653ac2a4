/*
 * Checks the translation between American and British tile numbers, singly and within move texts,
 * and the reading of step ids.
 */
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests.Simulation;

public class MoveUtilsTest
{
    /// <summary>
    /// Numbers outside 0 to 103, stars and letters pass unchanged. Spaces and the closing comma are
    /// dropped, but an empty entry in the middle is kept.
    /// </summary>
    [Theory]
    [InlineData("12,*,40,e,", "30,*,58,e")]
    [InlineData("0,103, 5 ,104,-3,", "0,103,23,104,-3")]
    [InlineData("3,,4,", "21,,22")]
    public void A_move_text_names_British_tiles_by_British_numbers(string american, string british)
    {
        Assert.Equal(british, MoveUtils.ConvertUSToGBText(american));
        Assert.Equal(
            american.Replace(" ", "").TrimEnd(','),
            MoveUtils.ConvertGBToUSText(MoveUtils.ConvertUSToGBText(american))
        );
    }

    [Fact]
    public void Every_tile_has_its_own_number_on_both_sides()
    {
        var british = Enumerable.Range(0, 104).Select(MoveUtils.ConvertUSToGBIndex).ToList();

        // Sorted, the results are again 0 to 103, so no two tiles share a number.
        Assert.Equal(Enumerable.Range(0, 104), british.Order());
        Assert.Equal(Enumerable.Range(0, 104), british.Select(MoveUtils.ConvertGBToUSIndex));
        Assert.Equal([79, 58, 100, 11], new[] { 11, 15, 51, 29 }.Select(MoveUtils.ConvertGBToUSIndex));
    }

    /// <summary>
    /// The middle part is the move and the last the step. If any part is unusable, both come back
    /// as -1, even where the step alone could be read.
    /// </summary>
    [Theory]
    [InlineData("7_12_0", 12, 0)]
    [InlineData("0", -1, -1)]
    [InlineData("7_x_0", -1, -1)]
    [InlineData(null, -1, -1)]
    public void A_step_knows_its_move(string? id, int moveNumber, int stepIndex)
    {
        var isKnown = MoveUtils.ExtractMoveAndPartialMoveNumbersFromPartialMoveId(id, out var move, out var step);

        Assert.Equal((moveNumber != -1, moveNumber, stepIndex), (isKnown, move, step));
    }
}
