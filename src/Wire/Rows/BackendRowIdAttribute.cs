namespace Lexaloo.Wire;

/// <summary>The field holds the id of another row that only the back end reads.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class BackendRowIdAttribute(Type row) : Attribute
{
    public Type Row { get; } = row;
}
