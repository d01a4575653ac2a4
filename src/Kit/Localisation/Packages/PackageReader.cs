/*
 * Turns the bytes of a package file into a LocPackage. The version stands first, so it has to be
 * taken with ReadNumber before ReadPackage is called. ReadPackage then loads the block of texts
 * and walks through the bundles, whose records point into that block by offset. Every read moves
 * the one shared reader forward, so the order of calls is the file format.
 */
using System.Collections.ObjectModel;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Reads a package file. Whatever the file says, this comes to an end and takes no more memory than is due.</summary>
internal sealed class PackageReader(byte[] file)
{
    private readonly BinaryReader _reader = new(new MemoryStream(file));
    private byte[] _texts = [];

    public int ReadNumber() => _reader.ReadVLQInt32();

    public LocPackage ReadPackage()
    {
        _texts = _reader.ReadBytes(ReadCount(minItemLength: 1));
        var package = new LocPackage();
        // A bundle takes at least two bytes: one for the length of its name and one for its count.
        for (var count = ReadCount(minItemLength: 2); count > 0; count--)
            package.Bundles[_reader.ReadString()] = ReadBundle();
        return package;
    }

    private Dictionary<string, LocString> ReadBundle()
    {
        // Six bytes at least: key length, text offset, attributes and three counts.
        var count = ReadCount(minItemLength: 6);
        var strings = new Dictionary<string, LocString>(count);
        for (; count > 0; count--)
            strings[_reader.ReadString()] = ReadLocString();
        return strings;
    }

    /// <summary>
    /// Initializers run in the order written, which must stay that of PackageWriter.
    /// </summary>
    private LocString ReadLocString() =>
        new()
        {
            Value = ReadText(),
            Attributes = ReadAttributes(),
            ReplacementAttributes = ReadList(1, ReadAttributes),
            Variations = ReadList(2, () => new LocVariationEntry(ReadList(1, ReadAttributes), ReadText())),
            NamedParameters = ReadNamedParameters(),
        };

    /// <summary>
    /// The offset isn't checked here; a wrong one throws only when the text is decoded.
    /// </summary>
    private LocText ReadText() => new(_texts, ReadNumber());

    private LocStringAttributes ReadAttributes() => new(ReadNumber());

    private IReadOnlyDictionary<string, int> ReadNamedParameters()
    {
        var count = ReadCount(minItemLength: 2, isOptional: true);
        if (count == 0)
            return ReadOnlyDictionary<string, int>.Empty;
        var parameters = new Dictionary<string, int>(count);
        for (; count > 0; count--)
            parameters[_reader.ReadString()] = ReadNumber();
        return parameters;
    }

    private T[] ReadList<T>(int minItemLength, Func<T> readItem)
    {
        var count = ReadCount(minItemLength, isOptional: true);
        if (count == 0)
            return [];
        var items = new T[count];
        for (var i = 0; i < count; i++)
            items[i] = readItem();
        return items;
    }

    /// <summary>How many things follow, which can't be more than there is room for.</summary>
    private int ReadCount(int minItemLength, bool isOptional = false)
    {
        // With 10 bytes left and items of at least 6, a count of 2 is refused, before anything is
        // allocated for it. A negative count means an empty list where the list is optional, and
        // damage elsewhere.
        var count = ReadNumber();
        if (isOptional && count < 0)
            return 0;
        return count >= 0 && count <= (file.Length - _reader.BaseStream.Position) / minItemLength
            ? count
            : throw new InvalidDataException($"The file has no room for {count} of what follows.");
    }
}
