/*
 * Supplies the base class with the section, carousel and cell types of the regular ladders. It
 * differs from the flash variant in these values and in where the running sequence comes from.
 */
namespace Lexaloo.Solo;

public sealed class MainSoloChallengePlaces(SoloChallengeManager solo, SoloChallengeUIManager screens)
    : SoloChallengePlaces(solo, screens)
{
    public override GamesListSectionType SectionType => GamesListSectionType.SoloChallengeCreateYourTurn;
    public override FeatureCarouselSection SectionName => FeatureCarouselSection.SoloChallenge;
    public override EventCarouselSection EventSection => EventCarouselSection.SoloChallenge;

    protected override AfterTurnCellType PlayCell => AfterTurnCellType.SoloChallengePlay;
    protected override AfterTurnCellType PayEnergyCell => AfterTurnCellType.SoloChallengePayEnergy;

    /// <summary>
    /// Has no availability check of its own; it passes on what the manager returns.
    /// </summary>
    protected override SoloChallengeSequence? Running => Solo.EarliestActiveMiniLaddersSequence;
}
