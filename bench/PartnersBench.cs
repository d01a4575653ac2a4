using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;
using Lexaloo.Tests;
using Lexaloo.Wire;

namespace Lexaloo.Bench;

/// <summary>
/// Who wins against which practice partner. Each is to be as strong in one language as in the others. The easy ones aim lower
/// against the beginner.
/// </summary>
internal static class PartnersBench
{
    private static readonly int Games = Measure.Times(50);

    /// <summary>
    /// A beginner, who makes 6 points a move, a weak, an average and a strong one: the points that the next word comes near
    /// to, and the words known.
    /// </summary>
    private static readonly (Func<Random, int> FindPoints, int WordList)[] People =
    [
        (
            static chance =>
                chance.Next(20) switch
                {
                    < 13 => chance.Next(2, 7),
                    < 19 => chance.Next(6, 11),
                    _ => chance.Next(11, 17),
                },
            3
        ),
        (
            static chance =>
                chance.Next(20) switch
                {
                    < 11 => chance.Next(5, 11),
                    < 18 => chance.Next(9, 16),
                    _ => chance.Next(16, 25),
                },
            2
        ),
        (
            static chance =>
                chance.Next(20) switch
                {
                    < 9 => chance.Next(8, 14),
                    < 18 => chance.Next(15, 25),
                    _ => chance.Next(28, 42),
                },
            1
        ),
        (
            static chance =>
                chance.Next(20) switch
                {
                    < 4 => chance.Next(16, 24),
                    < 13 => chance.Next(23, 37),
                    _ => chance.Next(34, 56),
                },
            1
        ),
    ];

    /// <param name="languages">Such as "ES"; without any, all.</param>
    public static void Run(string[] languages)
    {
        var content = TestContent.Backend;
        var guests = content.Rows<GuestVisit>().Select(static visit => visit.Guest).ToHashSet();
        var partners = content.Rows<Partner>().Where(partner => partner.IsOffered || guests.Contains(partner.Id));
        LocaleCode[] chosen =
            Measure.IsTrial ? [LocaleCode.EN]
            : languages.Length > 0 ? Array.ConvertAll(languages, Enum.Parse<LocaleCode>)
            : [LocaleCode.EN, LocaleCode.DE, LocaleCode.FR, LocaleCode.ES, LocaleCode.IT, LocaleCode.PT];
        Console.WriteLine("Points a move, and how many of 100 games players win, from a beginner to a strong one:");
        foreach (var language in chosen)
        foreach (var partner in partners)
        {
            var moves = new List<int>();
            var wins = People.Select(person =>
            {
                var words = content.LoadOpponentWords(language, person.WordList);
                var games = Enumerable
                    .Range(0, Games)
                    .AsParallel()
                    .Select(seed => Play(partner, language, words, person.FindPoints, seed))
                    .ToList();
                moves.AddRange(games.SelectMany(static game => game.Moves));
                return $"{100 * games.Count(static game => game.IsWon) / Games, 4}";
            });
            var told = string.Concat(wins);
            Console.WriteLine($"{language} {partner.Name, -16}{moves.Average(), 3:0}:{told}");
        }
    }

    /// <returns>Whether the person wins, and the points of the partner's moves.</returns>
    private static (bool IsWon, List<int> Moves) Play(
        Partner partner,
        LocaleCode language,
        int words,
        Func<Random, int> findPoints,
        int seed
    )
    {
        var person = new Bot(words);
        person.AddRule(new WishRule(findPoints, new Random(seed)));
        var other = Partners.MakeBot(partner, TestContent.Backend, language, new Random(~seed));
        List<int>[] moves =
        [
            [],
            [],
        ];
        // They take turns to begin.
        var seat = seed % 2;
        HqxId[] ids = [new(Partner.LastId + 1), new(partner.Id)];
        Bot[] bots = [person, other];
        if (seat == 1)
        {
            Array.Reverse(ids);
            Array.Reverse(bots);
        }
        var points = PartnerGame.Play(language, ids, bots, seed, moves);
        return (points[seat] > points[1 - seat], moves[1 - seat]);
    }

    /// <summary>Wants other points each turn.</summary>
    private sealed class WishRule(Func<Random, int> findPoints, Random chance) : TargetScoreRule(1, 0)
    {
        protected override float GetMaxRuleScore(GBBotMoveSelector moveSelector)
        {
            TargetScore = findPoints(chance);
            return base.GetMaxRuleScore(moveSelector);
        }
    }
}
