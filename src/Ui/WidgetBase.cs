using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A part of the screen that asks the managers itself, without a view model.</summary>
public abstract class WidgetBase : Component
{
    /// <summary>By name; none before the managers are made.</summary>
    protected static ModelRoot? ModelRoot => ModelRoot.Instance;
}
