/*
 * Supplies the base class with the section, carousel and cell types of flash ladders, and with the
 * sequence now running. The types have to match those by which the cards recognise a flash
 * sequence.
 */
namespace Lexaloo.Solo;

/// <summary>For the ladders of weekends.</summary>
public sealed class FlashSoloChallengePlaces(SoloChallengeManager solo, SoloChallengeUIManager screens)
    : SoloChallengePlaces(solo, screens)
{
    public override GamesListSectionType SectionType => GamesListSectionType.FlashSoloChallengeCreateYourTurn;
    public override FeatureCarouselSection SectionName => FeatureCarouselSection.FlashSoloChallenge;
    public override EventCarouselSection EventSection => EventCarouselSection.FlashSoloChallenge;

    protected override AfterTurnCellType PlayCell => AfterTurnCellType.FlashSoloChallengePlay;
    protected override AfterTurnCellType PayEnergyCell => AfterTurnCellType.FlashSoloChallengePayEnergy;

    /// <summary>
    /// Null when flash ladders are unavailable, even if a sequence of that type could be found.
    /// </summary>
    protected override SoloChallengeSequence? Running =>
        Solo.IsFlashSoloChallengeAvailable()
            ? Solo.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash)
            : null;
}
