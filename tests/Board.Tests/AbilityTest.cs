namespace Lexaloo.Tests.Board;

public sealed class AbilityTest
{
    [Fact]
    public void Points_of_abilities_stand_apart_and_letters_for_a_blank_that_make_words_are_marked()
    {
        // The second Z is a blank.
        using var board = new PlayedBoard("WEARZZS" + "RAINOUT");
        board.Game.GameData.ExtraRules!.AddRange([
            new()
            {
                UpgradeLetterRule = new() { Letter = "E", Points = 3 },
            },
            new()
            {
                WordLengthBonusRule = new() { WordLength = 2, Points = 5 },
            },
            new() { BlankCheckRule = new() },
        ]);
        board.Open();
        board.UntilIdle();
        board.Settle(3);
        Assert.Equal("+3", board.Stage.Text("Tile E/Extra/ExtraText"));

        board.Lay("W", 7, 7);
        board.Lay("E", 8, 7);
        board.Settle();
        Assert.Equal("6 + 8", board.Stage.Text("StagedScore/Text"));

        board.Lay("blank", 9, 7);
        board.Settle();
        Assert.True(board.Stage.HasText("The letters with a frame make words"));
        Assert.Equal(
            "BDEMNTY",
            string.Concat("ABCDEFGHIJKLMNOPQRSTUVWXYZ".Where(letter => board.Stage.Has($"Letter {letter}/Fits")))
        );
    }
}
