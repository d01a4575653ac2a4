namespace Lexaloo.Backend;

/// <summary>A player asks for a package that he can have when its feature agrees.</summary>
public sealed record PackageAsked(string Package)
{
    public bool IsAgreed { get; set; }
}
