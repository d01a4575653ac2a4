using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Products that are sold or given as a whole.</summary>
internal sealed class Package
{
    public string Id { get; set; } = "";

    /// <summary>Ids of products, those of which there are several as in "tile_swap_plus*3".</summary>
    public string[] Contents { get; set; } = [];

    /// <summary>Its price, if it is sold for coins.</summary>
    public int Coins { get; set; }

    /// <summary>Its price, if it is sold for money, as in "4.99".</summary>
    public string? Dollars { get; set; }

    public PackageGrant Grant { get; set; }

    public PackageType Type { get; set; }

    /// <summary>The store's tab points to it until the player has been there.</summary>
    public bool IsNew { get; set; }

    /// <summary>The section of the store, as in "tab_3_tab_sub_1"; the tab's id begins it.</summary>
    public string? Section { get; set; }

    /// <summary>Among others of the section; the smaller one goes first.</summary>
    public int Rank { get; set; }

    [Address(AddressKind.Picture)]
    public string? Picture { get; set; }
}
