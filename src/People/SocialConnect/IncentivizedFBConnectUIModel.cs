namespace Lexaloo.People;

public sealed class IncentivizedFBConnectUIModel
{
    /// <summary>Moves against other players since there is an offer.</summary>
    public int GameMoveCount { get; set; }

    /// <summary>By the server's clock.</summary>
    public long LastShown { get; set; }
}
