namespace Lexaloo.Wire;

/// <summary>For requests whose answer says nothing but that it worked.</summary>
public sealed class EmptyResponse
{
    /// <summary>Clubs refuse there what else looks like a success.</summary>
    public object? Status { get; set; }
}
