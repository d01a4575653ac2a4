/*
 * Appends the fields of a message to a growing buffer, from which WrittenBytes shows the result.
 * The caller writes a header before each value; headers, integers and lengths all go through
 * WriteVarint. A nested message must be complete before it is written, because its length comes
 * first.
 */
using System.Buffers;
using System.Buffers.Binary;
using System.Text;

namespace Brisko.ProtoSerializer;

/// <summary>Writes a message as <see cref="ProtoReader"/> reads it.</summary>
public sealed class ProtoWriter
{
    private readonly ArrayBufferWriter<byte> _output = new();

    public ReadOnlySpan<byte> WrittenBytes => _output.WrittenSpan;

    public void WriteFieldHeader(int fieldNumber, WireType wireType) =>
        WriteVarint((uint)fieldNumber << 3 | (uint)wireType);

    /// <summary>
    /// The cast extends the sign, so a negative number takes ten bytes; ReadInt32 cuts it back to
    /// 32 bits.
    /// </summary>
    public void WriteInt32(int value) => WriteVarint((ulong)value);

    /// <summary>
    /// ZigZag puts the sign into the lowest bit, which keeps small negative numbers short: -1
    /// becomes 1 and 1 becomes 2.
    /// </summary>
    public void WriteInt64(long value) => WriteVarint((ulong)(value << 1 ^ value >> 63));

    public void WriteBoolean(bool value) => WriteVarint(value ? 1UL : 0UL);

    public void WriteSingle(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(_output.GetSpan(4), value);
        _output.Advance(4);
    }

    public void WriteDouble(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(_output.GetSpan(8), value);
        _output.Advance(8);
    }

    public void WriteString(string value) => WriteBytes(Encoding.UTF8.GetBytes(value));

    /// <summary>Writes bytes with their length before them; a message in a field is written so too.</summary>
    public void WriteBytes(ReadOnlySpan<byte> value)
    {
        WriteVarint((ulong)value.Length);
        _output.Write(value);
    }

    /// <summary>
    /// Seven bits go into each byte, lowest first, and the high bit says that more follow: 300
    /// becomes 0xAC, 0x02.
    /// </summary>
    private void WriteVarint(ulong value)
    {
        for (; value >= 0x80; value >>= 7)
            WriteByte((byte)(value | 0x80));
        WriteByte((byte)value);
    }

    private void WriteByte(byte value)
    {
        _output.GetSpan(1)[0] = value;
        _output.Advance(1);
    }
}
