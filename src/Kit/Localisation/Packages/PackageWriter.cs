/*
 * Serializes a LocPackage in two passes. The private Write methods put the records into one buffer
 * and, on the way, gather the texts in another, leaving only offsets in the records. The static
 * Write then sends version, length of the texts, texts and records to the stream. An instance
 * serves for one package, as its buffers and offsets are never reset.
 */
using System.Text;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>Writes a package file as <see cref="PackageReader"/> reads it, each text once.</summary>
internal sealed class PackageWriter
{
    private readonly MemoryStream _texts = new();
    /// <summary>
    /// Where each text starts in _texts; equal texts share one offset.
    /// </summary>
    private readonly Dictionary<string, int> _offsets = [];
    private readonly MemoryStream _records = new();
    private readonly BinaryWriter _writer;

    private PackageWriter() => _writer = new BinaryWriter(_records);

    public static void Write(Stream stream, int version, LocPackage package)
    {
        // The texts stand first, but are only known once the records are written.
        var content = new PackageWriter();
        // A damaged text throws here, before anything has reached the caller's stream.
        content.Write(package);
        // The stream stays open, as it belongs to the caller.
        using var output = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        output.WriteVLQInt32(version);
        output.WriteVLQInt32((int)content._texts.Length);
        output.Write(content._texts.ToArray());
        output.Write(content._records.ToArray());
    }

    private void Write(LocPackage package)
    {
        _writer.WriteVLQInt32(package.Bundles.Count);
        foreach (var (name, strings) in package.Bundles)
        {
            _writer.Write(name);
            _writer.WriteVLQInt32(strings.Count);
            foreach (var (key, text) in strings)
            {
                _writer.Write(key);
                Write(text);
            }
        }
    }

    /// <summary>
    /// Fields must go out in the order in which PackageReader.ReadLocString takes them, each list
    /// after its count.
    /// </summary>
    private void Write(LocString text)
    {
        Write(text.Value);
        _writer.WriteVLQInt32(text.Attributes.Word);
        Write(text.ReplacementAttributes);
        _writer.WriteVLQInt32(text.Variations.Length);
        foreach (var variation in text.Variations)
        {
            Write(variation.Attributes);
            Write(variation.Text);
        }
        _writer.WriteVLQInt32(text.NamedParameters.Count);
        foreach (var (name, position) in text.NamedParameters)
        {
            _writer.Write(name);
            _writer.WriteVLQInt32(position);
        }
    }

    private void Write(LocStringAttributes[] attributes)
    {
        _writer.WriteVLQInt32(attributes.Length);
        foreach (var word in attributes)
            _writer.WriteVLQInt32(word.Word);
    }

    private void Write(LocText text)
    {
        // Decoding first frees the text from the offsets of the package that it came from.
        var value = text.ToString();
        if (!_offsets.TryGetValue(value, out var offset))
        {
            // If "Yes" comes first it gets offset 0 and fills four bytes with its closing zero, so
            // the next new text gets 4.
            _offsets.Add(value, offset = (int)_texts.Length);
            _texts.Write(Encoding.UTF8.GetBytes(value));
            // LocText finds the end of a text by this zero.
            _texts.WriteByte(0);
        }
        _writer.WriteVLQInt32(offset);
    }
}
