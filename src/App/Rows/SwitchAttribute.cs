namespace Lexaloo.App;

/// <summary>The field holds an experiment and the variable that gives players a feature, as "lxo3_crosswords.enabled".</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SwitchAttribute : Attribute;
