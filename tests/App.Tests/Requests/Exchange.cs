using Brisko.Core.Net;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.App;

/// <summary>What a client asks the back end, and what it gets, word for word.</summary>
internal sealed record Exchange(string Title, WebMethod Method, string Target, string Question, string Answer)
{
    private static readonly string File = Path.Combine(Repository.Root, "tests/App.Tests/Requests/exchanges.txt");

    public static Exchange[] All { get; } =
    [.. System.IO.File.ReadAllText(File).ReplaceLineEndings("\n").Split("# ")[1..].Select(Parse)];

    /// <summary>What of the expected is missing or different. There may be more than that.</summary>
    /// <param name="isSame">Compares two values of the same kind.</param>
    public static IEnumerable<string> Differences(JToken expected, JToken? actual, Func<JValue, JValue, bool> isSame) =>
        (expected, actual) switch
        {
            (JObject wanted, JObject got) => wanted
                .Properties()
                .SelectMany(member => Differences(member.Value, got[member.Name], isSame)),
            (JArray wanted, JArray got) when wanted.Count == got.Count => wanted.SelectMany(
                (element, i) => Differences(element, got[i], isSame)
            ),
            (JValue wanted, JValue got) when wanted.Type == got.Type && isSame(wanted, got) => [],
            _ => [$"{expected.Path}: {expected} expected, but {actual?.ToString() ?? "nothing"} found"],
        };

    private static Exchange Parse(string text)
    {
        var lines = text.Split('\n', 3);
        var (method, target) = lines[1].Split(' ') is [var verb, var path]
            ? (verb, path)
            : throw new FormatException(text);
        var (question, answer) = lines[2].Split("\n200\n") is [var asked, var got]
            ? (asked, got)
            : throw new FormatException(text);
        return new Exchange(lines[0], Enum.Parse<WebMethod>(method, true), target, question.Trim(), answer.Trim());
    }
}
