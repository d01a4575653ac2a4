namespace Lexaloo.App;

/// <param name="Item">As the clubs' store calls it.</param>
public sealed record ClubPurchase(string Item);
