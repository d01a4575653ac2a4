using System.Text;
using Lexaloo.ContentTool;

namespace Lexaloo.Tests.ContentTool;

public sealed class FilmsTest : ContentToolTest
{
    private const string Clip = """
        picture 1 at 0 width 100 height 80
        sound ding at 0.5
        picture 2 at 0.25 left 10 top 4 width 21 height 7
        seconds 1
        """;

    public FilmsTest()
    {
        Write("sounds/instruments/bell.txt", "tone 1 fade 0.3");
        Write("sounds/ding.txt", "loudness -20\nbell A4");
        Write("films/clip/1.webp", "RIFFsizeWEBPVP8 first");
        Write("films/clip/2.webp", "RIFFsizeWEBPVP8 second!");
    }

    [Fact]
    public void Pictures_get_their_places_and_times_and_the_sound_is_as_long_as_the_film()
    {
        Make(Clip);
        var chunks = ReadChunks(ReadMade("films/clip.webp"));
        Assert.Equal(["VP8X", "ANIM", "ANMF", "ANMF"], chunks.Select(chunk => chunk.Name));
        Assert.Equal([2, 0, 0, 0, 99, 0, 0, 79, 0, 0], chunks[0].Data);
        Assert.Equal([0, 0, 0, 0, 0, 0, 99, 0, 0, 79, 0, 0, 250, 0, 0, 2], chunks[2].Data[..16]);
        Assert.Equal([5, 0, 0, 2, 0, 0, 20, 0, 0, 6, 0, 0, 750 & 255, 750 >> 8, 0, 2], chunks[3].Data[..16]);
        Assert.Equal("VP8 second!"u8, chunks[3].Data.AsSpan(16));

        var sound = ReadMade("films/clip.wav").AsSpan(44);
        Assert.Equal(48_000 * 4, sound.Length);
        Assert.Equal(0, sound[..(24_000 * 4)].IndexOfAnyExcept((byte)0) + 1);
        Assert.NotEqual(-1, sound.IndexOfAnyExcept((byte)0));
    }

    [Theory]
    [InlineData("sound ding", "sound dong", 2, "there is no sound dong")]
    [InlineData("picture 2", "picture 3", 3, "there is no picture 3")]
    [InlineData("picture 2", "text 2", 3, "text is neither a picture nor a sound")]
    [InlineData("seconds 1", "seconds 0.2", 1, "the film ends before its last picture")]
    public void A_mistake_is_an_error_with_its_line(string right, string wrong, int line, string problem)
    {
        var error = Assert.Single(Errors(() => Make(Clip.Replace(right, wrong))));
        Assert.Contains($"film.txt({line}): error CONTENT: {problem}", error);
    }

    private void Make(string list)
    {
        Write("films/clip/film.txt", list);
        Films.Make(Source, Made);
    }

    private static List<(string Name, byte[] Data)> ReadChunks(byte[] file)
    {
        Assert.Equal("RIFF"u8, file.AsSpan(0, 4));
        Assert.Equal(file.Length - 8, BitConverter.ToInt32(file, 4));
        List<(string, byte[])> chunks = [];
        for (var at = 12; at < file.Length; )
        {
            var length = BitConverter.ToInt32(file, at + 4);
            chunks.Add((Encoding.ASCII.GetString(file, at, 4), file[(at + 8)..(at + 8 + length)]));
            at += 8 + length + length % 2;
        }
        return chunks;
    }
}
