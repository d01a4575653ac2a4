using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>Reads no more than any client sends: a few packed bytes may hold millions of values.</summary>
/// <param name="longestText">Of those in it, and of its names.</param>
internal sealed class SentJsonReader(TextReader text, int longestText) : JsonTextReader(text)
{
    /// <summary>For what is read value by value. Documents, pictures and logs are longer.</summary>
    public const int LongestText = 32_000;

    private const int MostValues = 50_000;

    /// <summary>A client's log sends so many entries at once.</summary>
    private const int LongestList = 2_000;

    // How many values each list and record around the current place has so far.
    private readonly Stack<int> _lengths = new([0]);
    private int _values;

    public override bool Read()
    {
        if (!base.Read())
            return false;
        if (Value is string { Length: var length } && length > longestText)
            throw TooMuch();
        switch (TokenType)
        {
            case JsonToken.PropertyName or JsonToken.Comment:
                break;
            case JsonToken.EndArray or JsonToken.EndObject:
                _lengths.Pop();
                break;
            default:
                Count();
                break;
        }
        return true;
    }

    private void Count()
    {
        var length = _lengths.Pop() + 1;
        if (++_values > MostValues || length > LongestList)
            throw TooMuch();
        _lengths.Push(length);
        if (TokenType is JsonToken.StartArray or JsonToken.StartObject)
            _lengths.Push(0);
    }

    private static BadHttpRequestException TooMuch() =>
        new("There is too much in the body.", StatusCodes.Status413PayloadTooLarge);
}
