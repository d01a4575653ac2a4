/*
 * One row of a PrefabResolverBase table: its template is taken when Value equals the kind of the
 * data.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed class PrefabPair<TSwitchData, TComponent>
    where TComponent : class
{
    [Set]
    public TSwitchData Value { get; set; } = default!;

    [Set, RequireField]
    public TComponent? Prefab { get; set; }
}
