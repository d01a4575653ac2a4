namespace Lexaloo.Ui;

/// <summary>Every template that has the component must set this field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RequireFieldAttribute : Attribute;
