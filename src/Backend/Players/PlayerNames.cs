namespace Lexaloo.Backend;

/// <summary>What new players are called until they choose a name: short, since it stands beside points on the board.</summary>
internal static class PlayerNames
{
    private static readonly string[] First =
    [
        "Bold",
        "Brave",
        "Brisk",
        "Calm",
        "Cosy",
        "Eager",
        "Fair",
        "Glad",
        "Happy",
        "Jolly",
        "Keen",
        "Kind",
        "Lucky",
        "Merry",
        "Neat",
        "Proud",
        "Quick",
        "Quiet",
        "Snug",
        "Spry",
        "Sunny",
        "Swift",
        "Warm",
        "Wise",
        "Witty",
    ];

    private static readonly string[] Last =
    [
        "Crane",
        "Finch",
        "Gecko",
        "Hare",
        "Heron",
        "Ibis",
        "Koala",
        "Lark",
        "Lemur",
        "Lynx",
        "Mole",
        "Newt",
        "Otter",
        "Panda",
        "Raven",
        "Robin",
        "Seal",
        "Swan",
        "Tapir",
        "Toad",
        "Vole",
        "Whale",
        "Wren",
        "Zebra",
    ];

    public static string Unused(Call call)
    {
        // A number only where the name alone is taken.
        for (var name = Next(); ; name = $"{Next()}{call.Chance.Next(10, 1000)}")
            if (IsFree(call, name))
                return name;

        string Next() => $"{First[call.Chance.Next(First.Length)]}{Last[call.Chance.Next(Last.Length)]}";
    }

    /// <summary>Whoever has this name, or else one that differs by its accents only: not everybody writes them.</summary>
    public static HqxId? Find(Call call, string name)
    {
        var alike = call
            .Data.All($"select id, name from players order by id", static row =>
                (Id: row.GetInt64(0), Name: row.GetString(1))
            )
            .FindAll(other => VisibleText.AreAlike(other.Name, name));
        var same = alike.FindIndex(other => other.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        return alike is [] ? null : new HqxId(alike[Math.Max(same, 0)].Id);
    }

    /// <summary>Whether another player has a name that looks like this one.</summary>
    public static bool IsTaken(Call call, string name, HqxId except)
    {
        var folded = VisibleText.Fold(name);
        return call
            .Data.All($"select name from players where id <> {except.Value}", static row => row.GetString(0))
            .Exists(other => VisibleText.Fold(other) == folded);
    }

    /// <summary>For whoever loses a name to somebody else: the same with a number.</summary>
    public static string Numbered(Call call, string name) =>
        Enumerable.Range(2, int.MaxValue - 2).Select(number => $"{name}{number}").First(other => IsFree(call, other));

    private static bool IsFree(Call call, string name) =>
        call.Data.Number($"select 1 from players where name = {name}") == null;
}
