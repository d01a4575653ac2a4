/*
 * Writes JSON straight to a TextWriter, with no tree in between. Each value goes through
 * BeforeValue, which checks the place and writes a due comma, and AfterValue, which makes the next
 * comma due. Groups do the same, with BeginSequence and EndSequence around their content. The
 * stack of open groups decides whether a key is needed and how deep a line is indented. ObjectKey
 * must come before each value in an object, and the Put methods do both in one call.
 */
using System.Buffers;
using System.Globalization;
using Brisko.Core.ErrorHandling;

namespace Brisko.Core.JsonUtil;

/// <summary>
/// Writes JSON piece by piece and sees to its commas, lines and nesting. A value in an object needs its key first; what
/// doesn't fit where it is written throws.
/// </summary>
public sealed partial class JsonWriter
{
    /// <summary>
    /// Takes in U+0000 to U+001F and U+007F to U+009F besides the quote and the backslash. Other
    /// characters, such as é, are written as they are.
    /// </summary>
    private static readonly SearchValues<char> EscapedCharacters = SearchValues.Create([
        .. Enumerable.Range(0, 256).Select(code => (char)code).Where(c => char.IsControl(c) || c is '"' or '\\'),
    ]);

    private readonly TextWriter _writer;
    /// <summary>
    /// The innermost group is on top, and the count is the indent. SerializedText pushes and pops
    /// here as well.
    /// </summary>
    private readonly Stack<GroupType> _groups = new();

    // A value is complete at this level, so that the next one needs a comma.
    private bool _comma;
    /// <summary>
    /// Lets BeforeValue pass inside an object. It stays set from the key until its value is
    /// complete or opens a group.
    /// </summary>
    private bool _objectKeyWritten;

    public JsonWriter(TextWriter writer, bool prettyPrint = false)
    {
        Preconditions.NotNull(writer, "writer");
        _writer = writer;
        PrettyPrint = prettyPrint;
    }

    private enum GroupType
    {
        Array,
        Object,
    }

    /// <summary>Whether each value gets a line of its own.</summary>
    public bool PrettyPrint { get; set; }

    public string TabString { get; } = "\t";

    public void WriteNull() => WriteValue("null");

    public void Write(bool b) => WriteValue(b ? "true" : "false");

    public void Write(int i) => Write((long)i);

    public void Write(long l) => WriteValue(l.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// At most 15 significant digits, so 0.1 + 0.2 is written as 0.3. The invariant culture keeps
    /// the decimal sign a point.
    /// </summary>
    public void Write(double d) => WriteValue(d.ToString("G15", CultureInfo.InvariantCulture));

    /// <summary>Null is written as null.</summary>
    public void Write(string? str)
    {
        if (str == null)
        {
            WriteNull();
            return;
        }
        BeforeValue();
        WriteText(str);
        AfterValue();
    }

    public void PutNull(string key)
    {
        ObjectKey(key);
        WriteNull();
    }

    public void Put(string key, bool b)
    {
        ObjectKey(key);
        Write(b);
    }

    public void Put(string key, int i) => Put(key, (long)i);

    public void Put(string key, long l)
    {
        ObjectKey(key);
        Write(l);
    }

    public void Put(string key, double d)
    {
        ObjectKey(key);
        Write(d);
    }

    public void Put(string key, string? str)
    {
        ObjectKey(key);
        Write(str);
    }

    /// <summary>Puts JSON text under the key.</summary>
    public void PutSerialized(string key, string str)
    {
        ObjectKey(key);
        WriteSerialized(str);
    }

    public void ObjectKey(string str)
    {
        Preconditions.NotNull(str, "str");
        // Set before BeforeValue, which would otherwise refuse the key itself as a value without
        // one.
        _objectKeyWritten = true;
        BeforeValue();
        // Write(str) won't do here: its AfterValue would clear the flag and put a comma between
        // key and value.
        WriteText(str);
        _writer.Write(':');
    }

    public void ArrayBegin() => BeginSequence('[', GroupType.Array);

    public void ArrayEnd()
    {
        if (!_groups.TryPop(out var group))
            throw new InvalidOperationException("Attempted to end an array while not in an array.");
        if (group != GroupType.Array)
            throw new InvalidOperationException("Attempted to end an array while inside an object.");
        // The group must be popped before this call, since EndSequence indents by what is left on
        // the stack.
        EndSequence(']');
    }

    public void ObjectBegin() => BeginSequence('{', GroupType.Object);

    public void ObjectEnd()
    {
        if (!_groups.TryPop(out var group))
            throw new InvalidOperationException("Attempted to end an object while not in an object.");
        if (group != GroupType.Object)
            throw new InvalidOperationException("Attempted to end an object while inside an array.");
        EndSequence('}');
    }

    private void WriteValue(string value)
    {
        BeforeValue();
        _writer.Write(value);
        AfterValue();
    }

    private void WriteText(ReadOnlySpan<char> text)
    {
        // Reserved once, outside the loop, so that the stack doesn't grow with the number of
        // escapes.
        Span<char> escape = stackalloc char[JsonEscape.MaxLength];
        _writer.Write('"');
        // Writes whole runs between escapes. For a"b it finds 1, writes a and the escape, goes on
        // with b, finds nothing more and leaves b to the write after the loop.
        while (text.IndexOfAny(EscapedCharacters) is var plain and >= 0)
        {
            _writer.Write(text[..plain]);
            _writer.Write(escape[..JsonEscape.Write(text[plain], "0123456789ABCDEF", escape)]);
            text = text[(plain + 1)..];
        }
        _writer.Write(text);
        _writer.Write('"');
    }

    private void BeforeValue()
    {
        // Comes before the comma, so a refused value leaves no output.
        if (!_objectKeyWritten && _groups.TryPeek(out var group) && group == GroupType.Object)
            throw new InvalidOperationException("Attempted to write a value when an object key was expected.");
        if (_comma)
        {
            _writer.Write(',');
            EmitNewline(_groups.Count);
        }
        // Whatever comes next, a value behind its key or the first member of a new group, starts
        // without a comma.
        _comma = false;
    }

    private void AfterValue()
    {
        _comma = true;
        _objectKeyWritten = false;
    }

    private void BeginSequence(char bracket, GroupType group)
    {
        BeforeValue();
        OpenGroup(bracket, group);
        // The key was for the group as a whole; members of a new object need their own.
        // BeforeValue still needed the flag, so it is cleared only now.
        _objectKeyWritten = false;
    }

    private void EndSequence(char bracket)
    {
        EmitNewline(_groups.Count);
        _writer.Write(bracket);
        // The closed group is itself a complete value of the group around it.
        AfterValue();
    }

    private void OpenGroup(char bracket, GroupType group)
    {
        // Pushed before the line break, so that the first member is indented one level deeper than
        // the bracket's line.
        _groups.Push(group);
        _writer.Write(bracket);
        EmitNewline(_groups.Count);
    }

    private void EmitNewline(int indent)
    {
        if (!PrettyPrint)
            return;
        _writer.WriteLine();
        for (var i = 0; i < indent; i++)
            _writer.Write(TabString);
    }
}
