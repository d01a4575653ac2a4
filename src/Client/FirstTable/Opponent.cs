using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>A computer opponent as the player meets it.</summary>
/// <param name="WordList">The subset of the words that it knows, in languages that have subsets.</param>
/// <param name="Rules">Weigh its moves; without any it plays the best one.</param>
internal sealed record Opponent(
    string Name,
    string About,
    string Level,
    string Sticker,
    Color Ground,
    int WordList,
    Func<IBotRule[]> Rules
)
{
    public static IReadOnlyList<Opponent> All { get; } =
    [
        new("Hoot", "Plays short words, misses a lot", "Easy", "stickers/owl", new(0xDC, 0xCB, 0xFA), WordList: 3, () =>
            [new TargetScoreRule(1, targetScore: 11), new WordLengthRule(-0.3f)]
        ),
        new(
            "Vix",
            "Likes long words and hot squares",
            "Medium",
            "stickers/fox",
            new(0xFF, 0xD9, 0xC2),
            WordList: 1,
            () => [new ScoreWithinPercentileRule(40, 80), new WordLengthRule(0.4f), new WordScoreRule(0.6f)]
        ),
        new(
            "Ada",
            "Knows every word there is",
            "Hard",
            "stickers/robot",
            new(0xCB, 0xE3, 0xFF),
            LocDictionary.FullWordList,
            () => []
        ),
    ];

    public Bot MakeBot()
    {
        var bot = new Bot(WordList);
        foreach (var rule in Rules())
            bot.AddRule(rule);
        return bot;
    }
}
