namespace Lexaloo.Backend;

/// <summary>The game cheers for a word only where that is rare for its player.</summary>
internal sealed class Cheers : IBackendFeature
{
    private const string Experiment = "lxo3_celebratory_moments";

    /// <summary>With fewer, a player counts as most do.</summary>
    private const int FewestWords = 20;

    /// <summary>At most one of so many words is cheered for the same.</summary>
    private const int Rarity = 15;

    private static readonly TimeSpan Latest = TimeSpan.FromDays(30);

    private static readonly Kind[] Kinds =
    [
        new("point_20_rank", IsRareForMost: false, static word => word.Points >= 20),
        new("point_30_rank", IsRareForMost: false, static word => word.Points >= 30),
        new("point_50_rank", IsRareForMost: true, static word => word.Points >= 50),
        new("point_75_rank", IsRareForMost: true, static word => word.Points >= 75),
        new("word_combo_rank", IsRareForMost: true, static word => word.Words.Length >= 3),
        new("bonus_combo_rank", IsRareForMost: false, static word => HasBonusCombo(word.Squares)),
    ];

    public void Map(Routes routes) =>
        routes.On<ExperimentShown>(
            static (call, news) =>
            {
                if (news.Experiment == Experiment)
                    SwitchOff(call, news.Variables);
            }
        );

    private static void SwitchOff(Call call, Dictionary<string, string> ranks)
    {
        var words = PlayFacts.PlaysOf(call, call.Player, call.Unix - (long)Latest.TotalSeconds, call.Unix);
        foreach (var kind in Kinds)
        {
            var isRare =
                words.Count < FewestWords
                    ? kind.IsRareForMost
                    : words.FindAll(kind.IsEarned).Count * Rarity <= words.Count;
            if (!isRare)
                ranks[kind.Rank] = "0";
        }
    }

    private static bool HasBonusCombo(Squares squares) =>
        squares.Dw + squares.Tw is > 0 and var doubled && doubled + squares.Dl + squares.Tl > 1;

    private sealed record Kind(string Rank, bool IsRareForMost, Predicate<PlayerRecord.Play> IsEarned);
}
