using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A page of an introduction.</summary>
[ProtoClass(126)]
public sealed class ProtoFTUEDialogContent : ProtoPrefab
{
    [ProtoMember(2)]
    [TextKey]
    public string? TopSubtitleKey { get; set; }

    [ProtoMember(3)]
    [TextKey]
    public string? BottomSubtitleKey { get; set; }

    [ProtoMember(4)]
    [TextKey]
    public string? DescriptionKey { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(5)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(6)]
    [TextKey]
    public string? TitleOverrideKey { get; set; }
}
