using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>Shows one entry of a list.</summary>
public sealed class RowViewModel : ViewModelBase, IDataStateProvider
{
    public object?[] Data { get; private set; } = [];
    public string Text => $"{Data[0]}";
    public int Taps { get; private set; }

    /// <summary>How often it was given something.</summary>
    public int Uses { get; private set; }

    public Action? Filled { get; set; }

    /// <summary>What it showed at each tap.</summary>
    public List<string> Tapped { get; } = [];

    public void Tap()
    {
        Taps++;
        Tapped.Add(Text);
    }

    public string GetInitialState(object? data) => $"{data}";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Data = data;
        Uses++;
        Filled?.Invoke();
        NotifyPropertyChanged(nameof(Text));
    }
}
