using Brisko.Core.Util;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

public sealed class CasConverter()
    : IdentifierConverter<Cas>("Cas", number => new Cas(number), text => new Cas(text), cas => cas.ToLong())
{
    protected override Cas ReadOther(JsonReader reader) => default;
}
