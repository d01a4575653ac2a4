using System.Text;

namespace Brisko.Content.QLocalization;

/// <summary>A text inside the data of a package: UTF-8 up to the next zero byte, decoded whenever it is asked for.</summary>
public readonly struct LocText(byte[] data, int offset)
{
    public static implicit operator LocText(string text) => new([.. Encoding.UTF8.GetBytes(text), 0], 0);

    /// <exception cref="InvalidDataException">The package is damaged: the text isn't there.</exception>
    public override string ToString()
    {
        var length = offset >= 0 && offset < data.Length ? data.AsSpan(offset).IndexOf((byte)0) : -1;
        return length >= 0
            ? Encoding.UTF8.GetString(data, offset, length)
            : throw new InvalidDataException($"The package has no text at {offset}.");
    }
}
