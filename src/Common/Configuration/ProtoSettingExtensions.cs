/*
 * Turns the text of a setting into arrays or string-keyed maps. Arrays are split at commas by
 * ParseStringArray, and numbers then go through Parse, one element at a time; maps are read as
 * JSON by ParseObject. Both ways take their text from ValueOf, which also accepts a null setting,
 * so callers need no check of their own.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Common.Configuration;

/// <summary>
/// Lists and maps in the texts of settings. What is missing is logged and empty; a number that can't be read is logged
/// and 0.
/// </summary>
public static class ProtoSettingExtensions
{
    /// <summary>
    /// Needed because Func can't describe an out parameter.
    /// </summary>
    private delegate bool Parser<T>(string text, out T value);

    public static long[] ParseLongArray(this ProtoSetting? d) => Parse<long>(d, StringUtil.TryParseInvariant);

    public static HqxId[] ParseHqxIdArray(this ProtoSetting? d) => d.ParseLongArray().ToHqxIds();

    public static float[] ParseFloatArray(this ProtoSetting? d) => Parse<float>(d, StringUtil.TryParseInvariant);

    /// <summary>
    /// Empty entries are dropped and spaces stay: "a, b,,c" gives "a", " b" and "c".
    /// </summary>
    public static string[] ParseStringArray(this ProtoSetting? d) =>
        ValueOf(d).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <returns>Nothing when the text is no such map.</returns>
    public static Dictionary<string, int>? ParseStringToIntDictionary(this ProtoSetting? setting) =>
        ParseObject<int>(setting, "int");

    /// <returns>Nothing when the text is no such map.</returns>
    public static Dictionary<string, T>? ParseJsonStringToObject<T>(this ProtoSetting? setting) =>
        ParseObject<T>(setting, typeof(T).Name);

    private static T[] Parse<T>(ProtoSetting? setting, Parser<T> tryParse) =>
        Array.ConvertAll(setting.ParseStringArray(), text =>
        {
            // An unreadable entry is logged but keeps its place, so "1,x,3" still gives three
            // numbers, while "1,,3" gives two.
            if (!tryParse(text, out var value))
                Log<ProtoSetting>.Error($"Failed to parse value {text} for setting {setting?.Id}.");
            return value;
        });

    private static Dictionary<string, T>? ParseObject<T>(ProtoSetting? setting, string typeName)
    {
        var json = ValueOf(setting);
        try
        {
            // The JSON literal null gives null without an exception, so nothing is logged for it.
            return JsonConvert.DeserializeObject<Dictionary<string, T>>(json);
        }
        catch (JsonException e)
        {
            Log<ProtoSetting>.Error(
                $"Failed to parse value {json} to Dictionary<string, {typeName}>\nmessage: {e.Message}"
            );
            return null;
        }
    }

    private static string ValueOf(ProtoSetting? setting)
    {
        if (setting?.StringValue is { Length: > 0 } value)
            return value;
        Log<ProtoSetting>.Error($"No value for setting {setting?.Id}.");
        return "";
    }
}
