namespace Lexaloo.Game;

/// <summary>A manager that may have something to send before the player logs out, which deletes it.</summary>
public interface IWaitingToSend
{
    bool HasSomethingToSend { get; }

    /// <summary>Sends it without waiting for its turn. Whatever can't be sent goes on waiting.</summary>
    Task SendNow();
}
