using System.Globalization;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Common.Devices;

/// <summary>Writes numbered pictures of the screen while the app is developed.</summary>
public sealed class ScreenShot : Component, IStep
{
    private int _shotNumber;

    [Set]
    public string Folder { get; set; } = "Screenshots";

    [Set]
    public int FrameRate { get; set; } = 25;

    /// <summary>Pixels of the picture for each one of the screen, in both directions.</summary>
    [Set]
    public int SizeMultiplier { get; set; } = 1;

    /// <summary>Asks for a picture of the current frame.</summary>
    [Set]
    public bool TakeShot { get; set; }

    public void Step()
    {
        if (!TakeShot)
            return;
        TakeShot = false;
        _shotNumber++;
        var file = Path.Combine(
            Folder,
            string.Create(CultureInfo.InvariantCulture, $"screenshot_{_shotNumber:D2}.png")
        );
        this.InvokeAtEndOfFrame(() => Snapshot.Save(Stage.Current, file, SizeMultiplier));
    }

    protected override void OnStarted() => Clock.TargetRate = FrameRate;
}
