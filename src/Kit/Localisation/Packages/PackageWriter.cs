using System.Text;
using Brisko.Core.Util;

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
        output.WriteVLQInt32(version);
        output.WriteVLQInt32((int)content.texts.Length);
        output.Write(content.texts.ToArray());
        output.Write(content.records.ToArray());
    }

    private void Write(LocPackage package)
    {
        writer.WriteVLQInt32(package.Bundles.Count);
        foreach (var (name, strings) in package.Bundles)
        {
            writer.Write(name);
            writer.WriteVLQInt32(strings.Count);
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
        writer.WriteVLQInt32(text.Attributes.Word);
        Write(text.ReplacementAttributes);
        writer.WriteVLQInt32(text.Variations.Length);
        foreach (var variation in text.Variations)
        {
            Write(variation.Attributes);
            Write(variation.Text);
        }
        writer.WriteVLQInt32(text.NamedParameters.Count);
        foreach (var (name, position) in text.NamedParameters)
        {
            writer.Write(name);
            writer.WriteVLQInt32(position);
        }
    }

    private void Write(LocStringAttributes[] attributes)
    {
        writer.WriteVLQInt32(attributes.Length);
        foreach (var word in attributes)
            writer.WriteVLQInt32(word.Word);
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
        writer.WriteVLQInt32(offset);
    }
}
