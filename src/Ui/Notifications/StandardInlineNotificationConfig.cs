using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A banner that slides in over whatever the player sees: at most a picture, two lines and a button.</summary>
public record StandardInlineNotificationConfig
{
    public string TitleLocPackage { get; init; } = LocMain.Package;

    public string? TitleLocKey { get; init; }

    public string MessageLocPackage { get; init; } = LocMain.Package;

    public string? MessageLocKey { get; init; }

    /// <summary>Without one, what can be read on the banner's ground.</summary>
    public Color? MessageTextColor { get; init; }

    /// <summary>Without one the button, where there is one, says that there is something to see.</summary>
    public string? CtaTextLocKey { get; init; }

    public IReadOnlyDictionary<string, object?> TitleReplacements { get; init; } = NoReplacements;

    public IReadOnlyDictionary<string, object?> MessageReplacements { get; init; } = NoReplacements;

    public IReadOnlyDictionary<string, object?> CtaTextReplacements { get; init; } = NoReplacements;

    /// <summary>Shows as the picture, before all others.</summary>
    public int Counter { get; init; }

    /// <summary>Whose face is the picture.</summary>
    public UserModel? User { get; init; }

    public IAssetRef? Icon { get; init; }

    public IAssetRef? IconBackLayer { get; init; }

    /// <summary>Shows as a ring in place of the picture, from 0 to 1.</summary>
    public float? ProgressPercentage { get; init; }

    public Color? CircularProgressBarColor { get; init; }

    public Color? CircularProgressBarTextColor { get; init; }

    public string? CircularProgressBarText { get; init; }

    /// <summary>Lies in tiles where the button would be.</summary>
    public string? TileWord { get; init; }

    public bool UseGradientBackground { get; init; }

    /// <summary>0 keeps it until the player has it go.</summary>
    public float AutoDismissTimeSeconds { get; init; } = 5;

    /// <summary>When this ends, it goes at once.</summary>
    public Task? Until { get; init; }

    /// <summary>What the button does; without it and a text there is none. The banner goes in any case.</summary>
    public Action? ClickHandler { get; init; }

    public BannerRank Rank { get; init; } = BannerRank.Now;

    /// <summary>Takes the place of one with the same key that still waits.</summary>
    public string? Key { get; init; }

    /// <summary>Asked when its turn comes: what it says may be over by then.</summary>
    public Func<bool>? IsStillTrue { get; init; }

    /// <summary>It would tell how something has ended, so it waits until the player has seen that.</summary>
    public bool IsOfResult { get; init; }

    /// <summary>Who is there sees what it tells.</summary>
    public NavigationRoute? SeenAt { get; init; }

    /// <summary>It is on the screen.</summary>
    public Action? InlineNotificationShownCallBack { get; init; }

    /// <summary>Of a feature whose banners also show to who has switched them off.</summary>
    public InlineNotificationFeatureKey? FeatureKey { get; init; }

    private static IReadOnlyDictionary<string, object?> NoReplacements { get; } = new Dictionary<string, object?>();

    /// <summary>As soon as no other banner does.</summary>
    public void Show() => GameEventBus.Instance.Dispatch(new ShowInlineNotificationEvent(this));
}
