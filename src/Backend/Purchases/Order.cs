namespace Lexaloo.Backend;

/// <summary>A purchase for money.</summary>
/// <param name="Request">The client's name for it, which makes it one purchase however often it is sent.</param>
/// <param name="Id">The store's name for it.</param>
/// <param name="Product">What the store calls the package.</param>
/// <param name="Attributes">What the client wants back together with the receipt.</param>
/// <param name="Receipt">Holds a random text, so that nobody can guess it.</param>
/// <param name="Token">By which the client has the store forget it.</param>
/// <param name="Paid">When the player said yes.</param>
internal sealed record Order(
    HqxId Player,
    string Request,
    string Id,
    string Product,
    string Package,
    string Attributes,
    string Receipt,
    string Signature,
    string Token,
    DateTimeOffset Paid
);
