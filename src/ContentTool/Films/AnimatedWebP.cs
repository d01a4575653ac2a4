/*
 * Builds an animated WebP in memory from finished WebP files, without decoding them. Write lays
 * out the header chunks and one frame chunk for each picture, then wraps them all in a RIFF chunk,
 * whose size is known only at the end. Pictures must be in order of time, as each lasts until the
 * next begins.
 */
using System.Text;

namespace Lexaloo.ContentTool;

/// <summary>Puts WebP pictures into one file, each with its time.</summary>
internal static class AnimatedWebP
{
    /// <summary>
    /// The RIFF name, the size and the WEBP name of a picture's own file, which a frame must not
    /// repeat.
    /// </summary>
    private const int HeaderBytes = 12;
    private const byte IsAnimation = 0b10;
    private const byte IsOpaque = 0b10;

    /// <param name="pictures">In their order; the first is as large as the film.</param>
    public static byte[] Write(IReadOnlyList<FilmPicture> pictures, double seconds)
    {
        var chunks = new MemoryStream();
        using var writer = new BinaryWriter(chunks, Encoding.ASCII);
        writer.Write("WEBP"u8);
        WriteChunk(writer, "VP8X"u8, [IsAnimation, 0, 0, 0, .. Size(pictures[0])]);
        // Clear behind, and endless.
        WriteChunk(writer, "ANIM"u8, new byte[6]);
        // Left and Top are stored as halves, so they must be even: 7 would become 3 and show at 6.
        // Times 0, 0.0333 and 0.0667 with an end at 0.1 last 33, 34 and 33 ms, together 100.
        for (var i = 0; i < pictures.Count; i++)
        {
            var picture = pictures[i];
            // Rounded so that no error adds up.
            var end = Milliseconds(i + 1 < pictures.Count ? pictures[i + 1].At : seconds);
            WriteChunk(
                writer,
                "ANMF"u8,
                [
                    .. Three(picture.Left / 2),
                    .. Three(picture.Top / 2),
                    .. Size(picture),
                    .. Three(end - Milliseconds(picture.At)),
                    IsOpaque,
                    .. picture.File.AsSpan(HeaderBytes),
                ]
            );
        }
        var file = new MemoryStream();
        using var whole = new BinaryWriter(file, Encoding.ASCII);
        WriteChunk(whole, "RIFF"u8, chunks.ToArray());
        return file.ToArray();
    }

    /// <summary>
    /// The length leaves out the padding byte that brings odd data to an even size.
    /// </summary>
    private static void WriteChunk(BinaryWriter writer, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        writer.Write(name);
        writer.Write(data.Length);
        writer.Write(data);
        if (data.Length % 2 == 1)
            writer.Write((byte)0);
    }

    private static int Milliseconds(double seconds) => (int)Math.Round(seconds * 1000);

    private static byte[] Size(FilmPicture picture) => [.. Three(picture.Width - 1), .. Three(picture.Height - 1)];

    /// <summary>
    /// Lowest byte first: 300 becomes 44, 1, 0.
    /// </summary>
    private static byte[] Three(int number) => [(byte)number, (byte)(number >> 8), (byte)(number >> 16)];
}
