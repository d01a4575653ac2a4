namespace Lexaloo.Ui;

/// <summary>A cell with a number and its place in the list.</summary>
public sealed class TestChildViewModel : ViewModelBase
{
    public int TestInt { get; private set; }
    public int TestIndex { get; private set; }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The place may be left out.
        var testIndex = TestIndex;
        if (
            !ValidateArguments(data[..1], out int testInt)
            || data.Length > 1 && !ValidateArguments(data[1..], out testIndex)
        )
            return;
        base.InitializeInternal(parent, data);
        (TestInt, TestIndex) = (testInt, testIndex);
        NotifyPropertyChanged(nameof(TestInt));
        NotifyPropertyChanged(nameof(TestIndex));
    }
}
