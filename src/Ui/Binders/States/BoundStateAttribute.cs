namespace Lexaloo.Ui;

/// <summary>Marks a setting that names a state of the binder's state property, so that the build can tell when there is none.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class BoundStateAttribute : Attribute;
