namespace Lexaloo.App;

/// <summary>A manager that has something to do in each frame.</summary>
public interface ITickedManager
{
    void Update();
}
