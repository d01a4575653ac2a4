namespace Lexaloo.Solo;

/// <summary>What leads to the offer of tickets.</summary>
/// <param name="TaxonomyFrom">Where the player was.</param>
/// <param name="RequiredAmountToPlay">0 to fill them up.</param>
/// <param name="LowOnTickets">The offer comes unasked.</param>
/// <param name="WhenAnswered">Hears whether the player has enough now, and wants to play.</param>
public sealed record SoloChallengeGetEnergyRequest(
    SoloChallenge SoloChallenge,
    string TaxonomyFrom,
    int RequiredAmountToPlay,
    bool LowOnTickets,
    Action<bool>? WhenAnswered
);
