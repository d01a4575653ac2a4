/*
 * Draws ladder abilities by weighted chance and turns them into what clients read. Offer and
 * DrawBonus first filter the content rows through FindUseful, then leave the pick to Draw, and
 * return ids. Those ids are what a run keeps, so Show and RulesOf look the rows up again later and
 * leave out ids that have no row any more. Offers are joined with spaces and split at spaces by
 * LadderRun, so an id can't contain one.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What players pick on the ladder, as rows say it.</summary>
internal static class LadderAbilities
{
    public const int Choices = 3;

    /// <summary>How often one of each rarity comes up beside the others, the weakest first.</summary>
    private static readonly int[] Chances = [8, 4, 2, 1];

    /// <returns>The ids of different kinds of abilities.</returns>
    /// <inheritdoc cref="FindUseful"/>
    public static string Offer(Call call, IEnumerable<string> held) =>
        string.Join(' ', Offer(FindUseful(call, held), call.Chance).Select(static ability => ability.Id));

    /// <summary>
    /// Needs abilities of at least three types. With fewer, the list runs empty before the loop is
    /// done, and First in Draw throws.
    /// </summary>
    public static List<LadderAbility> Offer(IEnumerable<LadderAbility> abilities, Random chance)
    {
        var left = abilities.ToList();
        var offered = new List<LadderAbility>();
        while (offered.Count < Choices)
        {
            var drawn = Draw(left, chance);
            offered.Add(drawn);
            // Removes the whole type, not just the drawn row, so that the same type in another
            // rarity can't fill a second place.
            left.RemoveAll(ability => ability.Type == drawn.Type);
        }
        return offered;
    }

    /// <inheritdoc cref="FindUseful"/>
    public static string DrawBonus(Call call, IEnumerable<string> held) => Draw(FindUseful(call, held), call.Chance).Id;

    public static LadderAbility Draw(IReadOnlyList<LadderAbility> abilities, Random chance)
    {
        // Weights belong to rows, not to rarities, so two rows of the weakest rarity weigh 16
        // together. Rows with weights 8, 4 and 1 give a number from 0 to 12: 0 to 7 picks the
        // first, 8 to 11 the second, 12 the third. A 9 becomes 1 after the first row and -3 after
        // the second, which is picked.
        var rest = chance.Next(abilities.Sum(ChanceOf));
        return abilities.First(ability => (rest -= ChanceOf(ability)) < 0);
    }

    /// <returns>Those that there still are.</returns>
    public static List<LegendaryLadderAbility> Show(Call call, IEnumerable<string> ids) =>
        [.. ids.Select(id => Find(call, id)).OfType<LadderAbility>().Select(Show)];

    /// <summary>
    /// An id that comes twice gives two rules, which is how points add up for an ability held more
    /// than once.
    /// </summary>
    public static IEnumerable<GameRuleData> RulesOf(Call call, IEnumerable<string> ids) =>
        ids.Select(id => Find(call, id)).OfType<LadderAbility>().Select(RuleOf);

    /// <summary>
    /// Fills one member of the rule, the one that belongs to the type. A new type needs a case here
    /// and a line in LadderRuns.IsAbility, which has to recognize what this method makes.
    /// </summary>
    public static GameRuleData RuleOf(LadderAbility ability)
    {
        var (rarity, points) = (ability.Rarity.GetEnumStringValue(), ability.Points);
        return ability.Type switch
        {
            LegendaryLadderAbilityType.MultiWordCombo => new()
            {
                MultiWordComboRule = new()
                {
                    Rarity = rarity,
                    Points = points,
                    NumberOfWords = ability.Length,
                },
            },
            LegendaryLadderAbilityType.UpgradeLetter => new()
            {
                UpgradeLetterRule = new()
                {
                    Rarity = rarity,
                    Points = points,
                    Letter = ability.Letter,
                },
            },
            LegendaryLadderAbilityType.WordLength => new()
            {
                WordLengthBonusRule = new()
                {
                    Rarity = rarity,
                    Points = points,
                    WordLength = ability.Length,
                },
            },
            LegendaryLadderAbilityType.BlankCheck => new() { BlankCheckRule = new() { Rarity = rarity } },
            LegendaryLadderAbilityType.Simmer => new()
            {
                SimmerRule = new() { Rarity = rarity, Points = points },
            },
            LegendaryLadderAbilityType.BotAttack => new()
            {
                BotAttackRule = new() { Rarity = rarity, Points = points },
            },
            LegendaryLadderAbilityType.LittleHelp => new()
            {
                LittleHelpRule = new() { Rarity = rarity, Points = points },
            },
            _ => throw new ArgumentOutOfRangeException(nameof(ability), $"{ability.Type} has no rule"),
        };
    }

    /// <summary>Points add up. What brings none does nothing the second time.</summary>
    /// <param name="held">The ids of those that the player has.</param>
    private static List<LadderAbility> FindUseful(Call call, IEnumerable<string> held) =>
        [
            .. call
                .Options.Content.Rows<LadderAbility>()
                .Where(ability => ability.Points > 0 || !held.Contains(ability.Id)),
        ];

    /// <summary>
    /// Null if the content has no such row; the callers drop it with OfType.
    /// </summary>
    private static LadderAbility? Find(Call call, string id) =>
        call.Options.Content.Rows<LadderAbility>().FirstOrDefault(ability => ability.Id == id);

    /// <summary>
    /// Rarities count from 1, so 1 gives index 0 and weight 8, and 4 gives weight 1. A value
    /// outside 1 to 4 throws.
    /// </summary>
    private static int ChanceOf(LadderAbility ability) => Chances[(int)ability.Rarity - 1];

    private static LegendaryLadderAbility Show(LadderAbility ability) =>
        new()
        {
            Id = ability.Id,
            Type = new(ability.Type),
            Rarity = new(ability.Rarity),
            Length = ability.Length,
            Points = ability.Points,
            Letter = ability.Letter,
        };
}
