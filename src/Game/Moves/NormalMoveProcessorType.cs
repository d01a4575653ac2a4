namespace Lexaloo.Game;

/// <summary>Who has to do with played words, in the order in which they are asked.</summary>
public enum NormalMoveProcessorType
{
    Sticker,
    DailyChallenge,
    VadevIdeve,
    OneWord,
}
