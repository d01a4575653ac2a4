using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells another component when the box on its object has another size.</summary>
internal sealed class BoxWatch : Component
{
    public event Action? SizeChanged;

    public static BoxWatch Of(Box box) => box.Object.GetOrAddComponent<BoxWatch>();

    /// <summary>For who has just gone by a size that isn't settled yet.</summary>
    public void TellAgain() => HearBoxAgain();

    protected override void OnBoxChanged() => SizeChanged?.Invoke();
}
