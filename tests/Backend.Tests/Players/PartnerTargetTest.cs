using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class PartnerTargetTest
{
    /// <summary>Somebody whose words all bring the same feels like a machine.</summary>
    [Fact]
    public void The_easiest_partner_has_bad_turns_and_good_ones()
    {
        const int games = 20;
        var hoot = TestContent.Backend.Rows<Partner>().First(static partner => partner.Name == "Hoot");
        TestContent.Backend.LoadWords(LocaleCode.EN, hoot.WordList);
        List<int>[] points =
        [
            [],
            [],
        ];
        foreach (var seed in Enumerable.Range(1, games))
            PartnerGame.Play(
                LocaleCode.EN,
                [new(hoot.Id), new(hoot.Id + 1)],
                [
                    .. points.Select(
                        (_, seat) => Partners.MakeBot(hoot, TestContent.Backend, LocaleCode.EN, new(seed + 99 * seat))
                    ),
                ],
                seed,
                points
            );
        var all = points.SelectMany(static made => made).ToList();
        Assert.InRange(all.Average(), hoot.Target - 1, hoot.Target + 1);
        Assert.InRange(all.Count(made => made <= 0.7 * hoot.Target) / (float)all.Count, 0.2f, 0.5f);
        Assert.InRange(all.Count(made => made >= 1.5 * hoot.Target) / (float)all.Count, 0.08f, 0.25f);
    }
}
