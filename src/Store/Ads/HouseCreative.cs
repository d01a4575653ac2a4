/*
 * Shows an ad made of the game's own content: a template scene with texts and a picture from the
 * line item. ValidateAd has to find content before LoadAd runs, and LoadAd has to finish before
 * ShowAd, because the later steps use _content and _template without checking them. ShowAd clones
 * the template into the container's room, and the clone calls back into Open, Leave, PassQuartile
 * and Earn, which pass it on to the listener.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

/// <summary>A card or a scene for something in the game.</summary>
internal sealed class HouseCreative(
    LineItem item,
    string template,
    ICreativeAdapterDelegate listener,
    Action<string> follow
) : ICreativeAdapter
{
    private readonly AdContent? _content = item.AdContents?.FirstOrDefault(static content =>
        content.ContentClass == AdContent.ContentClassType.Content
    );
    private SceneObject? _template;
    private AdCreativeViewModel? _shown;

    public string Title => _content?.OfferText ?? "";

    public string Line => _content?.OfferSubText ?? "";

    public Sprite? Picture { get; private set; }

    /// <summary>Where it is shown, which says what it gives.</summary>
    public string SurfaceName { get; private set; } = "";

    public string? ValidateAd() => _content is null ? "ad response had no content" : null;

    public async Task<string?> LoadAd()
    {
        _template = await Content.Load<SceneObject>(template).Task;
        // Then nothing is read any more when the ad is to be shown.
        await Content.Load<SceneObject>(AdLayer.Screen).Task;
        // Content without a payload is fine and loads without a picture. Null means success here,
        // and a text is the error.
        if (_content!.Payload is not { Length: > 0 } picture)
            return null;
        Picture = await Content.Load<Sprite>(picture).Task;
        return Picture is null ? $"There is no picture {picture}" : null;
    }

    public void ShowAd(IAdContainer container, string surfaceName)
    {
        SurfaceName = surfaceName;
        // The container must also be an IAdRoom, or the cast throws.
        _shown = _template!.Clone(((IAdRoom)container).Room).Get<AdCreativeViewModel>()!;
        _shown.Initialize(this);
    }

    public void OnAdVisible() => _shown?.Rest(isResting: false);

    public void OnAdHidden() => _shown?.Rest(isResting: true);

    public void DestroyAd()
    {
        // A scene that has earned something goes with its screen.
        if (_shown is not AdSceneViewModel { IsOver: true })
            _shown.OrNull()?.Object.Destroy();
        _shown = null;
    }

    public void Open()
    {
        // Without a link that may be followed, a tap does nothing and isn't reported as a click.
        // Otherwise the listener hears of the click before the link is followed.
        if (!item.ClickThroughEnabled || item.RedirectUrl == "")
            return;
        listener.OnClickedAd(this);
        follow(item.RedirectUrl);
    }

    public void Leave() => listener.OnCreativeAdapterRequestClose(this);

    public void PassQuartile(int quartile) => listener.OnQuartile(this, quartile);

    public void Earn() => listener.OnIncentivizedAdCredit(this);
}
