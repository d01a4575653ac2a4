using Lexaloo.Simulation;

namespace Lexaloo.Clubs;

/// <summary>Beside a result that the player sees for the first time: what the game has won for his club.</summary>
public sealed class TrophiesAfterGameViewModel : ViewModelBase
{
    public IReadOnlyList<GuildsTrophySource.Row> Reasons { get; private set; } = [];

    public bool HasWon => Reasons.Count > 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out GameSimulation game))
            return;
        base.InitializeInternal(parent, data);
        if (!game.Game.HasPlayerSeenGameOver)
            Reasons = ModelRoot.GuildsTrophyMomentUIManager.DescribeTrophiesAtEnd(game);
        NotifyEverything();
    }
}
