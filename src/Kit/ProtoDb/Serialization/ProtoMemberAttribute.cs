namespace Brisko.ProtoDB;

/// <summary>Marks a property that is stored, with its field number in the message of its class.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ProtoMemberAttribute(int tag) : Attribute
{
    public int Tag { get; } = tag;
}
