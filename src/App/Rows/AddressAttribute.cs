namespace Lexaloo.App;

/// <summary>The field holds the address of an asset, or several.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AddressAttribute(AddressKind kind) : Attribute
{
    public AddressKind Kind { get; } = kind;
}
