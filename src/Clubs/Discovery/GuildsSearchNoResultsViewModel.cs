using System.Globalization;

namespace Lexaloo.Clubs;

/// <summary>Says what wasn't found, above clubs that may do as well.</summary>
public sealed class GuildsSearchNoResultsViewModel : ViewModelBase
{
    private const int MaxStringLength = 13;

    private string _text = "";

    public string SearchString =>
        new StringInfo(_text) is { LengthInTextElements: > MaxStringLength } text
            ? text.SubstringByTextElements(0, MaxStringLength) + "…"
            : _text;

    /// <summary>Filters can find nothing without any name.</summary>
    public LocKey WordsKey => LocMain.Key(_text == "" ? "guilds_search_nothing_fits" : "guilds_search_nothing");

    public void OnTryDifferentNamePressed() => Object.Above<GuildsDiscoverViewModel>()?.OnClearPress();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _text = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
