using Brisko.ProtoDB;

namespace Lexaloo.Common.Configuration;

/// <summary>Names a template that a screen is made of.</summary>
[ProtoClass(310)]
public class ProtoObjectTemplate : ProtoData
{
    /// <summary>Its address in the content.</summary>
    [ProtoMember(1)]
    public string? TemplatePath { get; set; }
}
