/*
 * Checks that the themed binders dress colours, gradients, buttons and labels by the current
 * theme, and what they do when there is none. A test writes theme_config.json under the name of
 * each season, registers _seasons as the source of the key and only then shows its page. Wear then
 * changes the season, starts the load of its config and sends a ThemeUpdatedEvent. Nothing waits
 * for the load itself, so the tests run the stage until the new look is there.
 */
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class ThemedBindersTest : ViewTest
{
    private const string Look = "bindEvents='Start' themedFeature='Clubs' fallbackBehavior='SetDefault'";

    private readonly Seasons _seasons = new();

    protected override void AddManagers(ManagerTable table) => table.AddThemes();

    [Fact]
    public void A_screen_changes_its_look_with_the_theme()
    {
        foreach (var (season, color) in new[] { ("spring", "#00FF00"), ("autumn", "#FF8800") })
        {
            Views.Write(
                $"{season}/theme_config.json",
                $$"""
                { "colors": { "title": "{{color}}" }, "buttons": { "play": { "main_color": "{{color}}" } },
                  "gradients": { "sky": { "start": "{{color}}", "end": "#000000", "type": "Vertical" } } }
                """
            );
        }
        var themes = App.Get<ThemedAssetService>();
        themes.RegisterFeatureKeyTransformer(_seasons);
        Views.Template(
            "Page",
            $"""
            <Template model="SampleViewModel" size="100 100">
              <Object name="Title"><Picture color="#FFFFFF"/><UIThemedColorBinder {Look} colorKey="title"/></Object>
              <Object name="Sky"><Picture/><UIGradient/>
                <UIThemedGradientBinder {Look} colorKey="sky" gradientCentering="StartEndStart"/></Object>
              <Object name="Play"><Picture/><BasicGraphicButton/><UIThemedButtonBinder {Look} buttonKey="play"/></Object>
            </Template>
            """
        );
        var page = Stage.Show("Page", static page => page.Get<SampleViewModel>()!.Initialize());
        // No season is set yet, so the title keeps the white of its own Picture.
        Assert.Equal(Color.White, TitleOf(page));

        Wear("spring");
        Stage.RunUntil(() => TitleOf(page) == Color.Parse("#00FF00"));
        Wear("autumn");
        Stage.RunUntil(() => TitleOf(page) == Color.Parse("#FF8800"));
        Assert.Equal(Color.Parse("#FF8800"), page.Find("Play")!.Get<BasicGraphicButton>()!.ButtonColors!.MainColor);
        var sky = page.Find("Sky")!.Get<UIGradient>()!;
        Assert.Equal(UIGradient.Type.Vertical, sky.GradientType);
        // StartEndStart mirrors the two colours of the theme: start at 0, end at 0.5 and start
        // again at 1, hence the equal first and last colours below.
        Assert.Equal([0, 0.5f, 1], sky.ColorKeys.Select(static key => key.Time));
        Assert.Equal(sky.ColorKeys[0].Color, sky.ColorKeys[2].Color);

        // Without a season there is nothing to load: SetDefault has put the old look back by the
        // time the event has been sent, with no frame in between.
        Wear(null);
        Assert.Equal(Color.White, TitleOf(page));
        Assert.Equal(2, sky.ColorKeys.Count);
    }

    /// <summary>
    /// A null for textWithout stands for the text that the label had before any theme, which is
    /// known only once the page is shown.
    /// </summary>
    [Theory]
    [InlineData("SetDefault", null)]
    [InlineData("DoNotChange", "K")]
    [InlineData("DisableTarget", "")]
    public void A_label_takes_its_text_from_the_package_of_the_theme(string fallback, string? textWithout)
    {
        // Any package of the game can stand for a theme's.
        Views.Write("CurrencyFormats/theme_config.json", """{ "theme_key": "CurrencyFormats" }""");
        App.Get<ThemedAssetService>().RegisterFeatureKeyTransformer(_seasons);
        Views.Template(
            "Page",
            $"""
            <Template model="SampleViewModel" size="100 20">
              <Label/><UILocLabelBinder locPackage="Main" locKey="currency.thousand"/>
              <UIThemedLocBinder bindEvents="Start" themedFeature="Clubs" fallbackBehavior="{fallback}"/>
            </Template>
            """
        );
        Stage.Show("Page", static page => page.Get<SampleViewModel>()!.Initialize());
        var usual = Stage.Text("Page");
        Wear("CurrencyFormats");
        Stage.RunUntil(() => Stage.Text("Page") == "K");
        Wear(null);
        Assert.Equal(textWithout ?? usual, Stage.Text("Page"));
    }

    private static Color TitleOf(SceneObject page) => page.Find("Title")!.Get<Picture>()!.Color;

    private void Wear(string? season)
    {
        // The season has to change before the event goes out, or whoever asks for the key on
        // hearing it would get the old one.
        _seasons.Season = season;
        if (season is not null)
            _ = App.Get<ThemedAssetService>().LoadThemeConfig(_seasons.Feature, season);
        GameEventBus.Instance.Dispatch(new ThemeUpdatedEvent(ThemeUpdateType.ThemeChange, _seasons.Feature, season));
    }

    /// <summary>
    /// Gives the same key whatever the context. Its feature has to be the themedFeature of the
    /// templates, Clubs, for the binders to follow it.
    /// </summary>
    private sealed class Seasons : IThemeProvider
    {
        public string? Season { get; set; }
        public ThemedFeature Feature => ThemedFeature.Clubs;

        public string? GetThemeKey(string? context) => Season;
    }
}
