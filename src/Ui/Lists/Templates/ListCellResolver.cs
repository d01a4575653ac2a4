using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>Takes the template that a row names for the kind of an entry; whoever derives knows the kind.</summary>
public abstract class ListCellResolver(FeatureList list) : WidgetBase, IPrefabResolver<ViewModelBase>
{
    private readonly Dictionary<string, ViewModelBase?> _found = [];
    private ListCellTemplates? _templates;

    public ViewModelBase? Resolve(object? data)
    {
        if (KindOf(data) is not { } kind)
            return null;
        if (!_found.TryGetValue(kind, out var template))
            _found[kind] = template = (_templates ??= new(list, ModelRoot?.Plenk.Get<IProtoDatabase>()))
                .Find(kind)
                ?.CellPrefab;
        return template;
    }

    protected abstract string? KindOf(object? data);
}
