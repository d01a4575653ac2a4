using Lexaloo.Common.Localisation;

namespace Lexaloo.Backend;

/// <summary>What new players are called until they choose a name: short, since it stands beside points on the board.</summary>
internal static class PlayerNames
{
    /// <summary>
    /// By language. Any first word goes with any last one, whatever its gender is, and none has an accent: people type them.
    /// </summary>
    private static readonly Dictionary<LocaleCode, (string[] First, string[] Last)> Words = new()
    {
        [LocaleCode.EN] = Of(
            "Bold Brave Brisk Calm Cosy Eager Fair Glad Happy Jolly Keen Kind Lucky Merry Neat Proud Quick "
                + "Quiet Snug Spry Sunny Swift Warm Wise Witty",
            "Crane Finch Gecko Hare Heron Ibis Koala Lark Lemur Lynx Mole Newt Otter Panda Raven Robin Seal "
                + "Swan Tapir Toad Vole Whale Wren Zebra"
        ),
        [LocaleCode.DE] = Of(
            "Abend Berg Feld Garten Herbst Insel Mond Moos Morgen Nacht Nebel Nord Regen Schnee See Sommer "
                + "Stern Ufer Wald Wiesen Winter",
            "amsel biber biene dachs falke frosch fuchs hase igel kauz kranich lerche luchs marder otter "
                + "rabe reh schwan spatz storch"
        ),
        [LocaleCode.FR] = Of(
            "Castor Cygne Daim Faucon Grillon Hibou Koala Lapin Loup Loutre Lynx Merle Ours Panda Pinson "
                + "Renard Souris Tapir Tortue Truite",
            "DeLune DeMai DesBois DesMers DesPins DuLac DuMatin DuNord DuPort DuSoir DuSud DuVent"
        ),
        [LocaleCode.ES] = Of(
            "Castor Ciervo Cisne Foca Garza Gato Grillo Koala Liebre Lince Lobo Mirlo Nutria Oso Panda Pato "
                + "Rana Tapir Tortuga Zorro",
            "DeAbril DeLuna DeMayo DelBosque DelCampo DelLago DelMar DelNorte DelPrado DelSur DelValle"
        ),
        [LocaleCode.IT] = Of(
            "Castoro Cervo Cigno Falco Foca Gatto Grillo Gufo Koala Lepre Lince Lontra Lupo Merlo Orso Panda "
                + "Rana Riccio Talpa Volpe",
            "DelBosco DelFiume DelLago DelMare DelMonte DelNord DelPrato DelSud DiLuna DiNotte"
        ),
        [LocaleCode.PT] = Of(
            "Arara Castor Cervo Cisne Coala Coruja Foca Gato Grilo Lebre Lince Lobo Lontra Panda Pato Raposa "
                + "Tatu Tucano Urso",
            "DaLua DaMata DaNoite DaSerra DeAbril DeMaio DoBosque DoCampo DoLago DoMar DoNorte DoSul"
        ),
    };

    public static string Unused(Call call)
    {
        var (first, last) = Words.GetValueOrDefault(call.Language, Words[LocaleCode.EN]);
        // A number only where the name alone is taken.
        for (var name = Next(); ; name = $"{Next()}{call.Chance.Next(10, 1000)}")
            if (IsFree(call, name))
                return name;

        string Next() => $"{first[call.Chance.Next(first.Length)]}{last[call.Chance.Next(last.Length)]}";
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

    private static (string[], string[]) Of(string first, string last) => (first.Split(' '), last.Split(' '));

    private static bool IsFree(Call call, string name) =>
        call.Data.Number($"select 1 from players where name = {name}") == null;
}
