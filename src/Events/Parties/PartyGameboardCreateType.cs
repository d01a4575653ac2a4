namespace Lexaloo.Events;

/// <summary>The kind of match that the player wants.</summary>
public enum PartyGameboardCreateType
{
    FlashEventDuel = 0,
    LightningRound = 1,
    QuickPlayDuel = 2,
}
