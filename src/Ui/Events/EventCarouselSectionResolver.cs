using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Each event has a card of its own. One that is high on the events tab has a lower one for other lists.</summary>
public sealed class EventCarouselSectionResolver : WidgetBase, IPrefabResolver<ViewModelBase>
{
    private ListCellTemplates? _low;
    private ListCellTemplates? _all;

    public ViewModelBase? Resolve(object? data)
    {
        if (data is not EventCarouselSectionData card)
            return null;
        var rows = ModelRoot?.Plenk.Get<IProtoDatabase>();
        var kind = card.SectionName.ToString();
        _low ??= new(FeatureList.EventCarousel, rows);
        return (_low.Has(kind) ? _low : _all ??= new(FeatureList.Events, rows)).Find(kind)?.CellPrefab;
    }
}
