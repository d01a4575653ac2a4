namespace Lexaloo.Ui;

/// <summary>A cell with a number and its place in the list.</summary>
public sealed class TestChildViewModel : ViewModelBase
{
    public int TestInt { get; private set; }
    public int TestIndex { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out int testInt, out int testIndex))
            return;
        base.InitializeInternal(parent, data);
        (TestInt, TestIndex) = (testInt, testIndex);
        NotifyPropertyChanged(nameof(TestInt));
        NotifyPropertyChanged(nameof(TestIndex));
    }
}
