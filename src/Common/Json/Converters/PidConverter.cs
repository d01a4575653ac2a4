using Brisko.Core.Util;
using Newtonsoft.Json;

namespace Lexaloo.Common.Json.Converters;

public sealed class PidConverter()
    : IdentifierConverter<Pid>("Pids", number => new Pid(number), text => new Pid(text), player => player.Value)
{
    protected override Pid ReadNull(JsonReader reader, Pid existingValue) => ReadOther(reader);
}
