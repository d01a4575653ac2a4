using Lightbox;

namespace Lexaloo.Tests;

internal static class BannerSight
{
    /// <summary>With a title, and without one.</summary>
    private static readonly string[] Messages =
    [
        "Banner/Content/Texts/Title",
        "Banner/Content/Texts/Message",
        "Banner/Content/Texts/Alone",
    ];

    /// <returns>How often a banner has told that since, before the player's eyes.</returns>
    public static Func<int> CountBanners(this TestStage stage, string message)
    {
        var (count, isShown) = (0, false);
        stage.Passed += () =>
        {
            var wasShown = isShown;
            isShown =
                Host.Current.IsInFront
                && Messages.Any(name =>
                    stage.Has(name) && stage.Text(name).Contains(message, StringComparison.Ordinal)
                );
            count += isShown && !wasShown ? 1 : 0;
        };
        return () => count;
    }
}
