using System.Runtime.InteropServices;
using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

public class SoundsTest : ContentToolTest
{
    private const string Ding = """
        # A ding.
        loudness -20
        room 0.2
        bell A4 loud 0.5
        bell A5 to E5 within 0.05 at 0.1
        """;

    public SoundsTest() =>
        Write(
            "sounds/instruments/bell.txt",
            """
            tone  1  fade 0.3
            noise 2  fade 0.02 width 2  # The clapper.
            """
        );

    [Fact]
    public void The_same_recipe_always_makes_the_same_file()
    {
        var file = Make(Ding);

        Assert.Equal(file, Make(Ding));
        Assert.Equal("RIFF"u8, file.AsSpan(0, 4));
        Assert.Equal(file.Length - 8, BitConverter.ToInt32(file, 4));
        Assert.NotEqual(file, Make(Ding.Replace("A5", "B5")));
    }

    /// <summary>Each ear hears a room of its own, which may strengthen a pure tone or weaken it.</summary>
    [Theory]
    [InlineData("C5")]
    [InlineData("E5")]
    [InlineData("A5")]
    public void A_sound_comes_from_the_middle(string note)
    {
        var samples = MemoryMarshal.Cast<byte, short>(Make($"loudness -20\nroom 0.5\nbell {note}").AsSpan(44));
        var power = new double[2];
        for (var i = 0; i < samples.Length; i++)
            power[i % 2] += samples[i] * samples[i];

        Assert.InRange(power[0] / power[1], 0.8, 1.25);
    }

    [Theory]
    [InlineData("bell A5", "gong A5", "there is no instrument gong: bell")]
    [InlineData("bell A5", "bell H5", "H5 is no note")]
    [InlineData("to E5", "to E", "E is no note")]
    [InlineData("at 0.1", "at", "at needs a value")]
    [InlineData("at 0.1", "at -1", "at is -1, and should be a number from 0 to 10")]
    [InlineData("at 0.1", "at soon", "at is soon, and should be a number")]
    [InlineData("at 0.1", "after 0.1", "bell has no after")]
    [InlineData("at 0.1", "at 0.1 at 0.2", "at is said twice")]
    public void A_mistake_in_a_note_is_an_error_with_its_line(string right, string wrong, string problem)
    {
        var error = Assert.Single(Errors(() => Make(Ding.Replace(right, wrong))));

        Assert.Contains("ding.txt(5): error CONTENT: ", error);
        Assert.Contains(problem, error);
    }

    [Theory]
    [InlineData("loudness 0\nbell A4", 1, "clips")]
    [InlineData("bell A4", 1, "no loudness")]
    [InlineData("# Silence.\nloudness -20", 1, "no notes")]
    public void A_sound_that_cannot_be_heard_well_is_an_error(string recipe, int line, string problem)
    {
        var error = Assert.Single(Errors(() => Make(recipe)));

        Assert.Contains($"ding.txt({line}): error CONTENT: ", error);
        Assert.Contains(problem, error);
    }

    [Theory]
    [InlineData("tone 1\nbuzz 2", 2, "buzz is neither a tone nor a noise")]
    [InlineData("tone 1 width 2", 1, "tone has no width")]
    [InlineData("", 1, "no tones")]
    public void A_mistake_in_an_instrument_is_an_error_with_its_line(string instrument, int line, string problem)
    {
        Write("sounds/instruments/bell.txt", instrument);

        var error = Assert.Single(Errors(() => Make(Ding)));

        Assert.Contains($"bell.txt({line}): error CONTENT: ", error);
        Assert.Contains(problem, error);
    }

    private byte[] Make(string recipe)
    {
        Write("sounds/ding.txt", recipe);
        Sounds.Make(Source, Made);
        return ReadMade("sounds/ding.wav");
    }
}
