namespace Lexaloo.Tests;

internal sealed partial record Belonging
{
    public static readonly Belonging ClubCoins = OfProduct("clubs_coin");
}
