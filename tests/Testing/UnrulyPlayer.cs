using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Touches the screen with two fingers wherever chance leads them, and stops where nobody would.</summary>
public sealed class UnrulyPlayer(TestStage stage, Random random)
{
    private const int Fingers = 2;

    /// <param name="favourites">Every second touch goes to one of them.</param>
    public void Touch(IReadOnlyList<SceneObject> favourites)
    {
        var point =
            random.Next(2) == 0 && favourites.Count > 0
                ? StageTouch.CenterOf(favourites[random.Next(favourites.Count)])
                : new Vector2(random.NextSingle() * Display.Width, random.NextSingle() * Display.Height);
        var action = (PointerAction)random.Next((int)PointerAction.Cancel + 1);
        stage.Stage.Pointers.Add(new(action, point, Finger: random.Next(Fingers), IsTouch: random.Next(2) == 0));
        stage.Frame(random.Next(1, 5));
    }

    public void LetGo()
    {
        for (var finger = 0; finger < Fingers; finger++)
            stage.Stage.Pointers.Add(new(PointerAction.Release, Vector2.Zero, finger));
        stage.Frame();
    }
}
