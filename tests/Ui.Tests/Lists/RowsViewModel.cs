using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Has a list.</summary>
public sealed class RowsViewModel : ViewModelBase
{
    public IReadOnlyList<object?>? Rows { get; private set; }
    public int? Pinned { get; set; }
    public object? Target { get; set; }

    public void Show(params object?[]? rows)
    {
        Rows = rows;
        NotifyPropertyChanged(nameof(Rows));
    }

    public void Tell(string propertyName) => NotifyPropertyChanged(propertyName);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Rows = data;
    }
}
