using System.Text;

namespace Brisko.Content.QLocalization;

/// <summary>Writes a package file as <see cref="PackageReader"/> reads it, each text once.</summary>
internal sealed class PackageWriter
{
    private readonly MemoryStream texts = new();
    private readonly Dictionary<string, int> offsets = [];
    private readonly MemoryStream records = new();
    private readonly BinaryWriter writer;

    private PackageWriter() => writer = new BinaryWriter(records);

    public static void Write(Stream stream, int version, LocPackage package)
    {
        // The texts stand first, but are only known once the records are written.
        var content = new PackageWriter();
        content.Write(package);
        using var output = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        WriteNumber(output, version);
        WriteNumber(output, (int)content.texts.Length);
        output.Write(content.texts.ToArray());
        output.Write(content.records.ToArray());
    }

    private void Write(LocPackage package)
    {
        WriteNumber(writer, package.Bundles.Count);
        foreach (var (name, strings) in package.Bundles)
        {
            writer.Write(name);
            WriteNumber(writer, strings.Count);
            foreach (var (key, text) in strings)
            {
                writer.Write(key);
                Write(text);
            }
        }
    }

    private void Write(LocString text)
    {
        Write(text.Value);
        WriteNumber(writer, text.Attributes.Word);
        Write(text.ReplacementAttributes);
        WriteNumber(writer, text.Variations.Length);
        foreach (var variation in text.Variations)
        {
            Write(variation.Attributes);
            Write(variation.Text);
        }
        WriteNumber(writer, text.NamedParameters.Count);
        foreach (var (name, position) in text.NamedParameters)
        {
            writer.Write(name);
            WriteNumber(writer, position);
        }
    }

    private void Write(LocStringAttributes[] attributes)
    {
        WriteNumber(writer, attributes.Length);
        foreach (var word in attributes)
            WriteNumber(writer, word.Word);
    }

    private void Write(LocText text)
    {
        var value = text.ToString();
        if (!offsets.TryGetValue(value, out var offset))
        {
            offsets.Add(value, offset = (int)texts.Length);
            texts.Write(Encoding.UTF8.GetBytes(value));
            texts.WriteByte(0);
        }
        WriteNumber(writer, offset);
    }

    private static void WriteNumber(BinaryWriter writer, int number)
    {
        var magnitude = number < 0 ? ~number : number;
        var sign = number < 0 ? 0x40 : 0;
        writer.Write((byte)((magnitude & 0x3F) | sign | (magnitude > 0x3F ? 0x80 : 0)));
        for (magnitude >>= 6; magnitude > 0; magnitude >>= 7)
            writer.Write((byte)((magnitude & 0x7F) | (magnitude > 0x7F ? 0x80 : 0)));
    }
}
