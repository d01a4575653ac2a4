/*
 * Plays short games between Ann and Ben under extra rules and checks what these rules do to move
 * scores and to the tiles in the racks. Each test puts its rules into ExtraRules, deals the racks
 * through Table.Dealt and makes the moves in turn before it reads table.Simulation. The order of
 * the moves matters, because the players alternate and some rules count moves or turns. Two tests
 * also build a second Table from the finished record, so a rule has to give the same result in a
 * replay as in live play.
 */
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record.Plain;

namespace Lexaloo.Tests.Simulation.Rules;

public class AbilitiesTest
{
    // Ann plays HOUSE for 10; Ben plays EATING through its E for 10.
    [Theory]
    [InlineData("combo of one word", 10 + 6, 10)]
    [InlineData("words of five letters", 10 + 6, 10)]
    [InlineData("little help", 10 + 6, 10)]
    [InlineData("attack on the opponent", 10, 10 - 6)]
    public void Abilities_change_the_score_of_a_move(string ability, int annsScore, int bensScore)
    {
        // One set of values serves all four rules. WordLength 5 fits HOUSE but not the six letters
        // of EATING, so Ben stays at 10.
        var values = new RuleValues
        {
            Points = 6,
            NumberOfWords = 1,
            WordLength = 5,
        };
        // The last case catches every other name, so a misspelt ability in the data above would
        // run as the attack.
        var rule = ability switch
        {
            "combo of one word" => new GameRule { MultiWordComboRule = values },
            "words of five letters" => new GameRule { WordLengthBonusRule = values },
            "little help" => new GameRule { LittleHelpRule = values },
            _ => new GameRule { BotAttackRule = values },
        };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: new GameRecordData { ExtraRules = [rule] });

        table.Play("HOUSE", 5, 7);
        table.Play("EATING", 9, 7, down: true);

        Assert.Equal((annsScore, bensScore), (table.Simulation.LocalPlayerScore, table.Simulation.OpponentScore));
        // In the attack case this expects 0: the loss is booked on Ben's move, not as a bonus on
        // Ann's.
        Assert.Equal(annsScore - 10, table.Simulation.GetLastMoveForPlayer(0)!.PostMoveBonusScore);
        Position.AssertSame(table.Simulation, new Table(table.Record).Simulation);
    }

    [Fact]
    public void An_attack_takes_no_more_than_the_move_has_brought()
    {
        var attack = new GameRule { BotAttackRule = new RuleValues { Points = 6 } };
        // Two attacks of 6 would take 12 from a move worth 10. The loss stops at 10, so the score
        // ends at 0 and the bonus at -10.
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: new GameRecordData { ExtraRules = [attack, attack] });

        table.Play("HOUSE", 5, 7);
        table.Play("EATING", 9, 7, down: true);

        Assert.Equal(0, table.Simulation.OpponentScore);
        Assert.Equal(-10, table.Simulation.GetLastMoveForPlayer(1)!.PostMoveBonusScore);
    }

    [Theory]
    [InlineData(1, 5 + 6)]
    [InlineData(2, 5)]
    public void Little_help_ends_after_three_steps(int steps, int score)
    {
        var help = new GameRule { LittleHelpRule = new RuleValues { Points = 6 } };
        var table = Table.Dealt("HEAAAAA" + "EATINGZ", data: new GameRecordData { ExtraRules = [help] });
        // With steps = 1 the loop does not run, and HE is the third move after two passes: 4 + 1 +
        // 6 = 11. With steps = 2 a boost move comes between the passes. It counts as a step too,
        // so HE comes fourth and earns its plain 5.
        table.Pass();
        for (var step = 1; step < steps; step++)
            new GameSimulation.TileBoostMove([], BoostType.Powerup).Apply(table.Simulation);
        table.Pass();

        Assert.Equal(score, table.Play("HE", 7, 7).MoveScore);
    }

    [Fact]
    public void Upgraded_letters_are_worth_more_in_the_local_players_rack()
    {
        var rules = new[] { 2, 3 }.Select(points => new GameRule
        {
            UpgradeLetterRule = new RuleValues { Letter = "a", Points = points },
        });
        var table = Table.Dealt("HOUSEAA" + "EATINGZ", data: new GameRecordData { ExtraRules = [.. rules] });

        // Both rules name the same letter and their points add up: 1 + 2 + 3 = 6 for an A. Ben's A
        // keeps its 1.
        Assert.Equal([4, 1, 3, 1, 1, 6, 6], table.Simulation.GetTileRackForPlayer(0).Tiles.Select(tile => tile.Score));
        Assert.Equal([1, 1, 1, 1, 1, 3, 10], table.Simulation.GetTileRackForPlayer(1).Tiles.Select(tile => tile.Score));
    }

    [Fact]
    public void Tiles_simmer_while_they_stay_in_the_rack()
    {
        var simmer = new GameRule { SimmerRule = new RuleValues { Points = 2 } };
        var table = Table.Dealt("HOUSEAA" + "EATINGZ" + "NN", data: new GameRecordData { ExtraRules = [simmer] });
        var scores = new List<int>();
        // Once OUSE is played, the H stands first in Ann's rack, so index 0 follows the same tile
        // throughout.
        void Note() => scores.Add(table.Simulation.GetTileRackForPlayer(0).Tiles[0].Score);

        table.Play("OUSE", 5, 7);
        Note();
        table.Pass();
        Note();
        table.Pass();
        Note();
        table.Pass();
        table.Pass();
        Note();

        // The H gains 2 at the end of Ann's own turns only. Her move OUSE leaves it at 4, Ben's
        // pass changes nothing, and her next two passes make it 6 and 8.
        Assert.Equal([4, 4, 6, 8], scores);
        Position.AssertSame(table.Simulation, new Table(table.Record).Simulation);
    }

    [Fact]
    public void A_tile_does_not_simmer_for_the_turns_of_one_that_was_swapped()
    {
        // The first D has the same number in a British bag as the first A has in an American rack.
        var simmer = new GameRule { SimmerRule = new RuleValues { Points = 2 } };
        var data = new GameRecordData { ExtraRules = [simmer] };
        var table = Table.Dealt("DHEOOUU" + "EITINGZ" + "AR", data: data, language: LocaleCode.GB);
        table.Pass();
        table.Pass();
        table.Swap(1);
        table.Pass();

        table.Play("HE", 7, 7);

        Assert.EndsWith("AR", table.Rack(0));
        // The A is the last tile but one. Its plain value of 1 shows that it inherited no turns
        // from the D.
        Assert.Equal(1, table.Simulation.GetTileRackForPlayer(0).Tiles[^2].Score);
        // Makes sure that the third move, at index 2, really gave away the D; with another tile
        // swapped, the score above would prove nothing.
        Assert.Equal(
            "D",
            table
                .Simulation.LocLanguage.GetLetterByIndex(table.Simulation.MoveHistories[2].SwappedPieces[0].LetterIndex)
                ?.Text
        );
    }
}
