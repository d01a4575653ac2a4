using Lexaloo.People;
using Lexaloo.Solo;

namespace Lexaloo.Home;

/// <summary>A ladder of computer opponents above the games.</summary>
public sealed class SoloChallengeFeatureCarouselCellViewModel : FeatureCarouselSectionViewModel
{
    public SoloChallengeSequence? Sequence { get; private set; }

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        if (Sequence is { } sequence)
            ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(sequence, autostart: false);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Sequence = ModelRoot.SoloChallengeManager.GetEarliestActiveSequenceForType(
            SectionData.SectionName == FeatureCarouselSection.FlashSoloChallenge
                ? SoloChallengeSequenceType.Flash
                : SoloChallengeSequenceType.MiniLadder
        );
        NotifyEverything();
    }
}
