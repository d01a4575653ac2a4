using System.Buffers.Binary;
using System.Text;

namespace Brisko.ProtoSerializer;

/// <summary>
/// Reads a message in the protocol buffers wire format, field by field. 64-bit integers are ZigZag-encoded, and
/// repeated fields are never packed.
/// </summary>
public sealed class ProtoReader(byte[] input)
{
    // Far deeper than any record; a file that goes on nesting must not exhaust the stack.
    private const int MaxDepth = 64;

    private const string NotEnoughData = "Not enough data in stream";

    private int _position;
    private WireType _wireType;
    private int _depth;

    // Where the current message ends. What is read may run past it, which shows when the message is closed.
    private long _blockEnd = input.Length;

    /// <returns>The number of the next field, or 0 at the end of the current message.</returns>
    public int ReadFieldHeader()
    {
        if (_position >= _blockEnd || _position == input.Length)
            return 0;
        var tag = (uint)ReadVarint();
        _wireType = (WireType)(tag & 7);
        var fieldNumber = (int)(tag >> 3);
        return fieldNumber > 0 ? fieldNumber : throw new ProtoFormatException("Malformed field number");
    }

    /// <summary>Goes on to the next field only if it has this number.</summary>
    public bool TryReadFieldHeader(int fieldNumber)
    {
        var start = _position;
        if (ReadFieldHeader() == fieldNumber)
            return true;
        _position = start;
        return false;
    }

    public void SkipField()
    {
        switch (_wireType)
        {
            case WireType.Variant:
                ReadVarint();
                break;
            case WireType.Fixed64:
                Take(8);
                break;
            case WireType.String:
                Take(ReadVarint());
                break;
            case WireType.Fixed32:
                Take(4);
                break;
        }
    }

    public int ReadInt32() => (int)ReadVarint();

    public long ReadInt64()
    {
        var zigZag = ReadVarint();
        return (long)(zigZag >> 1) ^ -(long)(zigZag & 1);
    }

    /// <summary>Only 1 is true.</summary>
    public bool ReadBoolean() => ReadVarint() == 1;

    public float ReadSingle() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    public string ReadString() => Encoding.UTF8.GetString(Take(ReadVarint()));

    public byte[] ReadBytes() => Take(ReadVarint()).ToArray();

    /// <summary>Enters the message that the current field holds.</summary>
    /// <returns>What <see cref="EndSubItem"/> needs to come back.</returns>
    public long StartSubItem()
    {
        if (++_depth > MaxDepth)
            throw new ProtoFormatException($"Messages are nested more than {MaxDepth} deep");
        var length = ReadVarint();
        if (length > int.MaxValue)
            throw new ProtoFormatException(NotEnoughData);
        var enclosingEnd = _blockEnd;
        _blockEnd = _position + (long)length;
        return enclosingEnd;
    }

    public void EndSubItem(long enclosingEnd)
    {
        if (_position != _blockEnd)
        {
            throw new ProtoFormatException(
                "While parsing a protocol message, the input ended unexpectedly in the middle of a field.  This could mean either than the input has been truncated or that an embedded message misreported its own length."
            );
        }
        _blockEnd = enclosingEnd;
        _depth--;
    }

    private ulong ReadVarint()
    {
        var value = 0UL;
        for (var shift = 0; shift < 70 && _position < input.Length; shift += 7)
        {
            var next = input[_position++];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new ProtoFormatException("Malformed varint");
    }

    private ReadOnlySpan<byte> Take(ulong length)
    {
        if (length > (ulong)(input.Length - _position))
            throw new ProtoFormatException(NotEnoughData);
        var bytes = input.AsSpan(_position, (int)length);
        _position += (int)length;
        return bytes;
    }
}
