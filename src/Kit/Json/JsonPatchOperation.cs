/*
 * Turns one patch object into the record that matches its op. Parse first gathers the members in
 * local variables, because they may come in any order, and picks the record only at the end of the
 * object. Values are kept as JsonFragment text that has gone through Json.Deserialize and
 * Json.Serialize. Bad input ends in the ParseException that the reader's ThrowError raises.
 */
namespace Brisko.Core.JsonUtil;

/// <summary>One change of a JSON Patch (RFC 6902) as a server sends it. What the server left out is null.</summary>
public abstract record JsonPatchOperation(string? Path)
{
    /// <returns>Null for null.</returns>
    public static JsonPatchOperation? Parse(JsonReader reader)
    {
        if (!reader.ReadObjectStart())
            return null;

        // Matches no operation below, so an object without an op is reported as an unexpected
        // operation.
        var op = string.Empty;
        string? path = null;
        string? from = null;
        JsonFragment? value = null;
        // Each branch must consume exactly one value, or ReadKey would take the value for the next
        // key. If a key is repeated, the last one counts.
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "op":
                    op = ReadText(reader);
                    break;
                case "path":
                    path = ReadText(reader);
                    break;
                case "from":
                    // Unlike op and path, this may be null, which then reads the same as a member
                    // left out.
                    from = reader.ReadString()?.ToString();
                    break;
                case "value":
                    value = ReadValue(reader);
                    break;
                default:
                    reader.IgnoreObject();
                    break;
            }
        }

        // Only op is checked here. A missing path, from or value is passed on as null, and a value
        // given to an operation that has none is dropped.
        switch (op)
        {
            case "add":
                return new JsonPatchOperationAdd(path, value);
            case "remove":
                return new JsonPatchOperationRemove(path);
            case "replace":
                return new JsonPatchOperationReplace(path, value);
            case "copy":
                return new JsonPatchOperationCopy(from, path);
            case "move":
                return new JsonPatchOperationMove(from, path);
            case "test":
                return new JsonPatchOperationTest(path, value);
            default:
                reader.ThrowError($"Unexpected operation type: {op}");
                return null;
        }
    }

    private static string ReadText(JsonReader reader)
    {
        if (reader.ReadString() is { } text)
            return text.ToString();
        reader.ThrowError("Unexpected token 'Null' expected 'Text'");
        // Not reached, as ThrowError always throws, but the compiler demands a return on this
        // path.
        return null;
    }

    // Long numbers keep their digits here, unlike in the reader's own values.
    private static JsonFragment? ReadValue(JsonReader reader)
    {
        // ReadSource checks the value and yields its text, which is then parsed again to keep
        // whole numbers apart from doubles: as a double, 9007199254740993 would turn into
        // 9007199254740992. A JSON null gives null, just like a missing value.
        if (Json.Deserialize(reader.ReadSource()) is not { } value)
            return null;
        try
        {
            // Serializing again drops the sender's spacing, so fragments can be compared by text.
            return new JsonFragment(Json.Serialize(value));
        }
        catch (ArgumentException)
        {
            // Makes this failure a ParseException, like the others a caller of Parse has to
            // handle.
            reader.ThrowError("The value holds a number that is too large");
            return null;
        }
    }
}

/// <summary>
/// Record equality uses JsonFragment.Equals, so two of these are equal when path and value text
/// are.
/// </summary>
public sealed record JsonPatchOperationAdd(string? Path, JsonFragment? Value) : JsonPatchOperation(Path);

public sealed record JsonPatchOperationRemove(string? Path) : JsonPatchOperation(Path);

public sealed record JsonPatchOperationReplace(string? Path, JsonFragment? Value) : JsonPatchOperation(Path);

/// <summary>
/// From comes before Path, and both are strings, so swapped arguments would still compile.
/// </summary>
public sealed record JsonPatchOperationCopy(string? From, string? Path) : JsonPatchOperation(Path);

public sealed record JsonPatchOperationMove(string? From, string? Path) : JsonPatchOperation(Path);

public sealed record JsonPatchOperationTest(string? Path, JsonFragment? Value) : JsonPatchOperation(Path);
