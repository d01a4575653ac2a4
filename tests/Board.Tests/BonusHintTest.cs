using Lexaloo.Board;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Tests.Board;

public sealed class BonusHintTest
{
    [Theory]
    [InlineData(false, 7, false)]
    [InlineData(false, 7, true)]
    [InlineData(false, 5, true)]
    [InlineData(true, 7, false)]
    [InlineData(true, 7, true)]
    [InlineData(true, 5, true)]
    public void The_hint_about_coloured_squares_leaves_the_laid_word_in_sight(bool isTablet, int row, bool goesDown)
    {
        using var board = new PlayedBoard("FRIENDS" + "RAINOUT", device: isTablet ? Device.Tablet768 : Device.Phone375);
        foreach (var (letter, place) in new[] { ("F", 0), ("I", 1), ("N", 2) })
            board.Lay(letter, goesDown ? 7 : 7 + place, goesDown ? row + place : row);
        NuxUIManager.Show(NuxUIManager.BonusTiles);
        board.Settle();
        var hint = AreaOf(board.Stage.Find("BonusSquare/Tooltip"));
        Assert.All(["Tile F", "Tile I", "Tile N"], tile => Assert.False(hint.Overlaps(AreaOf(board.Stage.Find(tile)))));
    }

    private static Area AreaOf(SceneObject item) =>
        RectTransformUtils.GetScreenPositionFromRect(item.Box!, item.Above<Canvas>()?.Root.Camera);
}
