using System.Globalization;

namespace Lexaloo.Backend;

/// <summary>A player's first word searches come one after the other, each some hours after the last was solved.</summary>
internal static class FirstWordSearches
{
    public const string Schema = """
        create table first_word_searches (
            player integer not null references players on delete cascade,
            number integer not null,
            solved_at integer not null,
            primary key (player, number)
        ) without rowid;
        """;

    private const string Prefix = "first_";

    public static string IdOf(int number) => $"{Prefix}{number}";

    /// <returns>None for that of a day.</returns>
    public static int? Read(string? id) =>
        id?.StartsWith(Prefix, StringComparison.Ordinal) == true
        && int.TryParse(id[Prefix.Length..], CultureInfo.InvariantCulture, out var number)
            ? number
            : null;

    /// <returns>None for who is through with them, or knows those of the days already.</returns>
    public static int? FindNext(Call call)
    {
        var solved = Count(call);
        return
            solved < NumberOf(call, "new_player_puzzles")
            && call.Data.Number($"select 1 from word_searches_solved where player = {call.Player.Value}") is null
            ? solved
            : null;
    }

    public static int Count(Call call) =>
        (int)(call.Data.Number($"select count(*) from first_word_searches where player = {call.Player.Value}") ?? 0);

    /// <returns>None when it is open.</returns>
    public static DateTimeOffset? OpensAt(Call call)
    {
        var time = LastSolvedAt(call) + TimeSpan.FromHours(NumberOf(call, "new_player_hours"));
        return time > call.Now ? time : null;
    }

    /// <summary>The searches of the days begin on the next one.</summary>
    public static bool HaveEndedToday(Call call) => LastSolvedAt(call) >= GameDay.Of(call.Now);

    public static void Solve(Call call, int number, DateTimeOffset time) =>
        call.Data.Run(
            $"insert into first_word_searches values ({call.Player.Value}, {number}, {time.ToUnixTimeSeconds()})"
        );

    private static DateTimeOffset? LastSolvedAt(Call call) =>
        call.Data.Number($"select max(solved_at) from first_word_searches where player = {call.Player.Value}")
            is { } time
            ? DateTimeOffset.FromUnixTimeSeconds(time)
            : null;

    private static int NumberOf(Call call, string variable) =>
        int.TryParse(
            call.Options.Content.VariableOf("lxo3_word_search_puzzle", variable),
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : 0;
}
