/*
 * Checks that the crosswords' title turns up on three pages in an English client and on none of
 * them in a German one. The test opens the client in the given locale, unlocks the achievements
 * and visits the routes in turn.
 */
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class OtherLanguageTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("en_GB", true)]
    [InlineData("de_DE", false)]
    public void Crosswords_are_asked_for_where_the_language_has_some(string locale, bool hasSome)
    {
        _game.Open(locale);
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("GamesPanel") && Root.AchievementsManager.MaxLevel > 0);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        foreach (
            var place in new[] { NavigationRoute.BadgeCase, NavigationRoute.Events, NavigationRoute.AchievementList }
        )
        {
            Root.NavigationManager.NavigateTo(place);
            if (place == NavigationRoute.AchievementList)
                _game.TapText(LocMain.Text("k3_achievements_category_trials"));
            _game.Settle();
            // The back end has to say first what there is today.
            if (hasSome)
                _game.Until(IsAsked);
            // Compares pairs so that a failure names the page. Without crosswords there is nothing
            // to wait for, so their absence is checked once the page has settled.
            Assert.Equal((place, hasSome), (place, IsAsked()));
        }

        bool IsAsked() =>
            _game.Stage.Describe().Contains(LocMain.Text("crosswords_title"), StringComparison.OrdinalIgnoreCase);
    }
}
