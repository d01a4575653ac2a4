namespace Lexaloo.Common.States;

public interface IStateTrigger<in T>
    where T : struct, Enum
{
    /// <returns>Whether the state changed within this call; a request made during a change waits for its end.</returns>
    bool ChangeState(T newState);
}
