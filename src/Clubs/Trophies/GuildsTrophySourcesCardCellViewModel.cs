/*
 * Shows one row of a source's card, taken from the first argument; until it is set, the text is
 * empty and the reward 0.
 */
namespace Lexaloo.Clubs;

/// <summary>What counts, and how many trophies it brings.</summary>
public sealed class GuildsTrophySourcesCardCellViewModel : ViewModelBase
{
    private GuildsTrophySource.Row? _row;

    public string Criteria => _row?.Criteria ?? "";

    public int Reward => _row?.Trophies ?? 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _row = (GuildsTrophySource.Row)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
