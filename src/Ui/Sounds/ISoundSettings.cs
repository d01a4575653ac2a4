namespace Lexaloo.Ui;

/// <summary>The player's switch for sound; where there is none, sound is on.</summary>
public interface ISoundSettings
{
    bool IsSoundOn { get; }
}
