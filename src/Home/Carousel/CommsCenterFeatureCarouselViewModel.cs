using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Something new above the games, and the way to it.</summary>
public sealed class CommsCenterFeatureCarouselViewModel : FeatureCarouselSectionViewModel
{
    private CommsCenterEntryDataModel _entry = new();

    public string HeaderLeftText => _entry.HeaderLeftText;

    public string HeaderRightText => _entry.HeaderRightText;

    public string TitleText => _entry.Title;

    public string SubtitleText => _entry.Subtitle;

    public string CtaText => LocMain.Translate(_entry.CtaText);

    public bool HasCta => CtaText != "";

    public IAssetRef<Sprite>? BackgroundImage => Find(_entry.BackgroundImage);

    public IAssetRef<Sprite>? LeftImage => Find(_entry.ImageLeft);

    public IAssetRef<Sprite>? RightImage => Find(_entry.ImageRight);

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.CommsCenterUIManager.OpenCommsCenterLink(_entry);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _entry = ModelRoot.CommsCenterManager.CarouselSurfacingEntries.FirstOrDefault(entry =>
            entry.FeatureId == SectionData.BundleId
        ) ?? _entry;
        NotifyEverything();
    }

    private IAssetRef<Sprite>? Find(string? picture) =>
        string.IsNullOrEmpty(picture) ? null : NewsPictures.Find(_entry.BaseImageUrl + picture);
}
