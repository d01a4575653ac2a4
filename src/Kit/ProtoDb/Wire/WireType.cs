namespace Brisko.ProtoSerializer;

/// <summary>How a field's value lies in a message, as its tag tells.</summary>
public enum WireType
{
    Variant = 0,
    Fixed64 = 1,
    String = 2,
    Fixed32 = 5,
}
