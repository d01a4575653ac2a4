/*
 * Reads typed values out of an experiment's variant from two sources: the back end's JSON values
 * and the service's texts. TryGetVariable and GetJSONVariable each hand TryFind a pair of
 * converters, one per source. TryFind looks first among the values already read, then in
 * ExvoConfig, then in Variables, and keeps what it converts. A converter answers null for what it
 * can't read, so an unusable JSON value falls through to the text under the same key.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.App;

/// <summary>The variant of an experiment that the player gets, with the values that make it up.</summary>
/// <param name="variables">What the experiments' service says.</param>
/// <param name="exvoConfig">What the game's back end says, as JSON values; it goes first.</param>
public sealed class ExvoResult(
    string experiment,
    string? variant,
    IReadOnlyDictionary<string, string>? variables,
    IReadOnlyDictionary<string, JToken>? exvoConfig = null
)
{
    /// <summary>The types that a variable can be read as, from a JSON value and from a text.</summary>
    private static readonly Dictionary<
        Type,
        (Func<object, object?> FromValue, Func<string, object?> FromText)
    > Readers = new()
    {
        [typeof(string)] = (static value => value as string, static text => text),
        [typeof(bool)] = (
            static value => value as bool?,
            static text => bool.TryParse(text, out var value) ? value : null
        ),
        [typeof(int)] = (
            static value => ToNumber(value, Convert.ToInt32),
            static text => StringUtil.TryParseInvariant(text, out int value) ? value : null
        ),
        [typeof(long)] = (
            static value => ToNumber(value, Convert.ToInt64),
            static text => StringUtil.TryParseInvariant(text, out long value) ? value : null
        ),
        [typeof(float)] = (
            static value => ToNumber(value, Convert.ToSingle),
            static text => StringUtil.TryParseInvariant(text, out float value) ? value : null
        ),
    };

    /// <summary>
    /// One value per key, boxed in the type that it was last read as. A read as a type that doesn't
    /// fit misses here, converts again and replaces it.
    /// </summary>
    private readonly Dictionary<string, object> _found = [];

    /// <summary>
    /// Json.NET fills the object through its constructor, so these names have to match the
    /// parameters.
    /// </summary>
    [JsonProperty("experiment")]
    public string Experiment { get; } = experiment;

    [JsonProperty("variant")]
    public string? Variant { get; } = variant;

    [JsonProperty("variables")]
    public IReadOnlyDictionary<string, string>? Variables { get; } = variables;

    [JsonProperty("exvoConfig")]
    public IReadOnlyDictionary<string, JToken>? ExvoConfig { get; } = exvoConfig;

    /// <typeparam name="T">A text, a bool, an int, a long or a float.</typeparam>
    public bool TryGetVariable<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        // Throws KeyNotFoundException for a type outside Readers, such as double, whatever the
        // key.
        var (fromValue, fromText) = Readers[typeof(T)];
        return TryFind(key, FromValue, fromText, out value);

        object? FromValue(object written)
        {
            var read = fromValue(written);
            // A JSON 5 read as a string is reported here, while a number that doesn't convert goes
            // on to the text without this message.
            if (read is null && (typeof(T) == typeof(string) || typeof(T) == typeof(bool)))
            {
                Log<ExvoResult>.Error(
                    "experiment={0} variable={1} error=EXVO Config could not be cast to type {2}",
                    Experiment,
                    key,
                    typeof(T)
                );
            }
            return read;
        }
    }

    /// <inheritdoc cref="TryGetVariable"/>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public T? GetOrDefaultVariable<T>(string key, T? defaultValue) =>
        TryGetVariable<T>(key, out var value) ? value : defaultValue;

    /// <summary>A variable that holds a list or an object; nothing when it doesn't.</summary>
    public T? GetJSONVariable<T>(string key, JsonSerializerSettings? optionalSettings = null)
    {
        // The result can be ignored, as found is the default whenever nothing was read. A parsed
        // object is kept, so later calls for the key with the same T get the same instance, and
        // their settings have no effect.
        TryFind<T>(
            key,
            value =>
                Parse(ToJson(value), $"Error converting EXVO HQX config for experiment: {Experiment} with key: {key}"),
            text => Parse(text, "Make sure the EXVO configurations being sent are not malformed!"),
            out var found
        );
        return found;

        object? Parse(string json, string problem)
        {
            try
            {
                return JsonConvert.DeserializeObject<T>(json, optionalSettings);
            }
            catch (JsonException e)
            {
                Log<ExvoResult>.Error(e, problem);
                return null;
            }
        }
    }

    /// <summary>
    /// A string is taken to be JSON already; an object or array is written back to text, so that
    /// the caller's settings apply to either.
    /// </summary>
    private static string ToJson(object value) => value as string ?? JsonConvert.SerializeObject(value);

    private static object? ToNumber<T>(object value, Func<object, IFormatProvider, T> convert)
    {
        // The JSON integer 3000000000 arrives as a long, overflows Convert.ToInt32 and so gives
        // null; read as a long it converts.
        try
        {
            return convert(value, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException)
        {
            return null;
        }
    }

    private bool TryFind<T>(
        string key,
        Func<object, object?> fromValue,
        Func<string, object?> fromText,
        [MaybeNullWhen(false)] out T value
    )
    {
        if (_found.GetValueOrDefault(key) is T known)
        {
            value = known;
            return true;
        }
        // A JSON null counts as absent. A plain value is unwrapped to its .NET value, while
        // objects and arrays stay tokens.
        var read = ExvoConfig?.GetValueOrDefault(key) is { Type: not JTokenType.Null } written
            ? fromValue((written as JValue)?.Value ?? written)
            : null;
        read ??= TextOf(key) is { } text ? fromText(text) : null;
        // A missing int leaves value at 0, which isn't null, so read has to be checked too.
        value = read is T ? (T)read : default;
        if (value is null || read is null)
            return false;
        _found[key] = read;
        return true;
    }

    /// <summary>
    /// Logs a missing key on each call, even when the caller has a default, since TryFind keeps no
    /// failures.
    /// </summary>
    private string? TextOf(string key)
    {
        if (Variables?.TryGetValue(key, out var text) == true)
            return text;
        Log<ExvoResult>.Error(
            "experiment={0} variable={1} error={2}",
            Experiment,
            key,
            Variables is null ? "There are no variables on this experiment." : "Variable is missing from experiment."
        );
        return null;
    }
}
