using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Ui;

/// <summary>A hint with a list, or with two and a header in between.</summary>
public sealed class ListTooltipViewModel : TooltipViewModel
{
    public IReadOnlyList<TooltipListData> MainListData { get; private set; } = [];

    public LocKey? SecondListHeader { get; private set; }

    public IReadOnlyList<TooltipListData> SecondaryListData { get; private set; } = [];

    public ListTooltip ListType =>
        SecondaryListData.Count > 0 && SecondListHeader is { Key: not "" }
            ? ListTooltip.Duallist
            : ListTooltip.Singlelist;

    /// <param name="data">The list; or it, a header and a second list.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        switch (data)
        {
            case [IReadOnlyList<TooltipListData> only]:
                (MainListData, SecondListHeader, SecondaryListData) = (only, null, []);
                break;
            case [IReadOnlyList<TooltipListData> first, LocKey header, IReadOnlyList<TooltipListData> second]:
                (MainListData, SecondListHeader, SecondaryListData) = (first, header, second);
                break;
            default:
                Log<ListTooltipViewModel>.Error("A hint with lists needs one list, or two with a header");
                return;
        }
        base.InitializeInternal(parent, []);
    }

    protected override void NotifyProperties()
    {
        NotifyPropertyChanged(nameof(ListType));
        NotifyPropertyChanged(nameof(MainListData));
        NotifyPropertyChanged(nameof(SecondListHeader));
        NotifyPropertyChanged(nameof(SecondaryListData));
        base.NotifyProperties();
    }
}
