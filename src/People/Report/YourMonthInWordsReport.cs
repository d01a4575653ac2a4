/*
 * Turns the aggregated numbers of a month or a year into the ordered cards of a report. MakeCards
 * brings three kinds of rows together: a stat row gives the place, the highest threshold its value
 * reaches gives the size, and one of that threshold's texts, drawn by chance, gives the words.
 * PairSmallOnes then folds neighbouring small cards into one.
 */
using Lexaloo.Services;

namespace Lexaloo.People;

/// <summary>A month or a year of the player in cards, as rows order them.</summary>
public sealed record YourMonthInWordsReport(
    StatsGranularity Granularity,
    IReadOnlyList<YourMonthInWordsStatCard> StatCards
)
{
    /// <summary>What the player sees above the cards.</summary>
    public required string Title { get; init; }

    public required string Comment { get; init; }

    /// <param name="chance">Chooses among texts.</param>
    public static IReadOnlyList<YourMonthInWordsStatCard> MakeCards(
        IProtoDatabase rows,
        StatsGranularity granularity,
        ProtoAggregatedStats stats,
        Random chance
    )
    {
        var type = granularity == StatsGranularity.year ? ReportType.Yearly : ReportType.Monthly;
        var thresholds = rows.GetDataByType<ProtoYourMonthStatThresholdConfig>()
            .Values.Where(row => row.ReportType == type)
            .ToLookup(static row => row.StatID);
        var texts = rows.GetDataByType<ProtoYourMonthTextConfig>().Values.ToLookup(static row => row.ThresholdID);
        // A stat that reaches none of its thresholds gets no card. With thresholds of 10 and 50, a
        // value of 49 takes the row of 10, and a value of 9 drops the stat. A threshold without
        // texts still gives a card, only without words.
        var cards =
            from stat in rows.GetDataByType<ProtoYourMonthStatConfig>().Values
            orderby type == ReportType.Yearly ? stat.PriorityYearly : stat.PriorityMonthly
            let value = YourMonthInWordsStats.ValueOf(stat.Id, stats)
            let reached = thresholds[stat.Id].Where(row => value >= row.Threshold).MaxBy(static row => row.Threshold)
            where reached != null
            let words = texts[reached.Id].ToArray()
            let text = words.Length > 0 ? words[chance.Next(words.Length)] : null
            select new YourMonthInWordsStatCard(
                stat.Id,
                reached.CardSize,
                YourMonthInWordsStats.TextOf(stat.Id, stats),
                stat.Id == YourMonthInWordsStats.BestScoringWord ? (long)value : null
            )
            {
                TopText = text?.TopTextLocKey,
                BottomText = text?.BottomTextLocKey,
                Description = text?.DescriptionLocKey,
            };
        return [.. PairSmallOnes([.. cards])];
    }

    /// <summary>
    /// Goes from front to back and keeps the order: Small, Small, Small, Large becomes Pair, Small,
    /// Large.
    /// </summary>
    private static IEnumerable<YourMonthInWordsStatCard> PairSmallOnes(List<YourMonthInWordsStatCard> cards)
    {
        for (var place = 0; place < cards.Count; place++)
        {
            // The ++place within the pair also steps over the right-hand card, else the loop would
            // yield it a second time.
            if (
                place + 1 < cards.Count
                && cards[place].CardSize == CardSize.Small
                && cards[place + 1].CardSize == CardSize.Small
            )
                yield return new("", CardSize.Pair, "") { Pair = (cards[place], cards[++place]) };
            else
                yield return cards[place];
        }
    }
}
