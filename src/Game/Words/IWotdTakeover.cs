namespace Lexaloo.Game;

/// <summary>The news, which may have a card of their own for the word of the day.</summary>
public interface IWotdTakeover
{
    bool IsWotdTakeoverActive { get; }
}
