using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class GuestHabitTest
{
    // Fewer say more about the tiles than about the players.
    private const int Games = 60;

    /// <summary>Beside somebody who makes as many points a move, as most people do.</summary>
    [Theory]
    [InlineData(1075, "letters", 1.15)]
    [InlineData(1076, "words", 1.25)]
    [InlineData(1077, "points a letter", 1.1)]
    public void One_notices_how_a_guest_plays(long id, string what, double more)
    {
        var guest = TestContent.Backend.Rows<Partner>().First(partner => partner.Id == id);
        var plain = new Partner
        {
            Id = 1001,
            WordList = 1,
            Target = 15,
        };
        Func<MoveData, double> count = what switch
        {
            "letters" => static move => move.Words!.Max(static word => word.Length),
            "words" => static move => move.Words!.Length,
            _ => static move => (double)move.Points / move.Words!.Max(static word => word.Length),
        };
        var moves = Enumerable.Range(1, Games).SelectMany(seed => Play([guest, plain], seed)).ToList();
        var (own, others) = (Average(guest), Average(plain));
        Assert.True(own > more * others, $"{guest.Name}: {own:0.00} {what} a move, others {others:0.00}");

        double Average(Partner player) => moves.Where(move => move.UserId.Value == player.Id).Average(count);
    }

    /// <returns>The moves with words.</returns>
    private static IEnumerable<MoveData> Play(Partner[] players, int seed)
    {
        foreach (var player in players)
            TestContent.Backend.LoadWords(LocaleCode.EN, player.WordList);
        HqxId[] ids = [.. players.Select(static player => new HqxId(player.Id))];
        var bots = Array.ConvertAll(players, static one => Partners.MakeBot(one, TestContent.Backend, LocaleCode.EN));
        var data = new GameDataModel { GameLang = new(LocaleCode.EN) };
        var game = new StoredGame(0, "", ids, seed, data) { Kind = new ClassicGame(), Viewer = ids[0] };
        var simulation = GameSimulation.Create(game);
        simulation.Init();
        simulation.StepToLastMove();
        var random = new Random(seed);
        while (!simulation.IsGameOverState && game.Moves.Count < 100)
        {
            var seat = simulation.UserWhoseTurnItIs;
            var move = bots[seat].PlayTurn(simulation, ids[seat], random);
            move.UserId = ids[seat];
            game.Moves.Add(move);
        }
        return game.Moves.Where(static move => move.Words is { Length: > 0 });
    }
}
