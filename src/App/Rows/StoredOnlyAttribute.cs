namespace Lexaloo.App;

/// <summary>It belongs to the form in which records are stored, but nothing reads it. So the build refuses it in rows.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class StoredOnlyAttribute : Attribute;
