namespace Lexaloo.Store;

internal interface IAdRoom
{
    /// <summary>The ad fills it.</summary>
    SceneObject Room { get; }
}
