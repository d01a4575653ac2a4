/*
 * Hands the base class the kind of a list's entry, by which it chooses.
 */
namespace Lexaloo.People;

public sealed class PageBlockResolver : PrefabResolverBase<PageBlockKind, ViewModelBase>
{
    protected override PageBlockKind GetSwitchDataFromObject(object? data) => ((PageEntry)data!).Kind;
}
