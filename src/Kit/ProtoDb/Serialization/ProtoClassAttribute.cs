namespace Brisko.ProtoDB;

/// <summary>Marks a record class with the field number that carries it inside the message of its base class.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoClassAttribute(int tag) : Attribute
{
    public int Tag { get; } = tag;
}
