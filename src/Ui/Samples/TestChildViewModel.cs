/*
 * Takes its number, and perhaps its place, from the data it is initialized with, and then notifies
 * the binders of everything.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A cell with a number and, if it is told, its place in the list.</summary>
public sealed class TestChildViewModel : ViewModelBase
{
    [Set]
    public string TestString { get; set; } = "";

    [Set]
    public int TestInt { get; set; }

    [Set]
    public int TestIndex { get; set; }

    public string GetTestString => TestString;
    public int GetTestInt => TestInt;
    public int GetTestIndex => TestIndex;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Starts from the present place, so data with a number alone keeps it.
        var testIndex = TestIndex;
        // Two values are number and place: 7 and 3 give TestInt 7 and TestIndex 3. Invalid data
        // changes neither and notifies nobody.
        if (
            !(
                data.Length == 2
                    ? ValidateArguments(data, out int testInt, out testIndex)
                    : ValidateArguments(data, out testInt)
            )
        )
        {
            Log<TestChildViewModel>.Error("Initialize: Invalid arguments!");
            return;
        }
        (TestInt, TestIndex) = (testInt, testIndex);
        NotifyEverything();
    }
}
