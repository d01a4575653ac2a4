namespace Lexaloo.Game;

/// <summary>Says from when on a player is known to be old enough.</summary>
public interface IAgeGateManager
{
    Task HasPassedAgeGate { get; }

    Task<bool> ShouldShowAgeGateAsync();
}
