using Lexaloo.Backend;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class PartnerTargetTest
{
    /// <summary>Somebody whose words all bring the same feels like a machine.</summary>
    [Fact]
    public void The_easiest_partner_has_bad_turns_and_good_ones()
    {
        var (hoot, points) = Play("Hoot", othersTarget: 14);
        Assert.InRange(points.Average(), hoot.Target - 1, hoot.Target + 1);
        Assert.InRange(points.Count(made => made <= 0.7 * hoot.Target) / (float)points.Count, 0.2f, 0.5f);
        Assert.InRange(points.Count(made => made >= 1.5 * hoot.Target) / (float)points.Count, 0.08f, 0.25f);
    }

    /// <summary>Who makes so few points would else never win.</summary>
    [Theory]
    [InlineData(3, 4, 7)]
    [InlineData(14, 10, 13)]
    public void An_easy_partner_aims_lower_against_beginners_alone(int othersTarget, int least, int most) =>
        Assert.InRange(Play("Lotte", othersTarget).Points.Average(), least, most);

    /// <returns>The points of his moves against somebody whose words bring so many.</returns>
    private static (Partner Partner, List<int> Points) Play(string name, int othersTarget)
    {
        const int games = 20;
        var partner = TestContent.Backend.Rows<Partner>().First(partner => partner.Name == name);
        TestContent.Backend.LoadWords(LocaleCode.EN, partner.WordList);
        List<int>[] points =
        [
            [],
            [],
        ];
        foreach (var seed in Enumerable.Range(1, games))
        {
            var other = new Bot(partner.WordList);
            other.AddRule(new TargetScoreRule(1, othersTarget));
            PartnerGame.Play(
                LocaleCode.EN,
                [new(partner.Id), new(partner.Id + 1)],
                [Partners.MakeBot(partner, TestContent.Backend, LocaleCode.EN, new(seed)), other],
                seed,
                points
            );
        }
        return (partner, points[0]);
    }
}
