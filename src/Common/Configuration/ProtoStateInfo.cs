using Brisko.ProtoDB;

namespace Lexaloo.Common.Configuration;

/// <summary>A state of the United States, under "state_code_" and its code.</summary>
[ProtoClass(122)]
public sealed class ProtoStateInfo : ProtoData
{
    [ProtoMember(1)]
    public string? StateName { get; set; }
}
