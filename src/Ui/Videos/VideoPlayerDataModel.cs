using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What a screen wants of a film, and of what it wants to hear.</summary>
public readonly record struct VideoPlayerDataModel(string VideoUrl)
{
    /// <summary>It begins as soon as it is there.</summary>
    public bool Autoplay { get; init; }

    public bool EnableControls { get; init; }

    /// <summary>Else it stops at its end.</summary>
    public bool ShouldRepeat { get; init; }

    /// <summary>From 0 to 1.</summary>
    public float InitialVolume { get; init; }

    /// <summary>Stands there before the film and after it.</summary>
    public IAssetRef<Sprite>? Poster { get; init; }

    /// <summary>True each time that it takes its size; false when there is no film.</summary>
    public Action<bool>? PrepareCallback { get; init; }

    /// <summary>With whether the player wanted it.</summary>
    public Action<bool>? OnPlay { get; init; }
    public Action<bool>? OnPause { get; init; }

    /// <summary>From 1 to 4, once each.</summary>
    public Action<int>? OnQuartileViewed { get; init; }

    /// <summary>With whether it begins again.</summary>
    public Action<bool>? OnVideoCompleted { get; init; }
    public Action<float>? OnVolumeChanged { get; init; }
    public Action<bool>? OnFullScreenModeChanged { get; init; }
}
