/*
 * Compares Brisko's JSON reader and writer with System.Text.Json on the same data. GamesList makes
 * about a megabyte of text, which both sides parse, and the maps read from it are then written by
 * both. ReadAll walks the tree of the standard library so that its values are really read. The
 * limits beside the ratios are only printed, and nothing fails when they are passed.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Brisko.Core.JsonUtil;

namespace Lexaloo.Bench;

/// <summary>Reading and writing a list of games as a server sends it, beside the same with the standard library.</summary>
public static class JsonBench
{
    public static void Run()
    {
        // The length counts characters, which equals bytes here because the text is all ASCII.
        var text = GamesList(1_000_000);
        Console.WriteLine($"{text.Length / 1e6:0.00} MB");

        // JsonNode.Parse puts off making child nodes and converting values until they are asked
        // for, so parsing alone would leave out much of the work.
        var nodes = Measure.Case("json: JsonNode.Parse with every value read", () => ReadAll(JsonNode.Parse(text)));
        var maps = Measure.Case("json: JsonReader.ReadDictionary", () => new JsonReader(text).ReadDictionary());
        // Below 1 means that Brisko's side is faster: 0.5 is half the time of the standard
        // library.
        Console.WriteLine($"ratio {maps / nodes:0.00} (at most 0.5)");

        // Read once outside the timing, so that both writers get the very same maps.
        var games = new JsonReader(text).ReadDictionary();
        var standard = Measure.Case("json: JsonSerializer.Serialize of maps", () => JsonSerializer.Serialize(games));
        var own = Measure.Case("json: Json.Serialize of the same maps", () => Json.Serialize(games));
        Console.WriteLine($"ratio {own / standard:0.00} (at most 1)");
    }

    private static string GamesList(int length)
    {
        // The fixed seed gives the same games at each run, so results can be compared.
        var random = new Random(1);
        var games = new JsonArray();
        var size = 0;
        while (size < length)
        {
            // Mixes what a reader has to handle: numbers too large for an int, fractions, escaped
            // quotes and line breaks, booleans, nulls and nested lists. A game has 0 to 19 moves,
            // so empty lists occur, and the words run from QUARTZ down to TZ.
            var game = new JsonObject
            {
                ["id"] = random.NextInt64(1L << 50),
                ["opponent"] = new JsonObject
                {
                    ["name"] = $"Player {random.Next(100_000)}",
                    ["motto"] = "Say \"hi\"\nor play",
                    ["rating"] = Math.Round(random.NextDouble() * 2000, 2),
                    ["friend"] = random.Next(2) == 0,
                    ["club"] = null,
                },
                ["moves"] = new JsonArray([
                    .. Enumerable
                        .Range(0, random.Next(20))
                        .Select(_ => new JsonObject
                        {
                            ["x"] = random.Next(15),
                            ["y"] = random.Next(15),
                            ["word"] = "QUARTZ"[random.Next(5)..],
                            ["score"] = random.Next(80),
                            ["created_at"] = 1_700_000_000 + random.Next(1_000_000),
                        }),
                ]),
            };
            // The 1 stands for the comma between games. The loop ends with the game that reaches
            // the length, so the text is a little longer than asked for.
            size += game.ToJsonString().Length + 1;
            games.Add(game);
        }
        return new JsonObject { ["games"] = games }.ToJsonString();
    }

    /// <summary>
    /// Adds up text lengths, numbers and 1 for each true, so each value is used.
    /// {"word":"TZ","score":7,"friend":true,"club":null} gives 2 + 7 + 1 + 0 = 10. A JSON null
    /// arrives as a null node, matches no case and adds 0.
    /// </summary>
    private static double ReadAll(JsonNode? node)
    {
        var sum = 0.0;
        switch (node)
        {
            case JsonObject members:
                foreach (var member in members)
                    sum += ReadAll(member.Value);
                break;
            case JsonArray elements:
                foreach (var element in elements)
                    sum += ReadAll(element);
                break;
            case JsonValue value:
                // Needs a parsed tree, where a number can be read as a double whatever its form.
                sum += value.GetValueKind() switch
                {
                    JsonValueKind.String => value.GetValue<string>().Length,
                    JsonValueKind.Number => value.GetValue<double>(),
                    _ => value.GetValue<bool>() ? 1 : 0,
                };
                break;
        }
        return sum;
    }
}
