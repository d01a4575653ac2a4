namespace Lexaloo.App;

/// <summary>
/// In a manager's model: whether something was explained to the player. It follows him to his other devices, and is still
/// known after a log-out.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ExplainedAttribute : Attribute;
