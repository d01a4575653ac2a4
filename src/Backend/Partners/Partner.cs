using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Words;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A practice partner: a player like others, but for who moves for him.</summary>
/// <param name="Level">Below 10, by which clients know whom to offer a new player.</param>
/// <param name="IsOpen">Whether everybody sees that it is a practice partner.</param>
/// <param name="WordList">The subset of the words that he knows, in languages that have subsets.</param>
/// <param name="Rules">Weigh his moves; without any he plays the best one.</param>
/// <param name="Reason">Why players may like him. Clients say of all but the open ones that they play back quickly.</param>
/// <param name="IsOffered">Whether players may pick him. Else only a feature brings him to a game.</param>
internal sealed record Partner(
    HqxId Id,
    string Name,
    string Portrait,
    int Level,
    bool IsOpen,
    int WordList,
    Func<IBotRule[]> Rules,
    SourceType Reason = SourceType.PlaysBackQuickly,
    bool IsOffered = true
)
{
    public static IReadOnlyList<Partner> All { get; } =
    [
        new(new(1001), "Hoot", "owl-DCCBFA", 1, IsOpen: true, WordList: 3, Beginner(9)),
        new(new(1002), "Lotte", "rabbit-face-FBE3F1", 2, IsOpen: true, WordList: 3, Beginner(12), SourceType.Beginner),
        new(
            new(1003),
            "Bruno",
            "bear-FFE3A6",
            3,
            IsOpen: true,
            WordList: 2,
            Beginner(15),
            SourceType.AcceptsChallenges
        ),
        new(new(1004), "Vix", "fox-FFD9C2", 5, IsOpen: true, WordList: 1, Between(40, 80), SourceType.Intermediate),
        new(new(1005), "Pepe", "parrot-D3F3F0", 7, IsOpen: true, WordList: 1, Between(60, 95), SourceType.Intermediate),
        new(new(1006), "Ada", "robot-CBE3FF", 9, IsOpen: true, LocDictionary.FullWordList, Best, SourceType.Advanced),
        new(new(1007), "Maya", "cat-face-FFF0DC", 1, IsOpen: false, WordList: 3, Beginner(10)),
        new(new(1008), "Theo", "koala-E3EFFB", 3, IsOpen: false, WordList: 2, Beginner(14)),
        new(new(1009), "Ines", "panda-D3F3F0", 4, IsOpen: false, WordList: 2, Between(30, 65)),
        new(new(1010), "Nino", "hedgehog-FFE3A6", 5, IsOpen: false, WordList: 1, Between(40, 75)),
        new(new(1011), "Zoe", "lion-FBE3F1", 6, IsOpen: false, WordList: 1, Between(50, 90)),
        new(new(1012), "Otto", "penguin-CBE3FF", 8, IsOpen: false, LocDictionary.FullWordList, Between(70, 100)),
    ];

    public Bot MakeBot()
    {
        var bot = new Bot(WordList);
        foreach (var rule in Rules())
            bot.AddRule(rule);
        return bot;
    }

    private static IBotRule[] Best() => [];

    /// <summary>Short words that score about as much.</summary>
    private static Func<IBotRule[]> Beginner(int score) =>
        () => [new TargetScoreRule(1, targetScore: score), new WordLengthRule(-0.3f)];

    /// <summary>Good words, but none of the best.</summary>
    private static Func<IBotRule[]> Between(int lowest, int highest) =>
        () => [new ScoreWithinPercentileRule(lowest, highest), new WordLengthRule(0.4f), new WordScoreRule(0.6f)];
}
