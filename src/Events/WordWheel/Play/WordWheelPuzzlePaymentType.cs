namespace Lexaloo.Events;

/// <summary>What opens wheels.</summary>
public enum WordWheelPuzzlePaymentType
{
    Invalid = 0,
    Coin = 1,

    /// <summary>A scene.</summary>
    WatchToEarn = 2,
    Free = 3,
}
