using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>How often a popup may show within some days.</summary>
[ProtoClass(102)]
public sealed class PopupContentLimit : ProtoData
{
    [ProtoMember(1)]
    public int Occurrences { get; set; }

    [ProtoMember(2)]
    public int Days { get; set; }
}
