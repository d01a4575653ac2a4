/*
 * Shows the report that is handed over as the first argument of the dialog. Until it is stored,
 * the texts are empty and there are no cards.
 */
namespace Lexaloo.People;

public sealed class YourMonthInWordsReportScreenViewModel : DialogViewModelBase
{
    private YourMonthInWordsReport? _report;

    public string Title => _report?.Title ?? "";

    public string Comment => _report?.Comment ?? "";

    public IReadOnlyList<YourMonthInWordsStatCard> StatCardData => _report?.StatCards ?? [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _report = (YourMonthInWordsReport)data[0]!;
        base.InitializeInternal(parent, data);
    }
}
