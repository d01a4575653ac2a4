using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Has a list.</summary>
public sealed class RowsViewModel : ViewModelBase
{
    public IReadOnlyList<object?>? Rows { get; private set; }
    public int? Pinned { get; set; }
    public object? Target { get; set; }
    public float[]? Places { get; set; }
    public int Taps { get; private set; }
    public int Refreshes { get; private set; }
    public bool IsRefreshing { get; private set; }
    public bool RefreshesAtOnce { get; set; }

    public void Tap() => Taps++;

    public void Refresh()
    {
        Refreshes++;
        IsRefreshing = true;
        if (RefreshesAtOnce)
            EndRefresh();
    }

    public void EndRefresh()
    {
        IsRefreshing = false;
        NotifyPropertyChanged(nameof(IsRefreshing));
    }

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
