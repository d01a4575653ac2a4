namespace Brisko.Core.Util;

/// <summary>
/// Variable-length integers, lowest bits first. Bit 7 of each byte says that another follows; bit 6 of the first is the
/// sign, and a negative number is stored as its complement.
/// </summary>
public static class VLQExtensions
{
    public static long ReadVLQInt64(this BinaryReader reader)
    {
        var first = reader.ReadByte();
        var magnitude = (ulong)(first & 0x3F);
        var more = (first & 0x80) != 0;
        for (var shift = 6; more; shift = Math.Min(shift + 7, 64))
        {
            var next = reader.ReadByte();
            // Bits beyond the 64th are lost, whatever a broken file holds.
            if (shift < 64)
                magnitude |= (ulong)(next & 0x7F) << shift;
            more = (next & 0x80) != 0;
        }
        return (first & 0x40) == 0 ? (long)magnitude : ~(long)magnitude;
    }

    public static int ReadVLQInt32(this BinaryReader reader) => checked((int)reader.ReadVLQInt64());

    public static void WriteVLQInt32(this BinaryWriter writer, int value)
    {
        var magnitude = value < 0 ? ~value : value;
        var sign = value < 0 ? 0x40 : 0;
        writer.Write((byte)((magnitude & 0x3F) | sign | (magnitude > 0x3F ? 0x80 : 0)));
        for (magnitude >>= 6; magnitude > 0; magnitude >>= 7)
            writer.Write((byte)((magnitude & 0x7F) | (magnitude > 0x7F ? 0x80 : 0)));
    }
}
