namespace Lexaloo.Wire;

/// <summary>The field holds the id of a package, or several.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PackageIdAttribute : Attribute;
