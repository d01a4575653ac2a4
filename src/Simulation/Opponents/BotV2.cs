namespace Lexaloo.Simulation.Opponents;

/// <summary>Plays weaker moves the further it leads.</summary>
public sealed class BotV2(BotParams botParams) : Bot
{
    public override void InitializeRules() => AddRule(new BotV2Rule(botParams));
}
