/*
 * Shows the texts and pictures of an FTUESinglePanelData. InitializeInternal takes the data and
 * its callbacks, then reports that the dialog is viewed. There are no pages to turn, so it doesn't
 * call TellSeen itself: the base does when the player answers or the dialog closes.
 */
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Introduces something with up to three pictures, a few words below each.</summary>
public sealed class FTUESinglePanelViewModel : FTUEViewModelBase
{
    private FTUESinglePanelData _data = new(new ProtoSinglePanelFTUEDialog());

    public string LocPackage => _data.Texts.LocPackage;
    public string TitleLocKey => _data.Texts.TitleKey ?? "";
    public string SubtitleLocKey => _data.Texts.SubTitleKey ?? "";
    public bool ShowSubtitle => SubtitleLocKey != "";
    public IAssetRef? Panel1Image => _data.Texts.Panel1Ref;
    public string Panel1Title => _data.Texts.Panel1Title ?? "";
    /// <summary>
    /// The picture alone decides; a title without one leaves this false.
    /// </summary>
    public bool ShowPanel1 => Panel1Image is not null;
    public IAssetRef? Panel2Image => _data.Texts.Panel2Ref;
    public string Panel2Title => _data.Texts.Panel2Title ?? "";
    public bool ShowPanel2 => Panel2Image is not null;
    public IAssetRef? Panel3Image => _data.Texts.Panel3Ref;
    public string Panel3Title => _data.Texts.Panel3Title ?? "";
    public bool ShowPanel3 => Panel3Image is not null;
    public override string ButtonLocKey => _data.Texts.ButtonLocKey;
    public IReadOnlyDictionary<string, object?> Replacements => _data.Replacements ?? new Dictionary<string, object?>();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Fills _data before the base reads ButtonLocKey from it.
        if (!ValidateArguments(data, out _data))
            return;
        Callbacks = _data.Callbacks;
        base.InitializeInternal(parent, data);
        Callbacks.OnViewed?.Invoke();
    }
}
