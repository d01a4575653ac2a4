using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

/// <summary>The rows of the table, and how most of them begin.</summary>
internal static class Deeds
{
    public static readonly Deed[] All =
    [
        .. GameDeeds.All,
        .. HelperDeeds.All,
        .. PeopleDeeds.All,
        .. PuzzleDeeds.All,
        .. SoloDeeds.All,
        .. EventDeeds.All,
        .. ShopDeeds.All,
        .. LookDeeds.All,
        .. AccountDeeds.All,
        .. PrizeDeeds.All,
        .. ClubDeeds.All,
    ];

    /// <summary>
    /// For tests that take long: those that "DEEDS" names, or all, and of these the part that "SHARE" names, such as "0/3" for
    /// the first of three runs beside each other.
    /// </summary>
    public static IEnumerable<Deed> Chosen
    {
        get
        {
            var only = Environment.GetEnvironmentVariable("DEEDS")?.Split(';');
            var share = Environment.GetEnvironmentVariable("SHARE")?.Split('/').Select(int.Parse).ToArray() ?? [0, 1];
            return All.Where(deed => only?.Contains(deed.Name) != false)
                .Where((_, place) => place % share[1] == share[0]);
        }
    }

    public static Deed Find(string name) => All.Single(deed => deed.Name == name);

    public static Action<TestGame> Tap(string name) => game => game.Tap(name);

    public static void ScrollTo(TestGame game, string words, string page)
    {
        game.Until(() => game.Stage.Has(page));
        game.Settle();
        game.Until(() =>
        {
            if (game.Stage.CanTapText(words))
                return true;
            game.Stage.Drag(page, new(0, 200));
            // From beyond its end it springs back first.
            game.Stage.Run(1);
            game.Settle();
            return false;
        });
    }

    public static void Begin(TestGame game)
    {
        game.Open();
        game.Tap("Guest");
        game.Until(static () =>
            ModelRoot.Instance is { AllManagersInitialized.Value: true } root && root.EconomyManager.CoinBalance > 0
        );
    }
}
