/*
 * Offers binders sample values, some set in the scene and others derived from the clock. OnCreated
 * takes the start time, from which the timer, the cycled values and the countdown are worked out
 * at each read. No value is pushed when the clock moves on, so NotifyProperties must be called for
 * binders to read again.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Has a property of each kind that binders show, for the gallery.</summary>
public sealed class TestViewModel : ViewModelBase
{
    public enum TestEnumStates
    {
        TestState_1,
        TestState_2,
        TestState_3,
        TestState_4,
        TestState_5,
        TestState_6,
        TestState_7,
        TestState_8,
        TestState_9,
        TestState_10,
    }

    private const int CountDownSeconds = 120;

    private static readonly Color[] Colors = [new(255, 0, 0), new(0, 255, 0), new(0, 0, 255)];

    /// <summary>
    /// What NotifyProperties announces. A new property that follows the clock must be added here,
    /// or its binders keep the old value.
    /// </summary>
    private static readonly string[] Notified =
    [
        nameof(GetTestString),
        nameof(GetTestSpriteName1),
        nameof(GetTestSpriteName2),
        nameof(GetCycledTestSpriteName),
        nameof(GetTestMaterialName),
        nameof(GetTestInt),
        nameof(GetTestInt2),
        nameof(GetTestClicks),
        nameof(GetTestFloat),
        nameof(GetTestFloat2),
        nameof(GetTestBool),
        nameof(GetTestEnumStates),
        nameof(GetFractionOfMinute),
        nameof(GetTestTimer),
        nameof(GetTestTimerMod4),
        nameof(GetTestTimerMod365),
        nameof(GetTestTimerIsOdd),
        nameof(GetCountDownTimer),
        nameof(GetTestTime),
        nameof(GetTestList),
        nameof(GetCycledColor),
        nameof(CycledSprite),
        nameof(CycledSkin),
        nameof(TestMessages),
    ];

    /// <summary>
    /// In Unix seconds, taken once when the component is created.
    /// </summary>
    private long _startTime;

    [Set]
    public string TestString { get; set; } = "";

    [Set]
    public string TestSpriteName1 { get; set; } = "";

    [Set]
    public string TestSpriteName2 { get; set; } = "";

    [Set]
    public string TestMaterialName { get; set; } = "";

    [Set]
    public int TestInt { get; set; }

    [Set]
    public int TestInt2 { get; set; }

    [Set]
    public int TestClicks { get; set; }

    [Set]
    public float TestFloat { get; set; }

    [Set]
    public float TestFloat2 { get; set; }

    [Set]
    public bool TestBool { get; set; }

    [Set]
    public TestEnumStates TestStates { get; set; }

    public string GetTestString => TestString;
    public string GetTestSpriteName1 => TestSpriteName1;
    public string GetTestSpriteName2 => TestSpriteName2;
    public string GetTestMaterialName => TestMaterialName;
    public int GetTestInt => TestInt;
    public int GetTestInt2 => TestInt2;
    public int GetTestClicks => TestClicks;
    public float GetTestFloat => TestFloat;
    public float GetTestFloat2 => TestFloat2;
    public bool GetTestBool => TestBool;
    public TestEnumStates GetTestEnumStates => TestStates;

    /// <summary>
    /// The first sprite shows in odd seconds, the second in even ones; CycledSprite follows the
    /// same choice.
    /// </summary>
    public string GetCycledTestSpriteName => GetTestTimerIsOdd ? TestSpriteName1 : TestSpriteName2;
    public long GetTestTime => TimeUtil.Clock.GetUtcNow().ToUnixTimeSeconds();
    /// <summary>
    /// Whole seconds since creation. The values below with a remainder or an odd test build on it.
    /// </summary>
    public int GetTestTimer => (int)(GetTestTime - _startTime);
    public int GetTestTimerMod4 => GetTestTimer % 4;
    public int GetTestTimerMod365 => GetTestTimer % 365;
    public bool GetTestTimerIsOdd => GetTestTimer % 2 != 0;
    /// <summary>
    /// Runs from 120 down to 1 and begins again: at 0 seconds it gives 120, at 119 it gives 1, and
    /// at 120 it gives 120 once more.
    /// </summary>
    public int GetCountDownTimer => CountDownSeconds - GetTestTimer % CountDownSeconds;
    /// <summary>
    /// The share of the current UTC minute that has passed: at 45 seconds past, 0.75. It follows
    /// the clock itself, not the start time.
    /// </summary>
    public float GetFractionOfMinute => (float)(TimeUtil.Clock.GetUtcNow().TimeOfDay.TotalMinutes % 1);
    /// <summary>
    /// The length changes along with the content, three entries in even seconds and two in odd
    /// ones, so a bound list has to add and remove cells.
    /// </summary>
    public IReadOnlyList<int> GetTestList => GetTestTimerIsOdd ? [4, 5] : [1, 2, 3];
    /// <summary>
    /// Moves on one colour a second: at 4 seconds the remainder by 3 is 1, which is green.
    /// </summary>
    public Color GetCycledColor => Colors[GetTestTimer % Colors.Length];

    public IAssetRef<Sprite> CycledSprite => new AssetRef<Sprite>(GetCycledTestSpriteName);
    public string CycledSkin => GetTestTimerIsOdd ? "evening" : "day";
    public IReadOnlyList<string> TestMessages => GetTestTimerIsOdd ? ["Hi!"] : ["How are you?"];

    public void TestClick()
    {
        // The setter tells nobody, so the new count is announced by hand.
        TestClicks++;
        NotifyPropertyChanged(nameof(GetTestClicks));
    }

    public void LogMessage(string msg) => HostLog.Info(msg, this);

    /// <summary>The clock changes most of them without a word, so the scene calls this every second.</summary>
    public void NotifyProperties()
    {
        foreach (var name in Notified)
            NotifyPropertyChanged(name);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Needs at least two values with an int first: 5 and 2 set TestInt to 5, while a lone 5
        // leaves it as the scene set it.
        if (data is [int testInt, _, ..])
            TestInt = testInt;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Without this start the timer would count from 1970.
        _startTime = GetTestTime;
    }
}
