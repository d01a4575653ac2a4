namespace Lexaloo.Events;

/// <summary>A letter of the wheel.</summary>
public sealed class WordWheelTileViewModel : ViewModelBase
{
    public string Letter { get; private set; } = "";

    public bool IsSelected { get; private set; }

    internal void SetSelected(bool isSelected)
    {
        IsSelected = isSelected;
        NotifyPropertyChanged(nameof(IsSelected));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Letter = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
