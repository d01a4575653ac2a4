using Newtonsoft.Json;

namespace Lexaloo.Common.Json;

/// <summary>Hands the tokens of a text on as they are: whoever wants a number and gets an object can go on behind it.</summary>
internal sealed class TokenReader(JsonTextReader text) : JsonReader
{
    public override string Path => text.Path;

    public override bool Read()
    {
        var isThere = text.Read();
        SetToken(text.TokenType, text.Value);
        return isThere;
    }
}
