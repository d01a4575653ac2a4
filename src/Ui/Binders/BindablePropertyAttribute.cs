namespace Lexaloo.Ui;

/// <summary>
/// Marks a setting of a binder that names a member of its view model, so that the build can tell when there is none.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class BindablePropertyAttribute : Attribute
{
    public BindablePropertyAttribute() { }

    /// <param name="parameters">What the binder gives the function.</param>
    public BindablePropertyAttribute(BindableMember type, params Type[] parameters) =>
        (Type, Parameters) = (type, parameters);

    public BindableMember Type { get; }

    public IReadOnlyList<Type> Parameters { get; } = [];
}
