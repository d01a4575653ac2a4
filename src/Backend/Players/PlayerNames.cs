namespace Lexaloo.Backend;

/// <summary>What new players are called until they choose a name.</summary>
internal static class PlayerNames
{
    private static readonly string[] First =
    [
        "Brave",
        "Bright",
        "Calm",
        "Clever",
        "Cosy",
        "Daring",
        "Eager",
        "Fair",
        "Gentle",
        "Happy",
        "Jolly",
        "Keen",
        "Kind",
        "Lively",
        "Lucky",
        "Merry",
        "Mighty",
        "Nimble",
        "Proud",
        "Quick",
        "Quiet",
        "Sunny",
        "Swift",
        "Witty",
    ];

    private static readonly string[] Last =
    [
        "Badger",
        "Beaver",
        "Crane",
        "Dolphin",
        "Falcon",
        "Ferret",
        "Gecko",
        "Heron",
        "Ibis",
        "Jaguar",
        "Koala",
        "Lemur",
        "Lynx",
        "Magpie",
        "Marten",
        "Newt",
        "Otter",
        "Panda",
        "Puffin",
        "Raven",
        "Robin",
        "Tapir",
        "Wombat",
        "Zebra",
    ];

    public static string Unused(Call call)
    {
        while (true)
        {
            var first = First[call.Chance.Next(First.Length)];
            var last = Last[call.Chance.Next(Last.Length)];
            var name = $"{first}{last}{call.Chance.Next(10, 1000)}";
            if (call.Data.Number($"select 1 from players where name = {name}") == null)
                return name;
        }
    }
}
