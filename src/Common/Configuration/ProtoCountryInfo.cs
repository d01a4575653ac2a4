using Brisko.ProtoDB;

namespace Lexaloo.Common.Configuration;

/// <summary>A country, under its code of two capitals.</summary>
[ProtoClass(112)]
public sealed class ProtoCountryInfo : ProtoData
{
    /// <summary>In English.</summary>
    [ProtoMember(1)]
    public string? CountryName { get; set; }
}
