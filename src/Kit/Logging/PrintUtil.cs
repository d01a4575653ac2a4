/*
 * Builds log text for any value by walking it recursively into one StringBuilder. Append chooses
 * the form: dictionaries become key=value pairs, other sequences become bracketed lists, and the
 * rest use their own ToString. The public methods only pick the starting form and turn a null into
 * its marker. Logger runs each value of a message through ConvertToString before formatting.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using System.Text;

namespace Brisko.Core.QLogger;

/// <summary>Writes values as log text, collections with all that they hold.</summary>
public static class PrintUtil
{
    private const string Null = "(null)";
    private const string Unprintable = "(exceptionThrown)";

    /// <summary>
    /// A string comes back as it is, without a builder; null gives "(null)".
    /// </summary>
    public static string ConvertToString(object? obj)
    {
        if (obj is string text)
            return text;
        var output = new StringBuilder();
        Append(output, obj);
        return output.ToString();
    }

    public static string CollectionToString<T>(IEnumerable<T>? collection) =>
        CollectionToStringNonGeneric((IEnumerable?)collection);

    /// <summary>
    /// Projects the pairs itself, because an IDictionary&lt;TKey, TValue&gt; need not implement the
    /// non-generic IDictionary that Append looks for.
    /// </summary>
    public static string CollectionToString<TKey, TValue>(IDictionary<TKey, TValue>? dictionary)
    {
        if (dictionary == null)
            return Null;
        var output = new StringBuilder();
        AppendMap(output, dictionary.Select(entry => ((object?)entry.Key, (object?)entry.Value)));
        return output.ToString();
    }

    /// <summary>
    /// The declared type decides here: a dictionary passed as IEnumerable is written as a plain
    /// sequence of its entries.
    /// </summary>
    public static string CollectionToStringNonGeneric(IEnumerable? collection)
    {
        if (collection == null)
            return Null;
        var output = new StringBuilder();
        AppendSequence(output, collection);
        return output.ToString();
    }

    public static string CollectionToStringNonGeneric(IDictionary? dictionary) => ConvertToString(dictionary);

    private static void Append(StringBuilder output, object? value)
    {
        // A collection that holds itself must not end the app.
        if (!RuntimeHelpers.TryEnsureSufficientExecutionStack())
            output.Append(Unprintable);
        else if (value is IDictionary map)
            AppendMap(output, Entries(map));
        else if (value is IEnumerable sequence and not string)
            AppendSequence(output, sequence);
        else
            output.Append(value == null ? Null : OwnText(value));
    }

    /// <summary>
    /// The numbers 1 and 2 give "[ { 1 } { 2 } ]", and an empty sequence gives "[ ]".
    /// </summary>
    private static void AppendSequence(StringBuilder output, IEnumerable sequence)
    {
        output.Append("[ ");
        foreach (var element in sequence)
        {
            output.Append("{ ");
            Append(output, element);
            output.Append(" } ");
        }
        output.Append(']');
    }

    /// <summary>
    /// The separator doubles as the sign that nothing was written yet. With a=1 and b=2 it is "[ "
    /// and then ", ", which gives "[ { a=1 }, { b=2 } ]"; if it is still "[ " at the end, the map
    /// was empty and "[  ]" is written. Keys use their own ToString, only values are walked into.
    /// </summary>
    private static void AppendMap(StringBuilder output, IEnumerable<(object? Key, object? Value)> entries)
    {
        var separator = "[ ";
        foreach (var (key, value) in entries)
        {
            output.Append(separator).Append("{ ").Append(key).Append('=');
            Append(output, value);
            output.Append(" }");
            separator = ", ";
        }
        output.Append(separator == "[ " ? "[  ]" : " ]");
    }

    /// <summary>
    /// A foreach over the IDictionary type uses its own enumerator, whose items are
    /// DictionaryEntry; through IEnumerable a generic dictionary would yield KeyValuePair and the
    /// cast would fail.
    /// </summary>
    private static IEnumerable<(object? Key, object? Value)> Entries(IDictionary map)
    {
        foreach (DictionaryEntry entry in map)
            yield return (entry.Key, entry.Value);
    }

    private static string? OwnText(object value)
    {
        try
        {
            return value.ToString();
        }
        catch (Exception)
        {
            return Unprintable;
        }
    }
}
