/*
 * Feeds damaged copies of a small JSON text to both ways of reading. JsonReader is strict and may
 * only fail with a ParseException, while Json.Deserialize is lenient and must not throw.
 */
using System.Text;
using Brisko.Core.JsonUtil;

namespace Lexaloo.Tests.Kit;

public class DamagedJsonTest
{
    /// <summary>
    /// Mixes a number beyond 32 bits, an exponent, escapes, a non-ASCII letter, null and empty
    /// containers, so that damage can hit many branches of the parser.
    /// </summary>
    private const string Game = """
        { "id": 12345678901, "rating": -1.5e3, "opponent": {"name": "Zo\u00eb \"Z\"\n", "online": true, "club": null},
          "moves": [["QUIZ", 7, 7], ["é", 0.25, {}], []] }
        """;

    [Fact]
    public void Damaged_text_is_a_value_or_a_ParseException_inside_it()
    {
        foreach (var copy in Damage.CopiesOf(Encoding.UTF8.GetBytes(Game)))
        {
            // Bytes that are no valid UTF-8 become replacement characters here, so the reader
            // still gets a string.
            var text = Encoding.UTF8.GetString(copy);
            try
            {
                new JsonReader(text).ReadObject();
            }
            catch (ParseException e)
            {
                // The end of the text is a valid position, for input that stops too early.
                Assert.InRange(e.Location.Position, 0, text.Length);
            }
        }
    }

    [Fact]
    public void Damaged_text_is_forgiven_or_has_no_value()
    {
        // Keeps the many bad numbers out of the output.
        using var log = new RecordedLog();
        foreach (var copy in Damage.CopiesOf(Encoding.UTF8.GetBytes(Game)))
        {
            // The first round may repair or lose something. From then on reading and writing must
            // change nothing.
            var understood = Json.Serialize(Json.Deserialize(Encoding.UTF8.GetString(copy)));

            // JSON has no number beyond all numbers to read back.
            if (!understood.Contains("Infinity", StringComparison.Ordinal))
                Assert.Equal(understood, Json.Serialize(Json.Deserialize(understood)));
        }
    }
}
