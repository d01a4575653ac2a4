namespace Lexaloo.App;

/// <summary>Sounds that share their places and are turned down together.</summary>
public enum SoundGroupType
{
    Music = 0,
    Fx = 1,
    Fanfare = 2,
    Vo = 3,
}
