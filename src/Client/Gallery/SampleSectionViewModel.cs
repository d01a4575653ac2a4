using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>Has a section of games, of which all but the first show only when they are asked for.</summary>
public sealed class SampleSectionViewModel : ViewModelBase, ICollapsibleSection
{
    public IReadOnlyList<ISection> Sections => [this];

    public string CellType => "Games";

    public CollapsibleModel CollapsibleModel { get; } = new(1, CollapsibleSectionState.Collapsed);

    public bool ShowingAsCollapsibleSection => true;

    public int Count() => 8;

    public object GetItemAtIndex(int index) => index + 1;

    protected override void OnStarted()
    {
        base.OnStarted();
        Initialize();
    }
}
