namespace Lexaloo.Wire;

/// <summary>For requests whose answer says nothing but that it worked.</summary>
public sealed class EmptyResponse;
