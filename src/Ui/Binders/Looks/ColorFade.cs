using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Fades from one colour of a list to another by their numbers.</summary>
internal sealed class ColorFade(Component owner, Action<Color> show)
{
    private Tween? _fade;
    private int _currentIndex = -1;

    /// <summary>A number that means no colour changes nothing.</summary>
    public void Go(IReadOnlyList<Color> colors, int index, float seconds, float delay = 0)
    {
        if (index < 0 || index >= colors.Count || index == _currentIndex)
            return;
        var (source, target) = (colors[_currentIndex < 0 ? index : _currentIndex], colors[index]);
        _currentIndex = index;
        _fade?.Kill();
        if (seconds <= 0)
        {
            show(target);
            return;
        }
        var share = 0f;
        _fade = Tweens
            .Value(() => share, value => show(Color.Lerp(source, target, share = value)), 1, seconds)
            .Ease(Ease.Linear)
            .Delay(delay)
            .On(owner);
    }
}
