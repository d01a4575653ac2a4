namespace Brisko.Core.JsonUtil;

/// <summary>What a character of JSON begins; flags together say what may stand in a place.</summary>
[Flags]
public enum JsonToken : short
{
    Undefined = 0,
    Whitespace = 1,
    Null = 2,
    True = 4,
    False = 8,
    Text = 16,
    Number = 32,
    ObjectBegin = 64,
    ObjectEnd = 128,
    ArrayBegin = 256,
    ArrayEnd = 512,
    Colon = 1024,
    Comma = 2048,
}
