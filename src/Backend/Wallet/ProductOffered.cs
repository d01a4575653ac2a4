using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A player may win products of a kind. Whoever keeps that kind refuses what he can't take more of.</summary>
public sealed record ProductOffered(HqxId Player, PackageProductResponse Line)
{
    public bool IsRefused { get; set; }
}
