namespace Lexaloo.Game;

public interface IHapticsManager
{
    /// <summary>A light knock.</summary>
    void Impact(float delay = 0);
}
