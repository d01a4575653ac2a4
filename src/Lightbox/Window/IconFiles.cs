/*
 * Renders a texture at a fixed list of square sizes, encodes each as PNG and packs them into one
 * file in memory. ForWindows puts a table of sizes and offsets before the images, while ForMac
 * nests named entries in an outer one of the same form. Both get their images from Draw; Take
 * returns the raw pixels of a single size instead.
 */
using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Lightbox;

/// <summary>Writes a picture as an icon for programs, in all sizes that systems show.</summary>
public static class IconFiles
{
    private const int WindowsHead = 6;
    private const int WindowsEntry = 16;

    /// <summary>For Windows, whose largest size counts as 0.</summary>
    public static byte[] ForWindows(Texture picture)
    {
        int[] sizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];
        var images = Array.ConvertAll(sizes, size => Draw(picture, size));
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        foreach (var word in new[] { 0, 1, sizes.Length })
            writer.Write((short)word);
        // Images start behind the head and all entries, with nine sizes at 6 + 16 * 9 = 150. Each
        // entry moves this on by its image's length, so the images have to be written in the same
        // order as the entries.
        var place = WindowsHead + WindowsEntry * sizes.Length;
        foreach (var (index, size) in sizes.Index())
        {
            // The cast to a byte turns 256 into 0 and leaves the smaller sizes as they are.
            writer.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            writer.Write(images[index].Length);
            writer.Write(place);
            place += images[index].Length;
        }
        foreach (var image in images)
            writer.Write(image);
        return file.ToArray();
    }

    /// <summary>For macOS, where each size has a name.</summary>
    public static byte[] ForMac(Texture picture)
    {
        (string Name, int Size)[] sizes =
        [
            ("icp4", 16),
            ("icp5", 32),
            ("ic07", 128),
            ("ic08", 256),
            ("ic09", 512),
            ("ic10", 1024),
        ];
        byte[] entries = [.. sizes.SelectMany(size => Entry(size.Name, Draw(picture, size.Size)))];
        return Entry("icns", entries);
    }

    /// <summary>Pixels whose colours aren't mixed with what lies behind them.</summary>
    internal static SKBitmap Take(Texture picture, int size)
    {
        // Reading into an Unpremul bitmap converts the rendered colours. The bitmap is the
        // caller's to dispose of.
        var pixels = new SKBitmap(size, size, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var image = Render(picture, size);
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        return pixels;
    }

    private static byte[] Entry(string name, byte[] content)
    {
        // The length counts the name and itself, 4 bytes each, so 100 bytes of content give 108.
        // That holds only for names of four ASCII characters.
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, 8 + content.Length);
        return [.. Encoding.ASCII.GetBytes(name), .. length, .. content];
    }

    private static byte[] Draw(Texture picture, int size)
    {
        using var image = Render(picture, size);
        using var file = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return file.ToArray();
    }

    private static SKImage Render(Texture picture, int size) =>
        picture.Render(new(0, 0, picture.Width, picture.Height), size, size);
}
