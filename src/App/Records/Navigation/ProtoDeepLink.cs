using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Which links go to whom.</summary>
[ProtoClass(136)]
public sealed class ProtoDeepLink : ProtoData
{
    [ProtoMember(1)]
    public string? Action { get; set; }

    /// <summary>A parameter that the link must have, if any.</summary>
    [ProtoMember(2)]
    public string? TargetParameterName { get; set; }

    [ProtoMember(3)]
    public string? TargetParameterValue { get; set; }

    [ProtoMember(4)]
    public DeepLinkHandler DeepLinkHandler { get; set; }
}
