/*
 * Holds a stretch of the page empty through its layout height, and is ready at once because it
 * loads nothing.
 */
namespace Lexaloo.People;

public sealed class CommsCenterSpacerModuleViewModel : CommsCenterModuleViewModel<CommsSpacerModuleDataModel>
{
    private const float DefaultSpacerHeight = 25;

    protected override void Show()
    {
        Object.Get<LayoutElement>()!.PreferredHeight = Module.Height ?? DefaultSpacerHeight;
        TellReady();
    }
}
