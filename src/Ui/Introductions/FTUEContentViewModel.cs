using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>A page of an introduction. Features derive from it for pages that show more than texts and a picture.</summary>
public class FTUEContentViewModel : ViewModelBase
{
    private ProtoFTUEDialogContent _page = new();

    public string LocPackage => _page.LocPackage;
    public string TopSubtitleKey => _page.TopSubtitleKey ?? "";
    public bool ShowTopSubtitle => TopSubtitleKey != "";
    public string BottomSubtitleKey => _page.BottomSubtitleKey ?? "";
    public bool ShowBottomSubtitle => BottomSubtitleKey != "";
    public string DescriptionKey => _page.DescriptionKey ?? "";
    public bool ShowDescription => DescriptionKey != "";

    protected object? CustomData { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        (_page, CustomData) = ((ProtoFTUEDialogContent)data[0]!, data[1]);
        base.InitializeInternal(parent, data);
    }
}
