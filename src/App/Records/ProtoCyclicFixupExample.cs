using Brisko.Core.QLogger;
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Shows how a record finds others of its own class.</summary>
[ProtoClass(541)]
public sealed class ProtoCyclicFixupExample : ProtoData
{
    [ProtoMember(1)]
    [RowId(typeof(ProtoCyclicFixupExample))]
    public string? StrRef { get; set; }

    [ProtoMember(2)]
    public string? Data { get; set; }

    public ProtoCyclicFixupExample? ResolvedRef { get; private set; }

    public override void PostLoadFixup(IProtoDatabaseFixupMapper mapper)
    {
        base.PostLoadFixup(mapper);
        if (string.IsNullOrEmpty(StrRef))
            return;
        ResolvedRef = mapper.GetDataByTypeAndId<ProtoCyclicFixupExample>(StrRef, Id);
        if (ResolvedRef is null)
            Log<ProtoCyclicFixupExample>.Error("Could not find ProtoCyclicFixupExample \"{0}\"", StrRef);
    }
}
