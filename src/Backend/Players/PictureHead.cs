using System.Buffers.Binary;

namespace Lexaloo.Backend;

/// <summary>What the first bytes of a picture's file tell.</summary>
internal readonly record struct PictureHead(string Type, uint Width, uint Height)
{
    private const byte Marker = 0xFF;

    /// <returns>None for what is neither a JPEG nor a PNG file.</returns>
    public static PictureHead? Read(ReadOnlySpan<byte> file)
    {
        if (file is [Marker, 0xD8, .. var parts])
            return ReadJpeg(parts);
        return file.Length >= 24 && file[1..4].SequenceEqual("PNG"u8) && file[12..16].SequenceEqual("IHDR"u8)
            ? new(
                "image/png",
                BinaryPrimitives.ReadUInt32BigEndian(file[16..]),
                BinaryPrimitives.ReadUInt32BigEndian(file[20..])
            )
            : null;
    }

    /// <summary>Parts with their lengths go before the one that begins the picture.</summary>
    private static PictureHead? ReadJpeg(ReadOnlySpan<byte> parts)
    {
        while (parts is [Marker, var kind, var high, var low, .. var rest])
        {
            if (kind is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC))
                return rest is [_, _, _, _, _, ..]
                    ? new(
                        "image/jpeg",
                        BinaryPrimitives.ReadUInt16BigEndian(rest[3..]),
                        BinaryPrimitives.ReadUInt16BigEndian(rest[1..])
                    )
                    : null;
            var length = high << 8 | low;
            if (length < 2 || length - 2 > rest.Length)
                return null;
            parts = rest[(length - 2)..];
        }
        return null;
    }
}
