using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A section of the friends tab. Its id is its kind, by which the tab's template knows how it looks.</summary>
[ProtoClass(551)]
public sealed class ProtoFriendsSection : ProtoData
{
    /// <summary>The lowest comes first.</summary>
    [ProtoMember(1)]
    public int Place { get; set; }

    /// <summary>None for a section without a title.</summary>
    [ProtoMember(2)]
    [TextKey]
    public string? TitleText { get; set; }
}
