namespace Lexaloo.Ui;

/// <summary>
/// Marks a setting of a binder that names a property, with what that has to give, so that the build can tell when it gives
/// something else.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class GivesAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
