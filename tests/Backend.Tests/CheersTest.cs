using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class CheersTest
{
    [Theory]
    [InlineData(0, 0, "point_50_rank point_75_rank word_combo_rank")]
    [InlineData(40, 12, "point_20_rank point_30_rank point_50_rank point_75_rank word_combo_rank bonus_combo_rank")]
    [InlineData(40, 35, "point_50_rank point_75_rank word_combo_rank bonus_combo_rank")]
    [InlineData(40, 80, "word_combo_rank bonus_combo_rank")]
    public async Task Only_what_is_rare_for_the_player_is_cheered(int words, int points, string cheered)
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        using var phone = new Phone(backend);
        var player = await phone.Play();
        backend.Do(call =>
        {
            for (var word = 0; word < words; word++)
                call.Data.Run(
                    $"insert into plays values ({player}, 1001, 1, {call.Unix - 1}, {points}, {"OX"}, 2, 0, 0, 0, 0, {""})"
                );
        });
        var asked = new { assignments = new[] { new { experiment = "lxo3_celebratory_moments" } } };
        var (_, answer) = await phone.Ask(WebMethod.Post, "optimize/v3/assignments", asked);
        var ranks = (JObject)((JArray)answer.data).Single()["variables"]!;
        string[] known =
        [
            "point_20_rank",
            "point_30_rank",
            "point_50_rank",
            "point_75_rank",
            "word_combo_rank",
            "bonus_combo_rank",
        ];
        Assert.Equal(cheered, string.Join(' ', known.Where(rank => (string?)ranks[rank] != "0")));
    }
}
