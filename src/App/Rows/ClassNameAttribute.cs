namespace Lexaloo.App;

/// <summary>The field holds the name of one of the app's classes.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ClassNameAttribute : Attribute;
