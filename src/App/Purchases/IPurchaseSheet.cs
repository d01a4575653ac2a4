namespace Lexaloo.App;

/// <summary>Where the device's store asks the player whether he really wants to pay.</summary>
public interface IPurchaseSheet
{
    /// <param name="price">As the store writes it.</param>
    Task<bool> Confirm(string productId, string price);
}
