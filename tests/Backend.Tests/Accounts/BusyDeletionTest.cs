using System.Runtime.CompilerServices;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>Somebody goes in the middle of all that there is to play.</summary>
public sealed class BusyDeletionTest : TwoPlayersTest
{
    // The Tuesday of an even week, with a race and a ladder of powers.
    public BusyDeletionTest()
        : base(new DateTimeOffset(2026, 3, 17, 12, 0, 0, TimeSpan.Zero)) { }

    [Fact]
    public async Task Who_wins_something_by_resigning_can_go_and_nothing_of_him_stays()
    {
        using var third = new Phone(_backend);
        var ann = _phones[0];
        await ann.Ask(WebMethod.Get, "hqx/users/achievements");
        // Games with two friends are an achievement, however they end.
        var own = new Seat(ann, _players[0]);
        foreach (var friend in new[] { new Seat(_phones[1], _players[1]), new Seat(third, new(await third.Play())) })
        {
            var (_, game) = await ann.Ask(
                WebMethod.Post,
                "hqx/games",
                new { create_type = "Manual", opponent_id = friend.Player.Value }
            );
            await own.Send(await own.Think((long)game.id));
            await friend.Send(await friend.Think((long)game.id));
        }
        await Begin("FastSoloSeries", 1073, "SoloSeriesChallenge");
        await Start("legendary_ladder/start_run");
        await Begin("LegendaryLadder", 1074, "LegendaryLadderChallenge");
        await Start("dozi_rodo/start");
        _backend.Do(call => Clubs.Join(call, Clubs.All(call)[0], _players[0]));

        var pin = $"compliance/v1/apps/7/players/{Accounts.PidOf(_players[0]).Value}/pin";
        var delete = $"pages/delete?token={(await ann.Ask(WebMethod.Post, pin)).Answer.data.pin}";
        var (_, page) = await ann.Ask(WebMethod.Get, delete);
        Assert.Equal(401, (await ann.Ask(WebMethod.Post, delete, new { page.blocks[6].action })).Status);
        // Games with others keep a seat without a name, and his devices hear that the account is gone.
        Assert.Equal(["seats", "tokens"], TablesWith(_players[0]));

        using var log = new RecordedLog();
        _time.Advance(TimeSpan.FromDays(30));
        await _phones[1].Return();
        Assert.DoesNotContain(log.Texts, static text => text.Contains("failed", StringComparison.Ordinal));
    }

    private async Task Start(string what)
    {
        var answer = await _phones[0].Await(_phones[0].Client.RequestString($"hqx/{what}", WebMethod.Post, "{}"));
        Assert.Equal(200, (int)answer.Response!.HtmlStatus);
    }

    private async Task Begin(string createType, int opponent, string challenge)
    {
        var (_, found) = await _phones[0].Ask(WebMethod.Get, $"hqx/users/challenges?challenge_types={challenge}");
        var (status, game) = await _phones[0]
            .Ask(
                WebMethod.Post,
                "hqx/games",
                new
                {
                    create_type = createType,
                    opponent_id = opponent,
                    swap_creator = true,
                    game = new { game_data = new { challenge_id = (int)found.challenges[0].id, goal_index = 0 } },
                }
            );
        Assert.True(status == 200, $"{game}");
    }

    private string[] TablesWith(HqxId player)
    {
        string[] found = [];
        _backend.Do(call =>
            found = [
                .. call
                    .Data.All(
                        $"""
                        select m.name from sqlite_master m join pragma_table_info(m.name) c
                        where m.type = 'table' and c.name = 'player' order by m.name
                        """,
                        static row => row.GetString(0)
                    )
                    .Where(table => call.Data.Number(CountIn(table, player)) > 0),
            ]
        );
        return found;
    }

    private static FormattableString CountIn(string table, HqxId player) =>
        FormattableStringFactory.Create($"select count(*) from {table} where player = {{0}}", player.Value);
}
