namespace Brisko.ProtoDB;

/// <summary>What stands in the messages of a class: its stored properties, and objects of its subclasses.</summary>
internal sealed record MessageFormat(
    IReadOnlyDictionary<int, MessageField> Fields,
    IReadOnlyDictionary<int, Type> Subclasses
);
