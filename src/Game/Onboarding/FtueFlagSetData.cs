using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <param name="FailData">Why the back end didn't take the flag.</param>
public sealed record FtueFlagSetData(FtueFlagFailData? FailData = null)
{
    public bool IsSuccessful => FailData is null;
}
