using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What a dialog says about a reward.</summary>
[ProtoClass(109)]
public sealed class ProtoRewardDialogContent : ProtoPrefab
{
    [ProtoMember(2)]
    [TextKey]
    public string? TitleText { get; set; }

    [ProtoMember(3)]
    [TextKey]
    public string? SubtitleText { get; set; }

    [ProtoMember(4)]
    [TextKey]
    public string? BodyText { get; set; }

    /// <summary>The package that the keys of the texts belong to.</summary>
    [ProtoMember(5)]
    public string LocPackage
    {
        get;
        set => field = string.IsNullOrEmpty(value) ? "Main" : value;
    } = "Main";

    [ProtoMember(6)]
    [TextKey]
    public string NextTextKey { get; set; } = "mystery_box_next";

    [ProtoMember(7)]
    [TextKey]
    public string ContinueTextKey { get; set; } = "season_pass_continue";
}
