/*
 * Declares sample records whose classes and properties are numbered by ProtoClass and ProtoMember
 * attributes. Dialog inherits member 1 from Prefab and adds 40 to 49, among them an array of Limit
 * records, an expression and a further Dialog.
 */
using Brisko.ProtoDB;
using Brisko.ProtoDB.Expressions;

namespace Lexaloo.Tests.ProtoDb;

[ProtoClass(310)]
public class Prefab : ProtoData
{
    [ProtoMember(1)]
    public string? Path { get; set; }
}

/// <summary>Has a field of every kind.</summary>
[ProtoClass(103)]
public sealed class Dialog : Prefab
{
    [ProtoMember(40)]
    public DayOfWeek Style { get; set; }

    [ProtoMember(41)]
    public DayOfWeek? Blocker { get; set; }

    [ProtoMember(42)]
    public int Rank { get; set; }

    [ProtoMember(43)]
    public long Cooldown { get; set; }

    [ProtoMember(44)]
    public float Volume { get; set; }

    /// <summary>
    /// Starts as true, unlike a plain bool, so a record whose member is never assigned reads true.
    /// </summary>
    [ProtoMember(45)]
    public bool IsShown { get; set; } = true;

    [ProtoMember(46)]
    public string[]? Tabs { get; set; }

    [ProtoMember(47)]
    public Limit[]? Limits { get; set; }

    [ProtoMember(48)]
    public ProtoExpression? Condition { get; set; }

    [ProtoMember(49)]
    public Dialog? Next { get; set; }
}

[ProtoClass(102)]
public sealed class Limit : ProtoData
{
    [ProtoMember(2)]
    public int Days { get; set; }
}
