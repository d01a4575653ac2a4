/*
 * Stores the sequence handed over at initialization for the classes derived from it, then notifies
 * everything. They must not read Sequence before that, as it is null.
 */
namespace Lexaloo.Solo;

/// <summary>Shows something of a sequence of ladders.</summary>
public abstract class SoloChallengeSequenceViewModel : ViewModelBase
{
    protected SoloChallengeSequence Sequence { get; private set; } = null!;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeSequence sequence))
            return;
        Sequence = sequence;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
