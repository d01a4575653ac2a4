namespace Lexaloo.People;

/// <summary>Each size of card has its template.</summary>
public sealed class YourMonthInWordsStatCardPrefabResolver : PrefabResolverBase<CardSize, ViewModelBase>
{
    protected override CardSize GetSwitchDataFromObject(object? data) => ((YourMonthInWordsStatCard)data!).CardSize;
}
