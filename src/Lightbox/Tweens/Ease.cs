namespace Lightbox;

/// <summary>How a tween's progress follows its time. In: slow first; Out: slow last.</summary>
public enum Ease
{
    /// <summary>Leaves the ease as it is.</summary>
    Unset,
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InElastic,
    OutElastic,
    InOutElastic,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,

    /// <summary>Runs to the end and back as often as the overshoot says, and stops where that leaves it.</summary>
    Flash,
}
