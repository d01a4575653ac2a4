using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A client asks what there is to own. Features add products that aren't in the game's rows.</summary>
internal sealed record ProductsShown(ICollection<ProtoCoinProductItem> Products);
