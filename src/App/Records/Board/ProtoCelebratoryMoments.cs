using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>How the board celebrates a move. The smaller rank goes first.</summary>
[ProtoClass(116)]
public sealed class ProtoCelebratoryMoments : ProtoPrefab, IComparable<ProtoCelebratoryMoments>
{
    [ProtoMember(30)]
    public CelebrationType CelebrationType { get; set; }

    [ProtoMember(31)]
    public int Rank { get; set; }

    [ProtoMember(32)]
    public int Target { get; set; }

    [ProtoMember(34)]
    [RowId(typeof(ProtoSound))]
    public string? SoundKey { get; set; }

    /// <summary>The variable of the experiment that may give another rank.</summary>
    [ProtoMember(35)]
    public string ExvoKey { get; set; } = "";

    [ProtoMember(36)]
    public string ThemeKey { get; set; } = "";

    public int CompareTo(ProtoCelebratoryMoments? other) => other is null ? 1 : Rank.CompareTo(other.Rank);
}
