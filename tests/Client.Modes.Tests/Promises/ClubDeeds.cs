namespace Lexaloo.Tests;

/// <summary>In a club.</summary>
internal static class ClubDeeds
{
    public static readonly Deed[] All =
    [
        new(
            "the clubs' store",
            OpenClubOffer,
            Deeds.Tap("StoreItem/Buy"),
            (Belonging.ClubCoins, -20),
            (Belonging.Swaps, 1)
        )
        {
            Life = TimeSpan.FromDays(7),
        },
    ];

    private static void OpenClubOffer(TestGame game)
    {
        game.OpenClubs();
        game.Tap("ClubCard_01/Join");
        game.Tap("ClubWelcome/Ok");
        game.Tap("Choices/Store");
        game.Tap("StoreCoins/Take");
        game.TapText("Swap plus");
    }
}
