namespace Lexaloo.App;

/// <summary>The field holds the id of another row, or several.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class RowIdAttribute(Type record) : Attribute
{
    public Type Record { get; } = record;
}
