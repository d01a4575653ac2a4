namespace Lexaloo.Game;

/// <summary>Suggests games with friends who were away.</summary>
public interface IAutoStartFriends
{
    /// <summary>Whether the back end shall name some.</summary>
    bool ShouldRequestNewAutoStartFriends { get; }
}
