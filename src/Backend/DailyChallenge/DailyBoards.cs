using System.Globalization;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>The boards of a day, on which three words lie. They follow from its date and the language.</summary>
internal static class DailyBoards
{
    public const int PerDay = 10;

    private const int Turns = 3;

    // A middling player reaches the day's points on six boards.
    private const int FewestPoints = 15;
    private const int MostPoints = 26;

    /// <summary>Those that a scene brings.</summary>
    public static int CountPerScene(BackendContent content) =>
        int.Parse(
            content.Experiments["lxo3_daily_challenge"].Variables["w2e_move_count"],
            CultureInfo.InvariantCulture
        );

    /// <returns>None when there is nobody to begin the games.</returns>
    public static IReadOnlyList<StoredGame> Make(BackendContent content, DateTimeOffset day, LocaleCode language)
    {
        if (SharedBoards.FindMiddling(content) is not { } opponent)
            return [];
        content.LoadWords(language, opponent.WordList);
        var bot = Partners.MakeBot(opponent, content, language);
        var count = PerDay + CountPerScene(content);
        return [.. Enumerable.Range(0, count).Select(number => Make(opponent, bot, day, language, number, count))];
    }

    private static StoredGame Make(
        Partner opponent,
        Bot bot,
        DateTimeOffset day,
        LocaleCode language,
        int number,
        int count
    )
    {
        var days = (int)(day - DateTimeOffset.UnixEpoch).TotalDays;
        for (var attempt = 0; ; attempt++)
        {
            var seed = (((long)days * count + number) * 64 + (int)language) * 1000 + attempt;
            var board = SharedBoards.New(GameType.DailyChallenge, "daily_challenge", opponent, seed, day, language);
            if (SharedBoards.TryPlay(bot, board, Turns) && IsFair(bot, board))
                return board;
        }
    }

    private static bool IsFair(Bot bot, StoredGame board) =>
        bot.FindMove(SharedBoards.Replay(board)) is { Score: >= FewestPoints and <= MostPoints };
}
