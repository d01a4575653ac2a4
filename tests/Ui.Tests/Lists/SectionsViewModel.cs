using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Has a list in sections.</summary>
public sealed class SectionsViewModel : ViewModelBase
{
    public ISection?[] Sections { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Sections = [.. data.Cast<ISection?>()];
    }

    public sealed record Plain(string CellType) : ISection;

    public sealed class Items(string kind, int count, CollapsibleModel? model = null) : ICollapsibleSection
    {
        public string CellType => kind;
        public CollapsibleModel? CollapsibleModel => model;
        public bool ShowingAsCollapsibleSection => model is not null;

        public int Count() => count;

        public object GetItemAtIndex(int index) => $"{kind} {index}";
    }
}
