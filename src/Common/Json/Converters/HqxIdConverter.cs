using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

/// <summary>Reads a null only into an optional id: where one may come, the member should be one.</summary>
public sealed class HqxIdConverter()
    : IdentifierConverter<HqxId>("HqxIds", number => new HqxId(number), text => new HqxId(text), user => user.Value)
{
    protected override HqxId ReadNull(JsonReader reader, HqxId existingValue) =>
        throw new FormatException(
            $"Null value at {reader.Path}. Not supported for parsing HqxIds, see HqxIdConverter for details and workaround."
        );
}
