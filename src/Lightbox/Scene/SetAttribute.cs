namespace Lightbox;

/// <summary>
/// Marks a field or property that templates may set and clones copy. A class or struct with such members that is
/// itself the value of one is copied member by member; any other class is shared between the copies.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SetAttribute : Attribute;
