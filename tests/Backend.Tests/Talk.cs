using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>
/// Plays requests that are written down, each in a line with the answer that it has to get:
/// <code>
/// ann POST hqx/games {"opponent_id":$ben} => 200 game=id &lt;5000 ~"moves_count":0 !secret
/// ann key=5 POST hqx/games => 200
/// guests 5x GET hqx/games?since=$game => 200
/// wait 00:10:00
/// </code>
/// Whoever is named plays from then on, with 100 coins and an address as ann@example.com. "guests" are many, and a stranger
/// has no account. What begins with $ is known: the players, their accounts ("$anns"), a long text ("$text") and one
/// without end ("$long"), a list of many records as a store would pack it ("$many"), signs that stand upon a letter
/// ("$marks" and "$five_marks") or beside it ("$shapes" and "$four_shapes"), the last code that came by e-mail, and another number each time. Behind the status stand
/// a name for one of the answer's values, its greatest length, what is in it, and what isn't.
/// </summary>
internal sealed partial class Talk : IDisposable
{
    private const int Guests = 11;

    // A Tuesday, on which all ladders are open.
    private static readonly DateTimeOffset Start = new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero);

    private readonly ManualTime _time = new();
    private readonly LocalBackend _backend;
    private readonly HttpClient _client = new();
    private readonly Dictionary<string, string> _tokens = new() { ["stranger"] = "" };
    private readonly Dictionary<string, string> _known = new()
    {
        ["long"] = new string('x', 1_000_000),
        ["text"] = new string('x', 20_000),
        ["many"] = Convert.ToBase64String(
            Encoding.UTF8.GetBytes($"[{string.Join(',', Enumerable.Repeat("{}", 4000))}]")
        ),
        ["marks"] = new string('\u0E49', 40),
        ["five_marks"] = new string('\u0E49', 5),
        ["shapes"] = new string('\u093E', 200),
        ["four_shapes"] = new string('\u093E', 4),
        ["number"] = "",
        ["code"] = "",
    };

    private int _number;

    public Talk()
    {
        _time.Advance(Start - _time.GetUtcNow());
        _backend = LocalBackend.Start(
            new BackendOptions
            {
                Clock = _time,
                Content = TestContent.Backend,
                Post = letter => _known["code"] = letter.Subject[^6..],
            }
        );
    }

    /// <returns>The first line that was answered otherwise, and how; empty if there is none.</returns>
    public async Task<string> Play(string lines)
    {
        foreach (var line in lines.Split('\n'))
        {
            if (line.StartsWith("wait ", StringComparison.Ordinal))
                _time.Advance(TimeSpan.Parse(line[5..], CultureInfo.InvariantCulture));
            else if (Line.Match(line) is not { Success: true, Groups: var parts })
                return $"{line}\ncan't be read";
            else
                foreach (var who in Name(parts["who"].Value))
                    for (var left = parts["times"].Success ? int.Parse(parts["times"].Value) : 1; left > 0; left--)
                        if (await Ask(who, parts) is { } answer)
                            return $"{line}\n{answer}";
        }
        return "";
    }

    public void Dispose()
    {
        _client.Dispose();
        _backend.Dispose();
    }

    private static IEnumerable<string> Name(string who) =>
        who == "guests" ? Enumerable.Range(1, Guests).Select(static number => $"guest{number}") : [who];

    /// <returns>None for the right answer.</returns>
    private async Task<string?> Ask(string who, GroupCollection parts)
    {
        await Know(who);
        var body = await FillIn(parts["body"].Value);
        using var request = new HttpRequestMessage(
            new HttpMethod(parts["verb"].Value),
            _backend.Address + await FillIn(parts["path"].Value)
        );
        if (body.Length > 0)
            request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        // The ad server's clients send it without a word before it.
        var word = parts["path"].Value.StartsWith("adEngine", StringComparison.Ordinal) ? "" : "token ";
        request.Headers.TryAddWithoutValidation("Authorization", word + _tokens[who]);
        if (parts["key"].Success)
            request.Headers.Add("Idempotency-Key", parts["key"].Value);
        using var answer = await _client.SendAsync(request);
        var text = await answer.Content.ReadAsStringAsync();
        var isRight = $"{(int)answer.StatusCode}" == parts["status"].Value;
        foreach (var wish in parts["wishes"].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var rest = await FillIn(wish[1..]);
            if (wish[0] == '<')
                isRight &= text.Length < int.Parse(rest, CultureInfo.InvariantCulture);
            else if (wish[0] is '~' or '!')
                isRight &= text.Contains(rest, StringComparison.Ordinal) == (wish[0] == '~');
            else if (isRight && wish.Split('=') is [var name, var path])
                _known[name] = $"{JToken.Parse(text).SelectToken(path, errorWhenNoMatch: true)}";
        }
        return isRight ? null : $"{(int)answer.StatusCode} {text[..Math.Min(text.Length, 1000)]}";
    }

    private async Task<string> FillIn(string text)
    {
        foreach (Match name in Unknown.Matches(text))
            await Know(name.Groups[1].Value);
        return Unknown.Replace(text, name =>
            name.Groups[1].Value is "number" ? $"{++_number}" : _known[name.Groups[1].Value]
        );
    }

    /// <summary>Whoever isn't known yet comes into the game.</summary>
    private async Task Know(string who)
    {
        if (_known.ContainsKey(who) || _tokens.ContainsKey(who))
            return;
        using var phone = new Phone(_backend);
        var player = new HqxId(await phone.Play());
        (_known[who], _known[who + "s"]) = ($"{player}", $"{Accounts.PidOf(player)}");
        _backend.Do(call =>
        {
            call.Data.Run($"update accounts set email = {who + "@example.com"} where id = {player.Value}");
            call.Feature<Wallet>().Give(call, player, "lxo2_store_ftue", "start");
            _tokens[who] = call.Feature<Accounts>().AddToken(call, player, TimeSpan.FromDays(1000)).Token;
        });
    }

    [GeneratedRegex(
        @"^(?<who>\w+) (key=(?<key>\w+) )?((?<times>\d+)x )?(?<verb>[A-Z]+) (?<path>\S+)( (?<body>\S.*))? => (?<status>\d+)(?<wishes>( \S+)*)$"
    )]
    private static partial Regex Line { get; }

    [GeneratedRegex(@"\$(\w+)")]
    private static partial Regex Unknown { get; }
}
