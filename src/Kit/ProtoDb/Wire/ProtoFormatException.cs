namespace Brisko.ProtoSerializer;

/// <summary>Input that is no well-formed message.</summary>
public sealed class ProtoFormatException(string message) : IOException(message);
